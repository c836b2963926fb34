// What screens and units ask about a fight of catacomb or raid. That of the open mode answers, else the main lane's own.
#include "battle/lane/UnitBaseManager.h"

#include "battle/screen/BattleUIManager.h"
#include "modes/catacomb/UnitBaseManagerCatacomb.h"
#include "modes/darkcrack/UnitBaseManagerDarkCrack.h"
#include "state/UnitBaseData.h"

CatacombFight& UnitBaseManager::Catacomb() const
{
    // The cast is not checked at run time, so whatever is stored as the catacomb's mode must
    // really be a UnitBaseManagerCatacomb. The choice is made anew on each call; a reference kept
    // while the mode opens or closes would point to the wrong fight.
    return IsZOrna_Catacomb() ? static_cast<UnitBaseManagerCatacomb&>(*mUnitBaseManagerCatacomb).fight : *ownCatacomb_;
}

DarkCrackFight& UnitBaseManager::DarkCrack() const
{
    // The same rule for the raid: the stored mode has to be a UnitBaseManagerDarkCrack.
    return IsZOrna_DarkCrack() ? static_cast<UnitBaseManagerDarkCrack&>(*mUnitBaseManagerDarkCrack).fight : *ownDarkCrack_;
}

// ---- the catacomb ----

bool UnitBaseManager::IsCatacombTime() const { return Catacomb().IsTime(); }
float UnitBaseManager::CatacombTime() const { return Catacomb().Time(); }
float UnitBaseManager::RateCatacombTime() const { return Catacomb().RateTime(); }
float UnitBaseManager::RateCatacombHealth() const { return Catacomb().RateHealth(); }
void UnitBaseManager::ResetZOrnaCatacombData() { Catacomb().ResetZOrnaCatacombData(); }
void UnitBaseManager::GameEndZOrnaCatacomb() { Catacomb().GameEnd(); }

void UnitBaseManager::PauseSpeedZOrnaCatacomb()
{
    // Acts only on an open mode. A catacomb fight run on the main lane keeps its speed, and so it
    // does on resuming.
    if (IsZOrna_Catacomb()) mUnitBaseManagerCatacomb->PauseSpeed();
}

void UnitBaseManager::ResumeSpeedZOrnaCatacomb()
{
    if (IsZOrna_Catacomb()) mUnitBaseManagerCatacomb->ResumeSpeed();
}

// ---- the raid ----

bool UnitBaseManager::IsDarkCrackTime() const { return DarkCrack().IsTime(); }
float UnitBaseManager::DarkCrackTime() const { return DarkCrack().Time(); }
float UnitBaseManager::RateDarkCrackTime() const { return DarkCrack().RateTime(); }
float UnitBaseManager::DamageCurDarkCrack() const { return DarkCrack().Damage(); }
float UnitBaseManager::RateDamageDarkCrack() const { return DarkCrack().RateDamage(); }
void UnitBaseManager::NextWaveZOrnaDarkCrack(float damage) { DarkCrack().NextWave(damage); }
void UnitBaseManager::GameEndZOrnaDarkCrack() { DarkCrack().GameEnd(); }

void UnitBaseManager::PauseSpeedZOrnaDarkCrack()
{
    // As with the catacomb, nothing happens unless the raid's own lane is open.
    if (IsZOrna_DarkCrack()) mUnitBaseManagerDarkCrack->PauseSpeed();
}

void UnitBaseManager::ResumeSpeedZOrnaDarkCrack()
{
    if (IsZOrna_DarkCrack()) mUnitBaseManagerDarkCrack->ResumeSpeed();
}

// ---- the main lane, started with a mode's battle type ----

eManagerType UnitBaseManager::Formation() const
{
    // Goes by the battle type in the shared data, not by which lane is shown, so it also holds
    // when the main lane plays a mode's fight.
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsZOrna_Catacomb()) return eManagerType::catacomb;
    return data.IsZOrna_DarkCrack() ? eManagerType::darkcrack : eManagerType::none;
}

void UnitBaseManager::SetDeckSetting(eBattleType ebattletype)
{
    UnitBaseData& data = UnitBaseData::Instance();
    // Set before anything else, since the tests below read the type back from the data.
    data.SetBattleType(ebattletype);
    Init();
    // Has to come before the decks are put up, or it would sweep away the new heroes. For a type
    // that is neither mode, the field stays empty.
    ClearHeroData();
    if (data.IsZOrna_Catacomb()) SetZOrnaCatacombDeckSetting();
    if (data.IsZOrna_DarkCrack()) SetZOrnaDarkCrackDeckSetting();
}

ModeFight* UnitBaseManager::OwnFight() const
{
    // Gives the main lane's own fight even while a mode's lane is open, and null for every other
    // type. The manager keeps ownership of what is returned.
    const UnitBaseData& data = UnitBaseData::Instance();
    if (data.IsZOrna_Catacomb()) return ownCatacomb_.get();
    return data.IsZOrna_DarkCrack() ? ownDarkCrack_.get() : nullptr;
}

void UnitBaseManager::SetZOrnaCatacombDeckSetting()
{
    // An open mode sets up its own lane; otherwise the main lane stands in for it.
    IsZOrna_Catacomb() ? mUnitBaseManagerCatacomb->SetDeckSetting() : StandOwnDeck();
}

void UnitBaseManager::SetZOrnaDarkCrackDeckSetting()
{
    IsZOrna_DarkCrack() ? mUnitBaseManagerDarkCrack->SetDeckSetting() : StandOwnDeck();
}

void UnitBaseManager::StandOwnDeck()
{
    // Undoes the speed that StartOwnFight takes from a fight, so the deck is set up at normal
    // pace.
    SetSpeed(1);
    UnitBaseData::Instance().MakeWave();
    BattleUIManager::Instance().ClearAnimation();
    StandDeck();
}

// Beside the lane of an open mode the main one stays at rest: its empty field would count as that mode's defeat.
void UnitBaseManager::SetZOrnaCatacombStart()
{
    IsZOrna_Catacomb() ? mUnitBaseManagerCatacomb->ResetStart() : StartOwnFight(*ownCatacomb_);
}

void UnitBaseManager::SetZOrnaDarkCrackStart()
{
    // Exactly one of the two fights is started, never the mode's and the main lane's together.
    IsZOrna_DarkCrack() ? mUnitBaseManagerDarkCrack->ResetStart() : StartOwnFight(*ownDarkCrack_);
}

void UnitBaseManager::StartOwnFight(ModeFight& fight)
{
    // Both modes share this path through ModeFight, and each brings its own speed, which stays
    // until SetSpeed is called again.
    SetSpeed(fight.Speed());
    fight.Start();
    Begin();
}
