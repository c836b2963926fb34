/*
 * Claims the welcome gift in two stages. OnOK only notes the wish and turns the button off; the
 * fixed step sends the request as soon as no other is under way. The answer opens the reward popup
 * if there is a gift, and this popup closes either way.
 */
#include "features/quests/PopupFirstReward.h"

#include "engine/widgets/Button.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "rules/packets/Gifts.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupFirstReward)

void PopupFirstReward::Init()
{
    mOKButton->SetInteractable(true);
    mSendPacket = mWaitResponse = false;
}

void PopupFirstReward::OnOK()
{
    mOKButton->SetInteractable(false);
    mSendPacket = true;
    mWaitResponse = false;
}

void PopupFirstReward::OnFixedStep()
{
    if (mSendPacket && WebPacket::Instance().IsNoSend()) SendReceiveGift();
}

// A gift that has not come is offered again by the next greeting.
void PopupFirstReward::SendReceiveGift()
{
    // mSendPacket stays set after the request, so the fixed step can come here again and again.
    // The exchange lets the first call through and stops the rest until Init or OnOK clears the
    // flag.
    if (std::exchange(mWaitResponse, true)) return;
    const auto giveUp = WhileAlive(this, [this] {
        Init();
        Close();
    });
    const auto received = [self = Ref(this)](const std::string&) {
        const auto& gift = WebPacket_Receive::mrecv_gift_firstjoin;
        // An answer without goods or a hero leaves FirstJoinGift as it was.
        if (gift && (gift->IsAsset() || gift->IsHero()))
        {
            DataUserMgr::Instance().FirstJoinGift = true;
            PopupManager::Instance().ShowPopupRewardGiftFirstJoin();
        }
        if (self) self->Close();
    };
    WebPacket::Instance().Send_first_joingift(received, giveUp, giveUp);
}
