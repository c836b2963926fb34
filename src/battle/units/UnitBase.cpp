// How a character and its view come into a unit and leave it.
#include "battle/units/UnitBase.h"

#include "base/Text.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/Engine.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"

#include <algorithm>

// `SetDataHero` and `ChageDataHero` take in a character, and both go through `HeroToStat`, which
// copies his numbers into the unit, builds missing skills and then adjusts ranges for a boss.
// `Reset` takes the same way to begin a fight again, while `ClearHero` empties the place for the
// next character. The view is attached separately and may be absent, so each use of it is guarded.
// Side 0 begins facing `Left`, the other side `Right`.
UnitBase::UnitBase(eManagerType emanagertype, int index, int pos)
    : UnitBaseBuff(emanagertype, index, pos),
      meDirect(index == 0 ? eDirect::Left : eDirect::Right)
{
}

// ---- the character -----------------------------------------------------------------------------------------------------

void UnitBase::SetDataHero(int64_t uid, int id, int level) { SetDataHero(std::make_shared<DataHero>(uid, id, level)); }

void UnitBase::SetDataHero(std::shared_ptr<DataHero> datahero)
{
    mDataHero = std::move(datahero);
    // The old skills must go before `HeroToStat`, which builds new ones only when `IsMakeSkill`
    // finds none.
    RemoveSkill();
    HeroToStat(true);
}

void UnitBase::ChageDataHero(std::shared_ptr<DataHero> datahero)
{
    // Compared before the move below, which empties `datahero` and replaces the old character.
    if (!mDataHero || !datahero || mDataHero->IDNOGRADE() != datahero->IDNOGRADE()) RemoveSkill();
    mDataHero = std::move(datahero);
    HeroToStat(true);
}

void UnitBase::HeroToStat(bool isreset)
{
    SetHeroToStat(isreset);
    if (mDataHero)
    {
        if (!IsMakeSkill()) MakeTableToSkillManager();
        CheckBossStage();
    }
    if (meAttackType == eAttackType::None) meAttackType = eAttackType::Short;
    if (mHealth < 0) ChangeState(meStateDead);
}

void UnitBase::SetHeroToStat(bool isreset)
{
    // Set even without a character; the other stats then keep their earlier values.
    mSkillScale = 1;
    if (!mDataHero) return;
    DataHero& hero = *mDataHero;
    hero.ResetState();
    // This has to come before `PlayHealth` is read, or the unit would start with the health left
    // from before.
    if (isreset) hero.ResetHero();

    meAttackType = hero.eAttack;
    mTimeAttack = hero.AttackSpeed;
    mTimeArrouse = hero.HitSpeed;
    mAttackPerSec = hero.BulletSpeed;
    mMovePerSec = hero.MoveSpeed;
    // Written afresh on each load, so what `CheckBossStage` adds does not pile up: a range of 2
    // with a boss range of 1.5 gives 3.5 after a second load too.
    mRangeMax = hero.AttackRange;
    mHealth = hero.PlayHealth;
    mAttack = hero.Attack;
    mDefense = hero.Defense;
    mCriticalRating = hero.CriticalRating;
    mCriticalDamage = hero.CriticalDamage;
    mTribalAdvantage = hero.TribalAdvantage;
    mTribalWeekness = hero.TribalWeekness;
    mSkillScale = hero.SkillScale;
    mImmuneRate = hero.ImmuneRate;
    if (UnitBaseObject* view = View())
    {
        view->SetSkin(hero.sSkinName);
        view->SetSkill(IsSkillManager());
    }
}

// A boss is large, so near fighters reach it from further away. It leaves that distance in the battle context, where the heroes
// find it: they must be loaded after it.
void UnitBase::CheckBossStage()
{
    if (!mDataHero) return;
    UnitBaseData& battle = UnitBaseData::Instance();
    const bool isMainLane = meManagerType == eManagerType::none;
    if (isMainLane && !battle.IsBossStage())
    {
        // Clears what an earlier boss left, so that near fighters get no extra range in a common
        // stage.
        battle.mBossRange = 0;
        return;
    }
    const bool isRaid = isMainLane ? battle.IsZOrna_DarkCrack() : meManagerType == eManagerType::darkcrack;
    if (mDataHero->IsBoss())
    {
        constexpr int everybody = 99;
        // In a raid the boss aims at everyone in range, up to 99 targets; elsewhere he picks one.
        meTargetRange = isRaid ? eTargetRange::Range : eTargetRange::Only;
        mTargetCnt = isRaid ? everybody : 1;
        battle.mBossRange = mDataHero->BossRange;
    }
    else if (mDataHero->IsOwnHero() && isRaid)
    {
        // Raid ranges replace the hero's own instead of adding to it, and skills get the long one
        // even for near fighters.
        const DataBase& base = DataGlobal::Base;
        mRangeMax = IsShort() ? base.darkcrackrange_short : base.darkcrackrange_long;
        SetSkillRange(base.darkcrackrange_long);
    }
    else if (mDataHero->IsOwnHero() && IsShort()) mRangeMax += battle.mBossRange;
}

