// The advice after a lost stage: to return, or to train the special heroes; in turn when both would help. It stands over the
// field and leaves the board free, until the player closes it or wins the lost stage.
#pragma once

#include "engine/widgets/Button.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"
#include "ui/widgets/TipTouchMessage.h"

class PopupAlarm : public PopupBehaviour
{
public:
    Ref<TextTable> mTxtTable_Title, mTxtTable_Contents, mTextTable_FailStage, mTextTable_Tip;
    std::vector<Ref<Button>> mBtnMoves; // by Move
    Ref<TipTouchMessage> tipReturn_;

    void Reset() override;
    void ShowStart() override { ShowCheck(); }
    void ShowCheck(); // chooses the advice; closes the popup when there is none

    void OnClickTeam();
    void OnClickHeroes();
    void OnClickReturn();

    void OnFixedStep() override;
    FIELDS_OF(PopupBehaviour, mTxtTable_Title, mTxtTable_Contents, mTextTable_FailStage, mTextTable_Tip, mBtnMoves, tipReturn_)
    CALLS_OF(PopupBehaviour, OnClickTeam, OnClickHeroes, OnClickReturn)

private:
    enum Move
    {
        ToTeam,
        ToHeroes,
        ToReturn
    };

    bool mIsReturnOrHero = false; // true: it advises the return
};
