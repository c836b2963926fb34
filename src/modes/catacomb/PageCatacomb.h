// The page from which the catacomb is entered: a door for each grade, with the days on which it opens and what is left to pay.
#pragma once

#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "modes/ModePage.h"

class TextTable;

class PageCatacomb : public ModePage
{
public:
    Ref<Text> txtTime_;                        // until the new day
    std::vector<Ref<Button>> catacombButtons_; // this and the next three: by grade - 1
    std::vector<Ref<TextTable>> txttableCnt;   // free tries
    std::vector<Ref<Text>> txtTicketCnt;
    std::vector<Ref<SceneObject>> closedMarks_, openMarks_;
    std::vector<Ref<SceneObject>> weekdays_, todays_; // seven for each grade, from Monday: it is open then; this is today

    static int NameOfGrade(int grade); // the text's id
    static void ShowFreeTries(const Ref<TextTable>& label, int grade);

    void Reset() override;
    void OnFrame() override;
    void CatacombDeckOpen(int grade);
    void Close() override;             // not while an entry is being paid
    void ResetDayCatacomb();           // says that a new day has begun, and closes
    Button* CanAcceptableItem() const; // for the tutorial: the last open door, unless that is the first grade's

    FIELDS_OF(PageBehaviour, txtTime_, catacombButtons_, txttableCnt, txtTicketCnt, closedMarks_, openMarks_, weekdays_, todays_)
    CALLS_OF(PageBehaviour, CatacombDeckOpen)

private:
    void ShowWeek(int grade);
    void Enter(int grade);

    int mOpenCatacomb = -1; // the last open door
};
