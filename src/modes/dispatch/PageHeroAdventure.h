// The board of today's dispatches, a row for each. High VIP levels can prepare, send and claim all of them at once.
#pragma once

#include "modes/ModePage.h"

class ExplorationTable;
class PageAdventureItem;

class PageHeroAdventure : public ModePage
{
public:
    void Reset() override { InitHeroAdventure(); }
    void InitHeroAdventure();                             // makes the rows anew; no offer keeps the heroes prepared in it
    void RemoveHeroAction(const ExplorationTable* table); // only this offer keeps them
    void ShowBulkButtons();
    bool IsCheckDispatch() const { return !PreparedOffers().empty(); }
    void Claim(int id);       // 0: every finished offer
    void ResetDayAdvanture(); // says that a new day has begun, and closes

    PageAdventureItem* CanAcceptableItem() const; // the first row that can still be sent

    void OnClickAllAdvSet();
    void OnClickAllAdvSend();
    void OnCLickAllRewardSet();

    std::string adventureItemResources_; // the template of a row
    Ref<SceneObject> adventureContents_, vipButtonGroup_;
    std::vector<Ref<Button>> vipButtonSet_; // prepare, send, claim
    Ref<SceneObject> tipObj;                // shown when all is done for today
    FIELDS_OF(PageBehaviour, adventureItemResources_, adventureContents_, vipButtonGroup_, vipButtonSet_, tipObj)
    CALLS_OF(PageBehaviour, OnClickAllAdvSet, OnClickAllAdvSend, OnCLickAllRewardSet)

private:
    std::vector<int> PreparedOffers() const; // the ids of those that have all their heroes and wait to be sent

    std::vector<Ref<PageAdventureItem>> adventureItemList_;
};
