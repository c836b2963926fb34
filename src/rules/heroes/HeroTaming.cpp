/*
 * Chooses which hero each taming slot offers and decides whether a try or a purchase is open to
 * the player. The candidates stand in LstHeroTaming by slot, while LstHeroTamingCnt keeps the
 * slot's current offer with its tries. An offer names its candidate by ID, and FindHeroTaming
 * looks that ID up among the candidates of the slot. When ISNOTPACKET is set, MakeHeroTaming lets
 * WithoutServer draw first and then looks the offer up the same way.
 */
#include "rules/heroes/HeroTaming.h"

#include "base/Random.h"
#include "foundation/ConstClass.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/WithoutServer.h"
#include "rules/account/SaveCheck.h"
#include "tables/heroes/HeroTables.h"

void HeroTaming::SetHeroTaming(const hero_taming_tableData& row)
{
    ID = row.id_;
    Slot = row.slot_;
    VipClass = row.requier_vip_class_;
    HeroID = row.hero_id_;
    AppearChanceValue = row.appear_chance_velue_;
    SuccessRate = row.success_rate_;
    BuyDia = row.buy_dia_;
    MaxTryCount = row.try_count_;
}

int HeroTaming::Draw(Random& dice, int slot, bool isFirst)
{
    constexpr int FirstHero = 1000010; // whom everybody tames first, so that nobody starts with a miss
    const auto& candidates = DataGlobal::LstHeroTaming.FindKey(slot);
    if (!candidates) return 0;
    std::vector<int> weights;
    for (const auto& taming : *candidates)
    {
        // This holds only if the first hero is in the list of slot 1; otherwise the loop runs out
        // and the weights decide.
        if (isFirst && slot == 1 && taming->HeroID == FirstHero) return taming->ID;
        // Weights are whole hundredths: 0.25 becomes 25, and a chance below 0.01 becomes 0. Each
        // candidate adds one, so that the drawn index fits the list.
        weights.push_back(int(taming->AppearChanceValue * 100));
    }
    const int drawn = dice.ByWeight(weights);
    return drawn < 0 ? 0 : (*candidates)[size_t(drawn)]->ID;
}

// The roll runs from 0 to 999: a rate of 0.25 wins on 0 to 249, a rate of 0 on none.
bool HeroTaming::IsWon(Random& dice) const { return dice.Below(1000) < int(SuccessRate * 1000); }

bool HeroTaming::IsAcquire() const
{
    const auto& offer = DataGlobal::LstHeroTamingCnt.FindKey(Slot);
    // A slot without an offer counts as not acquired.
    return offer && offer->IsAcquire;
}

bool HeroTaming::IsBuyDiaHeroTaming(int64_t dia) const { return !IsAcquire() && dia >= BuyDia; }
bool HeroTaming::IsEnableHeroTaming(int trycount, int viplevel) const
{
    // With a MaxTryCount of 3, counts 0 to 2 may still try and 3 may not.
    return !IsAcquire() && trycount < MaxTryCount && viplevel >= VipClass;
}

// ---- the slots' offers: the server chooses them ----

std::shared_ptr<HeroTaming> DataGlobal::FindHeroTaming(int slot)
{
    const auto& offer = LstHeroTamingCnt.FindKey(slot);
    if (!offer) return nullptr;
    return LstHeroTaming.Find(slot, [&](const Shared<HeroTaming>& taming) { return taming->ID == offer->ID; });
}

std::shared_ptr<HeroTaming> DataGlobal::MakeHeroTaming(int slot)
{
    if (ConstClass::ISNOTPACKET) WithoutServer::DrawHeroTaming(slot);
    return FindHeroTaming(slot);
}

void DataGlobal::ResetHeroTaming()
{
    for (const int slot : LstHeroTamingCnt.ToListKey()) MakeHeroTaming(slot);
}

int DataGlobal::CountHeroTaming(const HeroTaming& taming)
{
    const auto& offer = LstHeroTamingCnt.FindKey(taming.Slot);
    return offer ? offer->TryCnt : 0;
}

bool DataGlobal::IsHeroTaming() { return mCurHeroTamingCount < Base.hero_taming_searchcount; }

// ---- without the server the game chooses them ----

void WithoutServer::DrawHeroTaming(int slot)
{
    const int drawn = HeroTaming::Draw(Random::Shared(), slot, !DataGlobal::SaveCheck.IsHeroTaming);
    if (drawn == 0) return;
    DataGlobal::LstHeroTamingCnt.TryAdd(slot, std::make_shared<HeroTamingFind>(HeroTamingFind{.ID = drawn, .Slot = slot}));
}

void WithoutServer::DrawMissingHeroTaming()
{
    for (const auto& [slot, candidates] : DataGlobal::LstHeroTaming)
        if (!DataGlobal::FindHeroTaming(slot)) DrawHeroTaming(slot);
}
