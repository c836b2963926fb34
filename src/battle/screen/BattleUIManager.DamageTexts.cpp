// The numbers over units that are hit.
#include "battle/screen/BattleUIManager.h"

#include "battle/UnitBaseData.h"
#include "battle/screen/TxtDamage.h"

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

void BattleUIManager::CreateDamageText(InGameTextIconType type, eDamageType edamagetype, const UnitBase& unitbase,
    std::string_view message, const UnitBase* attacker)
{
    if (!GUtil::IsActiveInHierarchy(mGO_Damage)) return;
    Create_Obj();
    const Ref<TxtDamage> text = mDOP_TxtDamage[size_t(type)].PopPool();
    if (!text) return;
    text->SetSpeed(UnitBaseData::Instance().TIMESCALE());
    text->SetText(unitbase, message, edamagetype, type, attacker);
    text->StartMove([text] { GUtil::SetActive(text, false); });
}

void BattleUIManager::ClearBattleUIManager()
{
    for (ObjectPool<TxtDamage>& pool : mDOP_TxtDamage) pool.PushPool();
}

void BattleUIManager::SetSpeed(float speed)
{
    for (const ObjectPool<TxtDamage>& pool : mDOP_TxtDamage)
        for (const Ref<TxtDamage>& text : pool)
            if (text) text->SetSpeed(speed);
}
