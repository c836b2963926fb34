/*
 * Builds the board from the offers in DataGlobal and runs the bulk actions on its rows. Prepared
 * heroes live in the offers themselves, not in the page, so each change to an offer is followed by
 * a redraw of its row and by ShowBulkButtons. Replies to sending and claiming lead back to
 * InitHeroAdventure, which makes all rows anew and drops what was prepared but not sent.
 */
#include "modes/dispatch/PageHeroAdventure.h"

#include "engine/widgets/Button.h"
#include "modes/dispatch/PageAdventureItem.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

#include <algorithm>

COMPONENTS(PageHeroAdventure)

void PageHeroAdventure::InitHeroAdventure()
{
    constexpr int VipForBulk = 7;
    for (const auto& item : std::exchange(adventureItemList_, {})) item->Owner()->Destroy();
    SceneObject* model = ResourcesLoader::FindTemplate(adventureItemResources_);
    int place = -1;
    for (const auto& [group, offer] : DataGlobal::LstMakeExploration)
    {
        // Counted before claimed offers are skipped, so a row's name follows the offer's position
        // in the list. If the first offer is claimed, the first row made ends in "_1".
        place++;
        if (offer->IsReward()) continue;
        SceneObject* row = model->Copy(adventureContents_.Get());
        row->SetName(Format("{0}_{1}", model->Name(), place));
        adventureItemList_.push_back(row->Get<PageAdventureItem>());
        adventureItemList_.back()->AdventureItemSet(offer, this);
    }
    tipObj->SetActive(DataGlobal::IsEndExploration());
    vipButtonGroup_->SetActive(DataUserMgr::Instance().VIPLevel() >= VipForBulk);
    // Null matches no offer, so every idle one loses its heroes. The call also sets the bulk
    // buttons.
    RemoveHeroAction(nullptr);
}

void PageHeroAdventure::RemoveHeroAction(const ExplorationTable* table)
{
    for (const auto& item : adventureItemList_)
    {
        // Offers that have been started keep their heroes, who are away on them.
        if (!item->IsIdle() || &item->GetTable() == table) continue;
        item->GetTable().RemoveHero();
        item->UpdateExploraitonHero();
    }
    ShowBulkButtons();
}

void PageHeroAdventure::ShowBulkButtons()
{
    vipButtonSet_[0]->SetInteractable(DataGlobal::IsExplorationEnableDispatch());
    vipButtonSet_[1]->SetInteractable(IsCheckDispatch());
    vipButtonSet_[2]->SetInteractable(DataGlobal::IsExplorationEnablReward());
}

std::vector<int> PageHeroAdventure::PreparedOffers() const
{
    std::vector<int> ids;
    for (const auto& item : adventureItemList_)
        if (item->IsIdle() && !item->GetTable().IsEmptyHero()) ids.push_back(item->GetTable().ID);
    return ids;
}

PageAdventureItem* PageHeroAdventure::CanAcceptableItem() const
{
    for (const auto& item : adventureItemList_)
        if (item->GetTable().eFind == eFind::none) return item.Get();
    return nullptr;
}

// The lowest grades go first, so that the better heroes are left for the offers that ask for them.
void PageHeroAdventure::OnClickAllAdvSet()
{
    std::vector<int> heroes = DataUserMgr::Instance().SpecialHeroIds();
    // Heroes of the same grade keep the order in which the player's list has them.
    std::ranges::stable_sort(heroes, {}, [](int id) { return DataHeroBase::GetIDToGrade(id); });
    for (const auto& item : adventureItemList_)
    {
        if (!item->IsIdle()) continue;
        ExplorationTable& offer = item->GetTable();
        for (const int id : heroes) offer.AddEnableHero(id);
        // An offer that couldn't be filled gives its heroes back at once, before the next row is
        // tried. If two of three places were taken, both heroes are released and don't stay tied
        // to an offer that can't be sent.
        if (offer.IsEmptyHero()) offer.RemoveHero();
        item->UpdateExploraitonHero();
    }
    ShowBulkButtons();
}

void PageHeroAdventure::OnClickAllAdvSend()
{
    if (!IsCheckDispatch()) return;
    WebPacket::Instance().Send_explore_dispatch(PreparedOffers(), WhileAlive(this, &PageHeroAdventure::InitHeroAdventure));
}

void PageHeroAdventure::OnCLickAllRewardSet()
{
    if (DataGlobal::IsExplorationEnablReward()) Claim(0);
}

void PageHeroAdventure::Claim(int id)
{
    // The page is held by a Ref and not wrapped in WhileAlive, so the reward is shown even if the
    // page has gone by then. Only the rebuilding needs the page.
    WebPacket::Instance().Send_explore_reward(id, [page = Ref<PageHeroAdventure>(this)](const std::string&) {
        if (WebPacket::IsReply()) PopupManager::Instance().ShowPopupRewardExploration();
        if (page) page->InitHeroAdventure();
    });
}

void PageHeroAdventure::ResetDayAdvanture() { CloseForNewDay({"PopupDispatch"}); }
