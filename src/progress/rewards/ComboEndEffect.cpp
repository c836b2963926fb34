/*
 * Works out the reward for a combo, has the server grant it and shows it in the pictures, while
 * the same items are lined up with DirectionManager as flying icons. The end of the clip calls
 * Release, which sends the icons off and hides the banner. SetComboEnd is the way in; Show and
 * SetRewardData follow from it.
 */
#include "progress/rewards/ComboEndEffect.h"

#include "foundation/ConstClass.h"
#include "foundation/ToStringExtensions.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "presentation/ClipPlayer.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/TableItem.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

COMPONENTS(ComboEndEffect)

void ComboEndEffect::SetComboEnd(int combo)
{
    const RewardList reward = DataGlobal::MakeComboReward(combo, UnitBaseData::Instance().meTribeType);
    // Below 2 no request is sent and the banner runs at once.
    if (combo < 2) return Show(reward);
    // The reward is captured by value, because the reply comes after this method has returned.
    const auto granted = [this, reward] {
        if (WebPacket::IsReply() && TabManager::Instance().IsMergePanelOn()) Show(reward);
    };
    WebPacket::Instance().Send_combo_reward(combo, WhileAlive(this, granted));
}

void ComboEndEffect::Show(const RewardList& list)
{
    Owner()->SetActive(true);
    SetRewardData(list);
    StopRoutines();
    PlayClip(*this, mAnimator, "", [this] { Release(); });
}

void ComboEndEffect::SetRewardData(const RewardList& list)
{
    using namespace ConstClass;
    DirectionManager& flights = DirectionManager::Instance();
    flights.ClearMoveIcon(*this);
    size_t used = 0;
    for (const RewardList::Pair& entry : list)
    {
        const auto item = DataGlobal::LstTableItem.FindKey(entry.key);
        // Skipped entries use up no picture: if the second of three items is unknown, the third
        // takes the second picture.
        if (!item || used == mComboRewardImg.size()) continue;
        const int64_t count = TableReward::MakeRewardCnt(entry.value);
        const std::string amount = entry.key == ITEM_GOLD ? ToStringExtensions::MoneyNumberString3(count, true)
                                                          : ToStringExtensions::NumberString(count, 4);
        const Ref<Image>& picture = mComboRewardImg[used];
        picture->sprite =
            Sprites::Find(IsTribeStone(entry.key) ? COMMON_COMPONENT_UI_ATLAS : REWARD_ITEM_ICON_ATLAS, item->ResourceName);
        picture->SetNativeSize();
        mComboRewardTxt.at(used++)->SetText(amount);
        flights.AddMoveIcon(*this, entry.key, amount, picture);
    }
    // Pictures beyond the last one filled may still show an earlier reward, so they are switched
    // off.
    for (size_t i = 0; i < mComboRewardImg.size(); i++) GUtil::SetActive(mComboRewardImg[i], i < used);
}

void ComboEndEffect::Release()
{
    if (TabManager::Instance().IsMergePanelOn()) DirectionManager::Instance().SetMoveIcon(*this);
    WebPacket_Receive::SetComboReward();
    Owner()->SetActive(false);
}
