/*
 * Shows the next level of a buff and buys it on a click. InitBuffItem has to come first, since the
 * refresh and the click read the stored table row without a test. Each refresh looks that level up
 * again, draws texts and price, and ends with button, tip and lock. A granted purchase refreshes
 * this row and then, through the panel above it, the points and the open list, because the points
 * spent count for the other rows too.
 */
#include "progress/rewards/BuffListItem.h"

#include "features/tutorial/TutorialManager.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "progress/rewards/Tab_4.h"
#include "rules/packets/Boosts.h"
#include "rules/progress/TableBuff.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"

COMPONENTS(BuffListItem)

void BuffListItem::InitBuffItem(std::shared_ptr<TableBuff> row)
{
    buffItemTable_ = std::move(row);
    UIUtil::SetUI_ImageSprite(buffImage_, Sprites::Find("CommonComponentUI", buffItemTable_->bufficon));
    UpdateBuffItemInfo();
}

bool BuffListItem::IsAcquireBuff() const { return buffItemTable_ && DataUserMgr::Instance().IsEnableBuff(*buffItemTable_); }

void BuffListItem::UpdateBuffItemInfo()
{
    constexpr int TextLevel = 500203;
    const DataUserMgr& user = DataUserMgr::Instance();
    const eDataBuff kind = buffItemTable_->edatabuff;
    // BuffNextTable can put another level into buffItemTable_, so `next` is bound only after the
    // call; a reference taken earlier could point at a level that has been released.
    const bool isComplete = user.BuffNextTable(kind, buffItemTable_) == eFind::complete;
    const TableBuff& next = *buffItemTable_;
    const auto owned = user.BuffCurTable(kind);
    const int top = user.MaxBuffLevel(kind);
    const float value = owned ? owned->VALUE() : next.basevalue;
    // The owned level decides, not the one on offer: with 4 of 5 owned the next level is 5, yet
    // the buff isn't at its maximum.
    isMaxBuff_ = (owned ? owned->level : next.level) == top;

    UIUtil::SetUI_ImageSprite(ground_, Sprites::Find("shapes", isComplete ? "row-done" : "entry"));
    TextTable::SetText(buffDescription_, next.nameid);
    TextTable::SetText(buffLevel_, isMaxBuff_ ? FormatArg("MAX") : FormatArg(TextLevel), {next.level, top});
    TextTable::SetText(buffDescription2_, isMaxBuff_ ? next.valueMaxid : next.valueid, {value, next.VALUE()});
    UIUtil::SetUI_TextAddListner(upgradeCoin_, isMaxBuff_ ? "MAX" : GUtil::NumberToCommaText(next.upgradecoin));
    CheckButtonDisable();
}

void BuffListItem::CheckButtonDisable()
{
    constexpr int TextNeedsStage = 500207, TextNeedsVip = 500202, TextNeedsPoints = 500201, TextAtTop = 400044;
    const TableBuff& next = *buffItemTable_;
    const bool lacksStage = UnitBaseData::Instance().ArriveMaxStage() < next.stageclass;
    const bool isLocked = lacksStage || DataUserMgr::Instance().VIPLevel() < next.vipclass;
    // One reason is picked, in the order stage, VIP level, points: a player who lacks both stage
    // and VIP level reads about the stage first.
    const auto [why, needed] = lacksStage ? std::pair(TextNeedsStage, next.stageclass)
        : isLocked                        ? std::pair(TextNeedsVip, next.vipclass)
                                          : std::pair(isMaxBuff_ ? TextAtTop : TextNeedsPoints, next.upgradecoin);
    UIUtil::SetUI_ButtonEnable(buffBtn_, IsAcquireBuff());
    tip_->SetIDDirect(why, eDirect::Top, 1, {FormatArg(needed)});
    GUtil::SetActive(unlockImage_, isLocked);
    if (isLocked) TextTable::SetText(unlockText_, why, {needed});
}

void BuffListItem::OnClickBuffItem()
{
    if (WebPacket::IsSendPacket<buff_levelup>() || DataUserMgr::Instance().ReturnPoint() < buffItemTable_->upgradecoin) return;
    const auto refused = WhileAlive(this, [this] { UpdateBuffItemInfo(); }); // the refusal may have put the level right
    WebPacket::Instance().Send_buff_levelup(buffItemTable_->edatabuff, WhileAlive(this, [this] { ShowBought(); }), refused);
}

void BuffListItem::ShowBought()
{
    if (!WebPacket::IsReply()) return;
    AudioManager::Instance().PlayEffect("ui_buy_buff");
    UpdateBuffItemInfo();
    if (Owner()->IsActiveInHierarchy()) buffclickeffect->Trigger("Gain");
    // The row must sit below a Tab_BuffPanel, as the result is dereferenced without a test.
    Tab_BuffPanel& panel = *Owner()->GetAbove<Tab_BuffPanel>();
    panel.BuffReturnPointUpdate();
    panel.ActiveTabBuffItem();
    TutorialManager::Report(TutorialID::LevelupBuff);
}
