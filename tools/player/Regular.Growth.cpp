// How the regular grows stronger: quests, the pass, gifts, heroes, returns and buffs.
#include "tools/player/Regular.h"

#include "engine/Engine.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/progress/TableBuff.h"
#include "rules/shop/ShopLevels.h"
#include "state/DataHero.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "tools/player/Sight.h"
#include "ui/main/TabManager.h"

#include <algorithm>

namespace
{
using Card = DataUserMgr::OwnedCard;

DataUserMgr& User() { return DataUserMgr::Instance(); }
UnitBaseData& Battle() { return UnitBaseData::Instance(); }
// An empty place or a card without hero data counts as 0, so callers can compare powers without a
// null check of their own.
float PowerOf(const Card& card) { return card && card->dataHero_ ? card->dataHero_->GetCombatPower() : 0; }

int PlaceInList(const Card& hero)
{
    const auto& heroes = User().spMergecardList_;
    return int(std::ranges::find(heroes, hero) - heroes.begin());
}

// Returns the first level in the table's order that is passed and still has its reward. ClaimPass
// asks again after each claim, so its loop ends once the claims have brought this down to 0.
int UnclaimedPassLevel() // 0: none
{
    for (const auto& [id, level] : DataGlobal::LstShopBattlePass)
        if (level->IsEnableReward() && level->IsPassed()) return id;
    return 0;
}

// Pairs compare their first half first: an empty place or a card of grade 0 ranks below every
// special hero, and power decides only within the same group. A plain card of power 900 is thus
// given up before a hero of power 500. The place counts from 0, and the first one wins a tie. A
// card in the deck must have its hero data here.
int WeakestPlace()
{
    const UnitBaseData::Deck& deck = Battle().mMDeckBattle;
    const auto worth = [](const Card& card) { return std::pair(card && card->dataHero_->GRADE() > 0, PowerOf(card)); };
    return int(std::ranges::min_element(deck, {}, worth) - deck.begin());
}

Card BetterHero() // one who is better than the weakest in the lane; a special hero also frees a card there for merging
{
    const Card& weakest = Battle().mMDeckBattle[size_t(WeakestPlace())];
    // For an empty place or a plain card the bar is 0, so any living hero with some power will do,
    // even one who is weaker than the card.
    const float bar = weakest && weakest->dataHero_->GRADE() > 0 ? PowerOf(weakest) : 0;
    // Takes the first hero in the list above the bar, not the strongest; later runs of the errand
    // improve on him. The comparison is strict, as two equally strong heroes would otherwise
    // replace each other without end.
    for (const Card& hero : User().spMergecardList_)
        if (!Battle().IsFindMDeckBattle(hero) && !hero->IsDeathHero() && PowerOf(hero) > bar) return hero;
    return nullptr;
}

// The regular buys no buffs for rushes, and strengthens only tribes that fight in his lane.
bool IsWanted(eDataBuff buff)
{
    if (buff < eDataBuff::humanattack) return buff != eDataBuff::immediatelystage && buff != eDataBuff::immediatelystagetime;
    using enum eTribeType;
    // From humanattack on, the buffs are read in threes, one group for each tribe in the order of
    // this array. An offset of 4 gives 4 / 3 = 1, nature. Only offsets 0 to 11 fit, so a new buff
    // or tribe needs a change here too.
    const eTribeType tribe = std::array{human, nature, animal, fish}[size_t(int(buff) - int(eDataBuff::humanattack)) / 3];
    const auto isOfTribe = [&](const std::shared_ptr<DataHero>& fighter) { return fighter && fighter->eTribe == tribe; };
    return std::ranges::any_of(Battle().mArrsDeckHero[0], isOfTribe);
}

struct BuffOffer
{
    std::string list, row;
    int price = 0;
};

std::optional<BuffOffer> CheapestBuff()
{
    std::optional<BuffOffer> cheapest;
    for (const auto& [list, buffs] :
        {std::pair("Cards", &DataGlobal::LstTableBuffCard), {"Battle", &DataGlobal::LstTableBuffBattle}})
        for (int row = -1; const auto& buff : *buffs)
        {
            // Counts before anything is skipped, since the number must match the item's place in
            // the list on the screen.
            row++;
            std::shared_ptr<TableBuff> next;
            if (User().BuffNextTable(buff.key, next) != eFind::find || !User().IsEnableBuff(*next) || !IsWanted(buff.key))
                continue;
            // At equal prices the earlier offer stays, so the cards' buffs go before those for
            // battle.
            if (!cheapest || next->upgradecoin < cheapest->price)
                cheapest = {list, Format("BuffListItem_{0}", row), next->upgradecoin};
        }
    return cheapest;
}
}

// ---- quests and gifts --------------------------------------------------------------------------------------------------

