/*
 * Builds one door per tribe on the page's first use and keeps them in a list, so later resets only
 * refresh which of them are locked. A click on a door leads through a confirmation popup, and a
 * yes comes back to the page's Enter. That hands the tribe to the lane, closes the page and sends
 * the request for the return.
 */
#include "progress/stages/PageStageSelect.h"

#include "battle/lane/UnitBaseManager.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "progress/stages/TribeLand.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/packets/Stages.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "startup/content/ResourcesManager.h"
#include "state/UnitBaseData.h"
#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(PageStageSelect, StageSelectListItem)

void PageManager::ShowPageStageSelect(Answer closed) { OpenAndInit<PageStageSelect>("PageStageSelect", std::move(closed)); }

void PageStageSelect::OnFirstUse()
{
    using enum eTribeType;
    for (const eTribeType tribe : {human, fish, animal, nature})
    {
        auto* door =
            ResourcesManager::Instance().InstantiateObject<StageSelectListItem>("StageSelectListItem_", mTransScroll.Get());
        // A door that can't be instantiated is left out of the list, so Reset never meets a null
        // entry from here.
        if (!door) continue;
        door->Owner()->SetName(Format("StageSelectListItem_{0}", int(tribe)));
        door->InitStageSelectListItem(tribe, this);
        mLstStageSelectListItem.push_back(door);
    }
}

void PageStageSelect::Reset()
{
    Create_Obj();
    for (const Ref<StageSelectListItem>& door : mLstStageSelectListItem) door->Reset();
}

// The switch belongs to the shared AudioManager and outlasts the page. HideStart has to turn it on
// again, or other screens would stay without effects.
void PageStageSelect::Init() { AudioManager::Instance().SetPlayEffect(false); }
void PageStageSelect::HideStart() { AudioManager::Instance().SetPlayEffect(true); }

void PageStageSelect::Enter(eTribeType etribe)
{
    // The lane gets the tribe before the request goes out, because the request itself is sent
    // without naming one.
    UnitBaseManager::Instance().SetTribeEndReturnResetZOrnaData(etribe);
    Close();
    WebPacket::Instance().Send_stage_returntribe();
}

// ---- a door ----

void StageSelectListItem::InitStageSelectListItem(eTribeType etribe, PageStageSelect* page)
{
    constexpr int TextBestStage = 230032;
    meTribeType = etribe;
    mPageStageSelect = page;
    Choice::Show(mImg_Backs, int(etribe) - 1);

    const TribeLand& land = TribeLand::Of(etribe);
    UIUtil::SetUI_ImageSprite(mImg_Tribe, land.ButtonSprite());
    UIUtil::SetUI_ImageSprite(mImg_TribeReward, land.StoneSprite());
    TextTable::SetText(mTT_Tribe, land.name);
    TextTable::SetText(mTT_TribeNotice, land.notice);
    TextTable::SetText(mTT_MaxStage, TextBestStage, {UnitBaseData::Instance().ArriveMaxStage(etribe)});

    const DataBase& rules = DataGlobal::Base;
    // Indexed by tribe value minus one, like the backs above: value 3 reads opensAt[2],
    // open_an_stage. The leading 0 only fills the place of the land that has no lock text.
    const int opensAt[] = {0, rules.open_fi_stage, rules.open_an_stage, rules.open_na_stage};
    if (land.lock != 0) TextTable::SetText(mTT_Lock, land.lock, {opensAt[int(etribe) - 1]});
    Reset();
}

void StageSelectListItem::Reset()
{
    const bool isOpen = UnitBaseData::Instance().IsOpenStage(meTribeType);
    GUtil::SetActive(mGo_Lock, !isOpen);
    GUtil::SetActive(mGo_Open, isOpen);
    UIUtil::SetUI_ButtonEnable(mBtn_Door, isOpen);
}

void StageSelectListItem::OnPointClick()
{
    // While the request for a return is still under way, a click must not open a second
    // confirmation.
    if (WebPacket::IsSendPacket<stage_returntribe>()) return;
    PopupManager::Instance().ShowPopupStage(meTribeType, WhileAlive(this, [this](bool isYes) {
        if (isYes) mPageStageSelect->Enter(meTribeType);
    }));
}
