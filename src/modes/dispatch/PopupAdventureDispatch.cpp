/*
 * Lets the player choose the heroes for one offer and sends it. InitExplotionDispatch shows the
 * demands, makes a tile for each hero who isn't away, and puts back the heroes prepared earlier.
 * Each choice changes the offer's own LstTribeHero, and ShowParty then redraws places, ticks and
 * button from it, so the popup has no second list to keep in step. The answer at the end tells the
 * caller whether the offer was sent.
 */
#include "modes/dispatch/PopupAdventureDispatch.h"

#include "engine/drawing/Text.h"
#include "merge/CardPictures.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "rules/DataGlobal.h"
#include "rules/modes/ExplorationTable.h"
#include "startup/content/ResourcesLoader.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

#include <algorithm>

COMPONENTS(PopupAdventureDispatch)

namespace
{
constexpr int TextPlacesLeft = 601001, TextFillAll = 601009;

bool FitsAnyPlace(const ExplorationTable& offer, int heroid)
{
    for (int slot = 0; slot < int(offer.LstTribe.size()); slot++)
        if (offer.IsFit(slot, heroid)) return true;
    return false;
}
}

void PopupManager::ShowPopupAdventureDispatch(const std::shared_ptr<ExplorationTable>& _data, Answer closed)
{
    PopupInfo info = Still(std::move(closed));
    info.isHookTouch = false;
    Open<PopupAdventureDispatch>(
        "PopupDispatch", std::move(info), [&](PopupAdventureDispatch& popup) { popup.InitExplotionDispatch(_data); });
}

void PopupAdventureDispatch::OnFirstUse()
{
    PopupBehaviour::OnFirstUse();
    // Set once, as the places last as long as the popup. A place passes no outcome, which is why
    // RemoveDisPatchHero checks for one.
    for (const DispatchDataSet& place : dispatchDataSet_)
        place.heroSlot_->SetCardDispatchEvent([this](const Card& card) { RemoveDisPatchHero(card); });
}

void PopupAdventureDispatch::InitExplotionDispatch(const std::shared_ptr<ExplorationTable>& table)
{
    explorationTable_ = table;
    // This must be a copy taken before InitTable, which clears the offer's heroes. SetAutoSet puts
    // them back last, when the tiles that it ticks exist.
    const std::vector<int> prepared = table->LstTribeHero;
    table->InitTable();
    ShowDemands();
    MakeTiles();
    SetAutoSet(prepared);
}

void PopupAdventureDispatch::ShowDemands()
{
    constexpr int TextAtLeast = 244105, TextsOfGrades[] = {242106, 242107, 242108, 244108, 244109};
    const ExplorationTable& offer = *explorationTable_;
    TextTable::SetText(adventeureText_, offer.Name);
    // Grades count from 1 and the lists from 0: grade 3 takes text 242108 and entry 2 of
    // gradeGround_. The text list has five entries, so a sixth grade would need another.
    TextTable::SetText(demandText_, TextAtLeast, {JsonTableMgr::Instance().GetString(TextsOfGrades[int(offer.eGrade) - 1])});
    gradeMark_->sprite = CardPictures::At(gradeGround_, int(offer.eGrade) - 1);
    timeText_->SetText(offer.DiffTime());
    // The first place's tribe decides the land, so an offer must ask for at least one hero.
    Choice::Show(lands_, int(offer.LstTribe[0]) - 1);
    place_->sprite = Sprites::Find("Places", std::to_string(offer.Name));
    for (size_t i = 0; i < dispatchDataSet_.size(); i++)
    {
        const DispatchDataSet& place = dispatchDataSet_[i];
        place.slotMain_->SetActive(i < offer.LstTribe.size());
        // The popup can have more places than the offer asks for. The extra ones are hidden, and
        // LstTribe isn't read beyond its end.
        if (i >= offer.LstTribe.size()) continue;
        const size_t tribe = size_t(offer.LstTribe[i]) - 1;
        place.slotMain_->Get<Image>()->sprite = gradeMark_->sprite;
        place.tribeIcon_->sprite = spriteTribe_[tribe];
        place.message_->SetIDDirect(stringIndex_[tribe], eDirect::Bottom, 1);
    }
}

