// Asks what is to become of a gift card: it is opened for diamonds or for an advert, the tutorial's one for nothing, or it is
// put off. The server says who is in it. The answer is true when it was opened.
#pragma once

#include "engine/widgets/Button.h"
#include "features/rewards/PopupRewardItem.h"
#include "ui/PopupBehaviour.h"

#include <memory>

class CardCreateInformation;

class PopupPresent : public PopupBehaviour
{
public:
    enum class ePresent
    {
        box,
        card
    };

    Ref<Button> mBtn_Dia, mBtn_Ad, mBtn_Free, mBtn_Cancel;
    Ref<Text> mTxt_Dia;
    Ref<Button> mProbability; // shows the odds
    Ref<PopupRewardItem> mPopupRewardItem;

    void Init(const std::shared_ptr<CardCreateInformation>& card);
    void Init(); // for the gift box, which is then paid and opened without the server

    void ShowStart() override;
    bool IsClosePopup() override { return !mIsReturn; }
    void HideEnd() override;
    FIELDS_OF(PopupBehaviour, mBtn_Dia, mBtn_Ad, mBtn_Free, mBtn_Cancel, mTxt_Dia, mProbability, mPopupRewardItem)

protected:
    void OnFirstUse() override;

private:
    enum How
    {
        ForDiamonds = 1,
        ForAdvert = 2,
        ForTutorial = 5
    }; // as the server knows them

    void SetOpening(bool isOpening); // the buttons rest while it is under way
    void Choose(How how);
    void Send(How how);
    int Price() const;

    ePresent mePresent = ePresent::card;
    bool mIsReturn = false; // an opening is under way, or done
};