bool Regular::HasQuests() const
{
    return (DataGlobal::IsQuestDaily() || DataGlobal::IsQuestAchievement()) && player_.Sees("HideButton");
}

void Regular::ClaimQuests()
{
    OpenFromMenu("MissionBtn");
    // Each list is claimed until its button can no longer be touched. The rewards window is closed
    // only if it has come up, so a claim without one does not stop the loop.
    for (const std::string list : {"Daily", "Achievements"})
    {
        Touch("PopupQuest/" + list);
        player_.Wait(0.3);
        while (TouchIfOn("PopupQuest/Claim")) TouchIfOn("PopupRewards/Btn_Ok"), player_.Wait(0.7);
    }
}

// The pass's left column is all that the shops give away: their goods cost money or diamonds, and letters only bring purchases.
bool Regular::HasPassReward() const { return UnclaimedPassLevel() > 0 && player_.Sees("mergePassBtn_"); }

void Regular::ClaimPass()
{
    Touch("mergePassBtn_");
    // The level is looked up anew in each round, because the claim before has changed which one
    // comes first.
    while (const int level = UnclaimedPassLevel())
    {
        TouchInList(Format("Level_{0}/Free/Claim", level));
        Touch("PopupRewards/Btn_Ok");
        diary_.Reach("pass");
    }
}

bool Regular::SeesBox() const { return player_.CanTouch("mRandomMove"); }

void Regular::CatchBox()
{
    if (!SeesBox()) return;
    player_.Tap(*Sight::ReachOf(player_.Find("mRandomMove")).pixel); // the gift box never rests, so Touch would wait in vain
    player_.Wait(Pupil::Glance);
    diary_.Reach("gift boxes");
}

bool Regular::HasGift() const
{
    TabManager& tabs = TabManager::Instance();
    // One of two things makes the visit worthwhile: enough diamonds for the card's price, or no
    // registered slot for a normal card.
    return tabs.IsEventCard() && (User().Dia() >= DataGlobal::Base.event_present_card_dia || !tabs.IsRegistNormalCardSlot());
}

void Regular::OpenGift()
{
    for (const auto& slot : TabManager::Instance().GetTabMergePannel()->GetNormalCardSlot())
        if (slot->IsEventCard()) Touch(std::string(slot->Owner()->Name()));
    player_.Wait(1);
    // Diamonds come first and need a second window to confirm them; the free button is tried next,
    // and cancelling closes the window when neither can be used.
    if (TouchIfOn("PopupPresent/mBtn_Dia")) Touch("PopupNotify/Btn_Dia");
    else if (!TouchIfOn("PopupPresent/mBtn_Free")) Touch("PopupPresent/mBtn_Cancel");
    player_.Wait(1);
}

// ---- heroes ------------------------------------------------------------------------------------------------------------

std::vector<Regular::Hero> Regular::Favourites()
{
    // Sorts a copy, so the player's own list keeps its order. The sort is stable: heroes of equal
    // grade stay in list order, and the choice does not jump about between two calls.
    std::vector<Hero> heroes = User().spMergecardList_;
    std::ranges::stable_sort(heroes, std::greater(), [](const Hero& hero) { return hero->dataHero_->GRADE(); });
    // The minimum matters with few heroes, as a plain resize to the deck's size would append null
    // pointers.
    heroes.resize(std::min(heroes.size(), Battle().mMDeckBattle.size()));
    return heroes;
}

std::string Regular::Team()
{
    std::string team;
    for (const Hero& hero : Battle().mMDeckBattle)
    {
        // Empty places are left out, so an empty lane gives an empty string. A plain card is told
        // by its card level, as in "unique 120, card 7".
        if (!hero) continue;
        const DataHero& fighter = *hero->dataHero_;
        team += (team.empty() ? "" : ", ") +
            (fighter.GRADE() > 0 ? Format("{0} {1}", NameOf(fighter.eGrade), fighter.Level)
                                 : Format("card {0}", hero->cardInfo_->cardLevel_));
    }
    return team;
}

void Regular::OpenHero(const Hero& hero)
{
    if (!player_.Sees("Tab_3")) Touch("TogBtn/Heroes");
    player_.Wait(0.5);
    // The item's number comes from heroDummyList_, the order in which the page shows the heroes,
    // and not from spMergecardList_.
    const auto& shown = User().heroDummyList_;
    TouchInList(Format("MergeSpecialCardItem_{0}", std::ranges::find(shown, hero) - shown.begin()));
    if (!player_.WaitFor("PopupHeroDetail", 2)) throw std::runtime_error("a hero's details do not open");
    player_.Wait(0.5);
}

bool Regular::CanTrain() const
{
    return User().IsSpecialUpgrade() || std::ranges::any_of(Favourites(), &CardCreateInformation::IsLevelUp);
}