void PopupAdventureDispatch::MakeTiles()
{
    constexpr float Faded = 0.35f;
    for (const auto& tile : std::exchange(explorationList_, {})) tile->Owner()->Destroy();
    const SceneObject* model = ResourcesLoader::FindTemplate(explorationItemResources_);
    for (const Card& hero : DataUserMgr::Instance().spMergecardList_)
    {
        const int id = hero->cardInfo_->cardID_;
        // OnFixedStep counts free heroes by this same test. If the two differed, the counts would
        // never agree and the tiles would be made again at every step.
        if (DataGlobal::IsExplorationHero(id)) continue;
        auto* tile = model->Copy(explorationContents_.Get())->Get<SpecialCardExchangeItem>();
        tile->Owner()->SetName(Format("Hero_{0}", id));
        // A hero who fits no place is faded but still gets a tile with the same callbacks; without
        // that tile the count in OnFixedStep would be off.
        tile->Owner()->SetAlpha(FitsAnyPlace(*explorationTable_, id) ? 1 : Faded);
        tile->InitSpecialCardExchange(hero, std::bind_front(&PopupAdventureDispatch::SetDisPatchHero, this),
            std::bind_front(&PopupAdventureDispatch::RemoveDisPatchHero, this), false);
        explorationList_.push_back(tile);
    }
    nobodyFree_->SetActive(explorationList_.empty());
}

// Heroes may come home from other dispatches meanwhile.
void PopupAdventureDispatch::OnFixedStep()
{
    const auto isFree = [](int id) { return !DataGlobal::IsExplorationHero(id); };
    // With 8 tiles and two heroes just back, 10 free heroes against 8 tiles make the list anew.
    if (std::ranges::count_if(DataUserMgr::Instance().SpecialHeroIds(), isFree) == std::ssize(explorationList_)) return;
    MakeTiles();
    // New tiles don't know who is chosen, so the party is shown again to set their ticks.
    ShowParty();
}

void PopupAdventureDispatch::ShowParty()
{
    const std::vector<int>& party = explorationTable_->LstTribeHero;
    for (size_t i = 0; i < dispatchDataSet_.size(); i++)
    {
        const DispatchDataSet& place = dispatchDataSet_[i];
        // The party can be shorter than the row of places, and 0 in it stands for an empty place.
        // Both cases clear the slot.
        const Card hero = i < party.size() && party[i] != 0 ? DataUserMgr::Instance().FindSpecialCardNoGrade(party[i]) : nullptr;
        if (hero) place.heroSlot_->SetExchangeSlotCharcater(hero);
        else place.heroSlot_->NullCardInformation();
        place.checkObject_->SetActive(hero != nullptr);
    }
    for (const auto& tile : explorationList_) tile->HeroCheckItem(IsDeckSet(tile->GetCardInformation()->cardInfo_->cardID_));
    dispatchBtn_->grey = explorationTable_->IsEmptyHero() ? 1 : 0; // it can be pressed, and then says what is missing
}

bool PopupAdventureDispatch::IsDeckSet(int heroid) const { return explorationTable_->IsHero(heroid); }

// The offer itself would let one hero take two places of the same tribe.
bool PopupAdventureDispatch::Place(int heroid) { return IsDeckSet(heroid) || explorationTable_->AddHero(heroid); }

void PopupAdventureDispatch::SetAutoSet(const std::vector<int>& heroes)
{
    // Heroes who can't be placed are passed over, and those already in the party stay. Filling up
    // thus keeps what the player chose by hand.
    for (const int id : heroes) Place(id);
    ShowParty();
}

void PopupAdventureDispatch::SetDisPatchHero(const Card& card, const Outcome& outcome)
{
    // A hero who is in the party already counts as placed, so a second touch doesn't report a
    // failure.
    const bool isPlaced = Place(card->cardInfo_->cardID_);
    ShowParty();
    outcome(isPlaced);
}

void PopupAdventureDispatch::RemoveDisPatchHero(const Card& card, const Outcome& outcome)
{
    // An empty place can pass a null card, which removes nobody.
    const bool isRemoved = card && explorationTable_->RemoveHero(card->cardInfo_->cardID_);
    ShowParty();
    if (outcome) outcome(isRemoved);
}

void PopupAdventureDispatch::OnClickAutoSet()
{
    SetAutoSet(DataUserMgr::Instance().SpecialHeroIds());
    // Filling up may leave places open when the player lacks fitting heroes; the heroes found stay
    // in, and a remark tells the player.
    if (explorationTable_->IsEmptyHero()) PopupManager::Instance().Remark(TextPlacesLeft);
}

void PopupAdventureDispatch::OnClickDispatch()
{
    if (explorationTable_->IsEmptyHero()) return PopupManager::Instance().Remark(TextFillAll);
    // The popup stays open until the reply, and its result becomes the answer. On false,
    // PageAdventureItem clears the offer again.
    WebPacket::Instance().Send_explore_dispatch({explorationTable_->ID}, WhileAlive(this, [this](const std::string&) {
        AudioManager::Instance().PlayEffect("ui_exploration");
        Answer(WebPacket::IsReply());
    }));
}
