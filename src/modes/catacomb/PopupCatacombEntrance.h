// The way into one grade of the catacomb: by a free try or a ticket, which diamonds buy. High VIP levels may sweep instead, and
// get what the last run won without a fight. It answers true when the grade is to be entered.
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "ui/PopupBehaviour.h"

class TextTable;

class PopupCatacombEntrance : public PopupBehaviour
{
public:
    std::vector<Sprite> ticketSprite_;    // by grade - 1
    std::vector<Ref<SceneObject>> kings_; // likewise
    std::vector<Ref<Image>> ticketImage_;
    Ref<Text> bossKillCount_, ticketCount_;
    Ref<TextTable> title_, freeCount_, enterText_;
    Ref<Button> enterButton_, skipButton_;

    void Reset() override;
    void InitCatacombEnter(int _grade); // from 0
    void OnClickCatacombEnter();
    void OnClickCatacombSkip();
    void HideStart() override;

    FIELDS_OF(PopupBehaviour, ticketSprite_, kings_, ticketImage_, bossKillCount_, ticketCount_, title_, freeCount_, enterText_,
        enterButton_, skipButton_)
    CALLS_OF(PopupBehaviour, OnClickCatacombEnter, OnClickCatacombSkip)

private:
    void OfferTicket();
    void ConfirmPrice();
    void BuyTicket();
    static void ShowCounts(const Ref<PopupCatacombEntrance>& popup, bool hasNewTicket); // there and on the page behind

    int catacombGrade = 1;
    bool hasNewTicket_ = false; // bought here, and not swept with
};
