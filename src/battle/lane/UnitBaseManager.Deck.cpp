// The board changes the main lane's deck while it fights.
#include "battle/lane/UnitBaseManager.h"

#include "battle/units/UnitBase.h"
#include "presentation/AudioManager.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// All heroes have fallen, and nobody enters before the curtain has. While a lesson holds the lane there is no curtain, and
// the hero whom it wants in the lane fights on alone.
bool UnitBaseManager::IsSetZOrnaHeroData() const
{
    return !IsPlayNone(0) && IsState(0, eState::DeadAlive) && !UnitBaseData::Instance().IsHeld();
}

int UnitBaseManager::TotalEmptyZOrnaHeroData() const { return UnitBaseData::Instance().TotalEmptyMDeck(eManagerType::none); }

bool UnitBaseManager::IsMoonWalk() const
{
    return std::ranges::any_of(Present(0), [](UnitBase* hero) { return hero->IsAlive() && hero->IsState(eState::MoonWalk); });
}

bool UnitBaseManager::AddZOrnaHeroData(const Card& card)
{
    // The test for the fallen comes first and cuts the expression short, so the deck stays
    // unchanged while entry is barred. Otherwise the deck takes the card first, and the slot it
    // answers with is the one filled on the lane.
    if (IsSetZOrnaHeroData() || !EnterHero(UnitBaseData::Instance().AddMDeck(card, eManagerType::none))) return false;
    AudioManager::Instance().PlayEffect("ui_hero_entry");
    return true;
}

bool UnitBaseManager::SetZOrnaHeroData(int pos, const Card& card)
{
    return !IsSetZOrnaHeroData() && EnterHero(UnitBaseData::Instance().SetMDeck(pos, card, eManagerType::none));
}

bool UnitBaseManager::SetChangeZOrnaHeroData(int pos, const Card& removecard, const Card& addcard)
{
    if (IsSetZOrnaHeroData()) return false;
    // The old card leaves first, so its slot can be free for the new one. If the new hero then
    // fails to enter, the old one is not put back.
    RemoveZOrnaHeroData(removecard);
    return EnterHero(UnitBaseData::Instance().SetMDeck(pos, addcard, eManagerType::none));
}

bool UnitBaseManager::EnterHero(int pos)
{
    // The position comes straight from the deck; when it yields no unit, the entry counts as
    // refused.
    UnitBase* hero = SpawnHero(pos);
    if (!hero) return false;
    // The same state that IsSetZOrnaHeroData looks for when it decides whether all have fallen.
    hero->meStateDead = eState::DeadAlive;
    // A newcomer joins a walk that is already under way, so that he moves like the others.
    if (IsMoonWalk()) hero->SetMoonWalk();
    return true;
}

bool UnitBaseManager::ChangeZOrnaHeroData(int pos, const Card& card)
{
    // Unlike the entries above, this exchange does not ask whether all heroes have fallen.
    UnitBase* hero = RespawnHero(UnitBaseData::Instance().ChangeMDeck(pos, card, eManagerType::none));
    if (hero) hero->meStateDead = eState::DeadAlive;
    return hero;
}

bool UnitBaseManager::SwapZOrnaHeroData(int pos1, int pos2)
{
    const auto isEmpty = [this](int pos) { return !Unit(0, pos) || Unit(0, pos)->IsEmptyHero(); };
    // One empty slot is fine, which simply moves a hero; two empty ones leave nothing to swap.
    if (IsSetZOrnaHeroData() || !mIsPlay || (isEmpty(pos1) && isEmpty(pos2))) return false;
    // The lane follows only when the deck has agreed, so both keep the same order.
    if (!UnitBaseData::Instance().SwapMDeck(pos1, pos2, eManagerType::none)) return false;
    SwapHeroData(0, pos1, pos2);
    ResetLayer();
    return true;
}

void UnitBaseManager::RemoveZOrnaHeroData(const Card& card)
{
    // The deck answers with the slot that the card held, and the hero on the lane is dismissed by
    // it.
    DismissHero(UnitBaseData::Instance().RemoveMDeck(card, eManagerType::none));
}

void UnitBaseManager::RemoveZOrnaHeroData(int index)
{
    DismissHero(UnitBaseData::Instance().RemoveMDeck(index, eManagerType::none));
}

void UnitBaseManager::ResetZOrnaHeroData()
{
    for (const auto& hero : mArrsStateMachine[0]) hero->ResetHero();
}
