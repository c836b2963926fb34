// The board changes the main lane's deck while it fights.
#include "battle/lane/UnitBaseManager.h"

#include "battle/units/UnitBase.h"
#include "presentation/AudioManager.h"
#include "state/UnitBaseData.h"

#include <algorithm>
#include <optional>

namespace
{
// While a mode is open its deck is the one in hand, and an edit would copy that over the main lane's.
class MainDeckInHand
{
public:
    explicit MainDeckInHand(bool isInHand)
    {
        UnitBaseData& data = UnitBaseData::Instance();
        if (!isInHand) laidAside_ = std::exchange(data.mMDeck, data.mMDeckBattle);
    }
    ~MainDeckInHand()
    {
        if (laidAside_) UnitBaseData::Instance().mMDeck = *laidAside_;
    }
    UnitBaseData* operator->() const { return &UnitBaseData::Instance(); }

private:
    std::optional<UnitBaseData::Deck> laidAside_;
};
}

bool UnitBaseManager::IsSetZOrnaHeroData() const { return !IsPlayNone(0) && IsState(0, eState::DeadAlive); }
int UnitBaseManager::TotalEmptyZOrnaHeroData() const { return MainDeckInHand(IsSeen())->TotalEmptyMDeck(); }

bool UnitBaseManager::IsMoonWalk() const
{
    return std::ranges::any_of(Present(0), [](UnitBase* hero) { return hero->IsAlive() && hero->IsState(eState::MoonWalk); });
}

bool UnitBaseManager::AddZOrnaHeroData(const Card& card)
{
    if (IsSetZOrnaHeroData() || !EnterHero(MainDeckInHand(IsSeen())->AddMDeck(card, eManagerType::none))) return false;
    AudioManager::Instance().PlayEffect("ui_hero_entry");
    return true;
}

bool UnitBaseManager::SetZOrnaHeroData(int pos, const Card& card)
{
    return !IsSetZOrnaHeroData() && EnterHero(MainDeckInHand(IsSeen())->SetMDeck(pos, card, eManagerType::none));
}

bool UnitBaseManager::SetChangeZOrnaHeroData(int pos, const Card& removecard, const Card& addcard)
{
    if (IsSetZOrnaHeroData()) return false;
    RemoveZOrnaHeroData(removecard);
    return EnterHero(MainDeckInHand(IsSeen())->SetMDeck(pos, addcard, eManagerType::none));
}

bool UnitBaseManager::EnterHero(int pos)
{
    UnitBase* hero = SpawnHero(pos);
    if (!hero) return false;
    hero->meStateDead = eState::DeadAlive;
    if (IsMoonWalk()) hero->SetMoonWalk();
    return true;
}

bool UnitBaseManager::ChangeZOrnaHeroData(int pos, const Card& card)
{
    UnitBase* hero = RespawnHero(MainDeckInHand(IsSeen())->ChangeMDeck(pos, card, eManagerType::none));
    if (hero) hero->meStateDead = eState::DeadAlive;
    return hero;
}

bool UnitBaseManager::SwapZOrnaHeroData(int pos1, int pos2)
{
    const MainDeckInHand deck(IsSeen());
    if (IsSetZOrnaHeroData() || !mIsPlay || (deck->IsEmptyMDeck(pos1) && deck->IsEmptyMDeck(pos2))) return false;
    if (!deck->SwapMDeck(pos1, pos2, eManagerType::none)) return false;
    SwapHeroData(0, pos1, pos2);
    ResetLayer();
    return true;
}

void UnitBaseManager::RemoveZOrnaHeroData(const Card& card)
{
    DismissHero(MainDeckInHand(IsSeen())->RemoveMDeck(card, eManagerType::none));
}

void UnitBaseManager::RemoveZOrnaHeroData(int index)
{
    DismissHero(MainDeckInHand(IsSeen())->RemoveMDeck(index, eManagerType::none));
}

void UnitBaseManager::ResetZOrnaHeroData()
{
    for (const auto& hero : mArrsStateMachine[0]) hero->ResetHero();
}
