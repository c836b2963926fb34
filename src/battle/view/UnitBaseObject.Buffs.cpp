// The signs of buffs over a unit: side by side, and that of a stun above them.
#include "battle/view/UnitBaseObject.h"

#include "battle/view/EffectManager.h"
#include "battle/view/UnitBaseEffect.h"

namespace
{
void GiveBack(const std::string& name, const BuffEffect& sign)
{
    if (EffectManager::_isCreated()) EffectManager::Instance().PushEffectBuff(name, sign.mUnitBaseEffect);
}
}

void UnitBaseObject::OnBuff(eBuff ebuff, const std::shared_ptr<Buff>& buff)
{
    // Only the first name of a buff becomes a sign; a buff without names shows none.
    if (buff && !buff->mLstBuff.empty()) AddBuffEffect(buff->mLstBuff[0], ebuff, buff);
}

void UnitBaseObject::OnBuffClear(eBuff ebuff)
{
    if (ebuff == eBuff::scale)
    {
        const float left = mUnitBase ? mUnitBase->BaseBuff(eBuff::scale) : 0; // of other such buffs
        // Passing true keeps mOwnScale: with an own scale of 1 and another buff at 1.5 the unit
        // goes to 1.5, and after the last one back to 1.
        SetScale(left > 0 ? left : mOwnScale, true);
    }
    OnDebuffClear(ebuff);
}

// Several buffs may call for one sign, also such of different kinds. That of a stun goes with the unit's state.
void UnitBaseObject::OnDebuffClear(eBuff)
{
    RemoveSigns([this](const std::string& name, const BuffEffect& sign) {
        return sign.meBuff != eBuff::wait && !(mUnitBase && mUnitBase->IsBuffSign(name));
    });
}

void UnitBaseObject::AddBuffEffect(const std::string& sname, eBuff ebuff, std::shared_ptr<Buff> buff)
{
    // A sign is shown once per name, and stays with the kind and buff that brought it first.
    if (mLstBuffEffect.IsFindKey(sname)) return;
    const bool isStun = ebuff == eBuff::wait;
    if (isStun) RemoveBuffEffect(eBuff::wait);
    UnitBaseEffect* effect = EffectManager::Instance().PopEffectBuff(sname);
    if (!effect) return;
    effect->SetParent(Owner());
    effect->SetCaster(UNITBASE()); // whose lane gives it its speed
    effect->SetSortingLayerID(GetSortingLayerID());
    // The stun goes to index 0, where ResetBuffEffectPos looks for it. The places follow from the
    // index, so they are laid out after the insertion.
    mLstBuffEffect.Insert(isStun ? 0 : int(mLstBuffEffect.size()), sname, {ebuff, std::move(buff), effect});
    ResetBuffEffectPos();
    // The 0 has to be set before playing, as PlayBase starts the timer from it; the sign then
    // lasts until it is removed.
    effect->SetDestroyTime(0);
    effect->PlayBase();
}

void UnitBaseObject::RemoveBuffEffect(eBuff ebuff)
{
    RemoveSigns([ebuff](const std::string&, const BuffEffect& sign) { return sign.meBuff == ebuff; });
}

void UnitBaseObject::RemoveBuffEffect(const std::string& sname)
{
    RemoveSigns([&sname](const std::string& name, const BuffEffect&) { return name == sname; });
}

template<class Test> void UnitBaseObject::RemoveSigns(Test isMeant)
{
    // The test also hands the sign back, which relies on each entry being asked once.
    const auto removed = std::erase_if(mLstBuffEffect, [&](const auto& entry) {
        if (!isMeant(entry.key, entry.value)) return false;
        GiveBack(entry.key, entry.value);
        return true;
    });
    if (removed > 0) ResetBuffEffectPos();
}

void UnitBaseObject::RemoveBuffEffect()
{
    // The list is emptied before SetScale, which would otherwise lay out signs that have been
    // given back.
    for (const auto& [name, sign] : std::exchange(mLstBuffEffect, {})) GiveBack(name, sign);
    SetScale(mOwnScale, true);
}

// Centres the signs in one row, half the unit's scale apart, with the stun one spacing above. At
// scale 1 a stun and three others give the three an x of -0.5, 0 and 0.5, and the stun a height of
// 0.5.
void UnitBaseObject::ResetBuffEffectPos()
{
    if (mLstBuffEffect.empty()) return;
    const Vector3 anchor = EffectPos(eEffectPos::hp);
    const float spacing = GetScale() * 0.5f;
    const auto place = [&](int index, Vector3 offset) {
        if (const Ref<UnitBaseEffect>& sign = mLstBuffEffect[size_t(index)].value.mUnitBaseEffect)
            sign->SetPosition(anchor + offset);
    };
    const bool hasStun = mLstBuffEffect[0].value.meBuff == eBuff::wait;
    if (hasStun) place(0, {0, spacing});
    const int count = int(mLstBuffEffect.size()), first = hasStun ? 1 : 0;
    float x = -spacing * float(count - first - 1) / 2;
    for (int i = first; i < count; i++, x += spacing) place(i, {x, 0});
}