// Raises the grade of every hero that can rise, and the level of the lowest favourite until he has passed the next one. When the
// owl begins to speak he listens, and keeps the gold for what she asks.
void Regular::Train()
{
    const auto leave = [this] { Touch("PopupHeroDetail/Head/Back"), player_.Wait(0.5); };
    // Walks over a copy, so the loop stays valid even if a new grade changes the player's list.
    for (const Hero& hero : std::vector(User().spMergecardList_))
    {
        if (!hero->IsUpgrade()) continue;
        OpenHero(hero);
        if (TouchIfOn("upgradeBtn_")) diary_.Reach("first grade");
        leave();
    }
    // Ten visits at most, so that one errand cannot fill the sitting however much gold there is.
    for (int visits = 0; visits < 10; visits++)
    {
        // Chosen anew on each visit, as the last one has changed levels and gold. Heroes who
        // cannot rise now drop out.
        std::vector<Hero> pupils = Favourites();
        std::erase_if(pupils, [](const Hero& hero) { return !hero->IsLevelUp(); });
        if (pupils.empty()) return;
        const auto level = [](const Hero& hero) { return hero->dataHero_->Level; };
        std::ranges::stable_sort(pupils, {}, level);
        // Ten levels above the second lowest: with 40, 47 and 60 the goal is 57. A hero who is
        // left alone is measured against himself, so from 40 he goes to 50. Steps of ten may
        // overshoot the goal.
        const int goal = level(pupils[std::min<size_t>(1, pupils.size() - 1)]) + 10;
        OpenHero(pupils[0]);
        while (level(pupils[0]) < goal && pupils[0]->IsLevelUp() && !pupil_.IsTakenByTheHand())
        {
            const bool affordsTen = pupils[0]->dataHero_->SpecialAddLevelGold(10) > 0;
            // Falls back to a single level when the bigger button cannot be used, and ends the
            // visit when neither can.
            if (!TouchIfOn(affordsTen ? "levelup10Btn_" : "levelupMaxBtn_") && !TouchIfOn("levelupBtn_")) break;
        }
        leave();
    }
}

bool Regular::HasBetterHero() const { return BetterHero() != nullptr; }

void Regular::FieldHero()
{
    // Slots are numbered from 1 and places from 0: place 2 is Special_Slot_3.
    Touch(Format("Tab_1/Special_Slot_{0}", WeakestPlace() + 1));
    player_.Wait(1);
    // Looks for the hero again, because the lane may have changed since the errand was found due.
    // If there is none any more, nothing is touched.
    if (const Hero hero = BetterHero()) TouchInList(Format("mTab_NewSpecial_/GridSpecialCardSlot_{0}", PlaceInList(hero) + 1));
}

// ---- returns and buffs -------------------------------------------------------------------------------------------------

// The regular returns only after a loss: the first time at once, as the owl advises; later after a second loss at the same stage.
bool Regular::IsStopped() const
{
    const bool isFirst = !diary_.Find("first return");
    // Without isReturning the second branch is false, so no return follows the first. The game's
    // own permission is needed in both cases.
    return (isFirst ? lossesAtWall_ > 0 : isReturning && lossesAtWall_ > 1) && DataGlobal::IsEnableReturn();
}

void Regular::Return()
{
    OpenFromMenu("returnBtn_");
    if (!TouchIfOn("mBtn_Return")) return; // refused, as the lane was between two waves
    if (!player_.WaitFor("PageStageSelect")) throw std::runtime_error("a return does not lead to the lands");
    diary_.Reach("first return");
    diary_.days.back().returns++;
    // Forgets the old wall. Otherwise its losses would still count while he plays the lower stages
    // again, and the next return would be due at once.
    wall_ = lossesAtWall_ = 0;
    Touch("StageSelectListItem_1/Go");
    Touch("mBtn_Entrance");
    player_.Wait(3);
}

bool Regular::CanBuyBuff() const { return DataGlobal::IsBuffStage() && CheapestBuff(); }

void Regular::BuyBuffs()
{
    Touch("TogBtn/Buffs");
    while (const auto offer = CheapestBuff())
    {
        const int64_t points = User().ReturnPoint();
        // The fall of the points proves the sale. The old amount is captured by value before the
        // touch, so it stays fixed while waiting.
        const auto isSold = [&] { return player_.WaitFor([points] { return User().ReturnPoint() < points; }, 2); };
        Touch("Lists/" + offer->list);
        TouchInList(offer->row + "/buffBtn_");
        if (isSold()) continue;
        TouchInList(offer->row + "/buffBtn_"); // no touch counts while the server is asked for a combo's reward
        if (!isSold()) throw std::runtime_error("a buff is not sold");
    }
    diary_.Reach("first buff");
}
