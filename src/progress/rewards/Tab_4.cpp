/*
 * Builds the two lists of buff rows once, then switches between them and keeps them up to date.
 * Opening the tab leads to the cards and a toggle to its own list; both pass through TabArrayItem,
 * which keeps the open list in eTabBuff_. The refresh in OnFixedStep reaches the open list only,
 * and the other one is redrawn when the player switches to it.
 */
#include "progress/rewards/Tab_4.h"

#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/widgets/Choice.h"

COMPONENTS(Tab_4, Tab_BuffPanel)

void Tab_4::Reset()
{
    Create_Obj();
    buffPanel_->TabArrayItem(CARD_TAB, true, false);
    KRV_Helper::Instance().FA_LogMenu("stage_menu", 11);
}

// ---- the rows are made once ----

void Tab_BuffPanel::OnFirstUse()
{
    Choice::WhenMade(buffToggle_, [this](int tab) { TabArrayItem(TAB_BUFF(tab), false, false); });
    BuffPannelEnter();
}

void Tab_BuffPanel::BuffPannelEnter()
{
    buffCardItemList_ = MakeRows(CARD_TAB);
    buffBattleItemList_ = MakeRows(BATTLE_TAB);
    TabArrayItem(CARD_TAB, true, true);
}

Tab_BuffPanel::Rows Tab_BuffPanel::MakeRows(TAB_BUFF tab)
{
    SceneObject* model = ResourcesLoader::FindTemplate(buffListResources_);
    const Ref<SceneObject>& list = tab == CARD_TAB ? buffCardItemContents_ : buffBattleItemContents_;
    Rows rows;
    for (int place = 0; const auto& buff : tab == CARD_TAB ? DataGlobal::LstTableBuffCard : DataGlobal::LstTableBuffBattle)
    {
        // The number counts skipped buffs as well: if the second has no row, the names run
        // BuffListItem_0, BuffListItem_2.
        const std::string name = Format("BuffListItem_{0}", place++);
        std::shared_ptr<TableBuff> next;
        if (DataUserMgr::Instance().BuffNextTable(buff.key, next) == eFind::none) continue;
        auto* row = GUtil::AddChildTemplate<BuffListItem>(list, model, name, false);
        if (!row) break;
        row->InitBuffItem(next);
        rows.push_back(row);
    }
    return rows;
}

// ---- and drawn anew ----

void Tab_BuffPanel::TabArrayItem(TAB_BUFF tab, bool isReset, bool iscreate)
{
    eTabBuff_ = tab;
    // Silently, since the toggle's own handler would call this method again.
    if (isReset) buffToggle_.at(CARD_TAB)->SetOnSilently(true);
    // New rows need no redraw, as InitBuffItem has just filled them.
    if (!iscreate) ActiveTabBuffItem();
    GUtil::SetActive(buffCardItemContents_, tab == CARD_TAB);
    GUtil::SetActive(buffBattleItemContents_, tab == BATTLE_TAB);
    buffScrollRect_->SetContent((tab == CARD_TAB ? buffCardItemContents_ : buffBattleItemContents_).Get());
    BuffReturnPointUpdate();
}

void Tab_BuffPanel::BuffPannelUpdate(bool card, bool battle)
{
    const auto update = [](const Rows& rows) {
        for (const Ref<BuffListItem>& row : rows) row->UpdateBuffItemInfo();
    };
    if (card) update(buffCardItemList_);
    if (battle) update(buffBattleItemList_);
}

void Tab_BuffPanel::BuffReturnPointUpdate()
{
    UIUtil::SetUI_TextAddListner(returnPoint_, GUtil::NumberToCommaText(DataUserMgr::Instance().ReturnPoint()));
}

// The lane fights on and the menu stays within reach, so a buff may open or become affordable under the player's eyes.
void Tab_BuffPanel::OnFixedStep()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // The rows depend on these three values, so they are redrawn only when one differs from what
    // was shown last.
    if (!shownFor_.Differs({user.ReturnPoint(), UnitBaseData::Instance().ArriveMaxStage(), user.VIPLevel()})) return;
    ActiveTabBuffItem();
    BuffReturnPointUpdate();
}

BuffListItem* Tab_BuffPanel::FindAcquireBuff() const
{
    // Only the open list is searched, so the answer changes with the toggle, and it is null when
    // nothing there can be bought.
    for (const Ref<BuffListItem>& row : eTabBuff_ == CARD_TAB ? buffCardItemList_ : buffBattleItemList_)
        if (row->IsAcquireBuff()) return row.Get();
    return nullptr;
}
