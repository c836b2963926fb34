// The numbers that rise from units that are hit, and the gauges above all units.
#include "battle/screen/BattleUIManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/HpGage.h"
#include "battle/units/UnitBase.h"
#include "state/UnitBaseData.h"

// Each type gets its pool only if its template could be loaded, so a missing prefab costs that
// type's numbers and nothing else. With no mGO_Damage to hold them, neither pool is filled.
void BattleUIManager::MakeDamageTexts()
{
    const auto make = [this](InGameTextIconType type, const char* path, int count) {
        ObjectPool<TxtDamage>& pool = mDOP_TxtDamage[size_t(type)];
        if (pool.MakeTemplate(path)) pool.MakePool(count, mGO_Damage, "", false);
    };
    if (!mGO_Damage) return;
    make(InGameTextIconType::Normal, "Prefabs/2_UI/TxtDamageNormal", 50);
    make(InGameTextIconType::CriticalDamage, "Prefabs/2_UI/TxtDamageCritical", 25);
}

// std::invoke lets callers hand in either a lambda or a pointer to a member of TxtDamage, as
// PauseTxtDamage does. Entries whose text is gone are skipped.
template<class Call> void BattleUIManager::ForEachDamageText(Call call)
{
    for (const ObjectPool<TxtDamage>& pool : mDOP_TxtDamage)
        for (const Ref<TxtDamage>& text : pool)
            if (text) std::invoke(call, *text);
}

void BattleUIManager::CreateDamageText(InGameTextIconType type, eDamageType edamagetype, const UnitBase& unitbase,
    std::string_view message, const UnitBase* attacker)
{
    // The cast makes one test do for both ends: there are two pools, so a type of 2 is turned away
    // here, and so is a negative one, which becomes a huge size_t.
    if (!GUtil::IsActiveInHierarchy(mGO_Damage) || size_t(type) >= mDOP_TxtDamage.size()) return;
    Create_Obj();
    const Ref<TxtDamage> text = mDOP_TxtDamage[size_t(type)].PopPool();
    if (!text) return;
    text->SetSpeed(
        UnitBaseData::Instance().DIVIDETIMESCALE()); // TIMESCALE is 0 while the main lane stands, also in a mode's fight
    text->SetText(unitbase, message, edamagetype, type, attacker);
    // The lambda holds its own Ref to the text, so hiding it at the end of its way needs nothing
    // from this object.
    text->StartMove([text] { GUtil::SetActive(text, false); });
}

void BattleUIManager::SetSpeed(float speed)
{
    ForEachDamageText([speed](TxtDamage& text) { text.SetSpeed(speed); });
}

void BattleUIManager::PauseTxtDamage() { ForEachDamageText(&TxtDamage::Pause); }
void BattleUIManager::ResumeTxtDamage() { ForEachDamageText(&TxtDamage::Resume); }

void BattleUIManager::ClearBattleUIManager()
{
    for (ObjectPool<TxtDamage>& pool : mDOP_TxtDamage) pool.PushPool();
    HideGages();
}

// ---- gauges ------------------------------------------------------------------------------------------------------------

HpGage* BattleUIManager::GetHpGage(const UnitBase& unitbase)
{
    // The manager is itself the main lane. While another lane is shown, a unit must belong to that
    // one, or it gets no gauge.
    UnitBaseManager& lanes = UnitBaseManager::Instance();
    const Lane* shown = &lanes.ShownLane();
    if (shown != &lanes && lanes.LaneOf(&unitbase) != shown) return nullptr;
    const auto [side, slot] = lanes.FindObjectHeros(&unitbase);
    const auto& gages = side == 0 ? mHpGage0 : mHpGage1;
    // A slot of -1 becomes a huge size_t and fails the bound, so it gives null just like a slot
    // past the last gauge.
    return size_t(slot) < gages.size() ? gages[size_t(slot)].Get() : nullptr;
}

// Resets each gauge before hiding it, whereas ClearBattleUIManager hides the gauges and leaves
// what they hold.
void BattleUIManager::ClearHpGage()
{
    for (const auto* side : {&mHpGage0, &mHpGage1})
        for (const Ref<HpGage>& gage : *side)
            if (gage) gage->ClearHpGage();
    HideGages();
}

void BattleUIManager::HideGages()
{
    for (const auto* side : {&mHpGage0, &mHpGage1})
        for (const Ref<HpGage>& gage : *side) GUtil::TrySetActive(gage, false);
}