bool UnitBase::IsInRaid() const
{
    return meManagerType == eManagerType::darkcrack || UnitBaseData::Instance().IsZOrna_DarkCrack();
}

int UnitBase::ID() const { return mDataHero ? mDataHero->ID : 0; }
int64_t UnitBase::UID() const { return mDataHero ? mDataHero->UID : 0; }
std::string UnitBase::Name() const { return mDataHero ? mDataHero->sResourName : Format("[{0}:{1}]", mIndex, mPos); }
std::string UnitBase::ResName() const { return mDataHero ? mDataHero->sResourName : "none"; }
std::string UnitBase::MakeString() const { return Format("[{0}:{1}={2}({3})]", mIndex, mPos, Name(), NameOf(meState)); }
bool UnitBase::IsEnemy() const { return UnitBaseManager::Instance().IsAliveEnemy(this); }

// ---- the view ----------------------------------------------------------------------------------------------------------

UnitBaseObject* UnitBase::View() const { return mObjectHero.Get(); }
bool UnitBase::IsActiveObjectHero() const { return mObjectHero && mObjectHero->IsActiveAndEnabled(); }
bool UnitBase::IsObjectHero(const UnitBaseObject* view) const { return View() == view; }

void UnitBase::SetObjectHero(UnitBaseObject* view)
{
    if (UnitBaseObject* old = View())
    {
        old->Clear();
        // The lane is told while `mObjectHero` still holds the old view; the new one is set
        // afterwards.
        UnitBaseManager::Instance().RemoveHeroDatas(this);
    }
    ChangeObjectHero(view);
}

void UnitBase::ChangeObjectHero(UnitBaseObject* view)
{
    mObjectHero = view;
    if (view) view->SetUnitBase(this);
    OnPos();
}

// ---- starting again, and leaving ---------------------------------------------------------------------------------------

void UnitBase::ResetHero()
{
    if (!mDataHero) return;
    mDataHero->ResetHero();
    mHealth = mDataHero->PlayHealth;
}

void UnitBase::ResetTimers()
{
    mMana = mWaitTime = 0;
    mSlowTime = SLOWTIME;
    mUpdateSpawnTime = mUpdateWaitTime = mUpdateSlowTime = mUpdateFourBackTime = mUpdateEndTime = mUpdateRespawnTime = 0;
    // Equal ends mean that no knock-back runs.
    mFourBackPosStart = mFourBackPosEnd; // else a slide that was cut off would begin again from where it was then
    mFindAngle = 0;
    AttackTime();
}

void UnitBase::Reset()
{
    // The stats come first, because `ResetTimers` fills the attack timer from `mTimeAttack`.
    HeroToStat(true);
    ResetTimers();
    UnitBaseToSkillStart();
    mActionStart = nullptr;
}

void UnitBase::ResetAlive()
{
    Reset();
    SetState(eState::None);
}

void UnitBase::ClearHero()
{
    // The view is cleared while the unit still refers to it; after the next two lines it could not
    // be reached.
    if (UnitBaseObject* view = View()) view->Clear();
    mDataHero = nullptr;
    mObjectHero = nullptr;
    ClearTartget();
    mIsPlay = mIsMove = mIsNonMove = mIsScroll = mIsStart = mIsPlaySkill = mIsDeathMove = false;
    mPosition = mTargetPos = mMovePos = {};
    // Written directly, since `ChangeState` refuses the dead and would enter the new state.
    meState = meStatePrev = eState::None;
    mEndTime = DEADTIME;
    ResetTimers();
    // Frees all places around the unit but keeps their number.
    std::ranges::fill(mPosAngle, 0);
    RemoveSkill();
    ClearBuff();
    mActionStart = nullptr;
}

// ---- the pause of a big skill ------------------------------------------------------------------------------------------

bool UnitBase::GAMEPAUSE() const { return mIsGamePause && !UnitBaseData::Instance().TIMESCALEPAUSE(); }
// A pause asked for while `TIMESCALEPAUSE` holds is not stored, so the unit is not left waiting
// when that ends.
void UnitBase::SetGAMEPAUSE(bool ispause) { mIsGamePause = ispause && !UnitBaseData::Instance().TIMESCALEPAUSE(); }
float UnitBase::UPDATETIME() { return Engine::FixedStepSeconds; }

void UnitBase::SetGamePause(bool ispause)
{
    SetGAMEPAUSE(ispause);
    // The view follows `GAMEPAUSE`, not the argument, because the request may just have been
    // dropped.
    if (UnitBaseObject* view = View()) GAMEPAUSE() ? view->Pause() : view->Resume();
}
