/*
 * Puts fighters into place by hand and has them strike on demand, in two separate settings. Face
 * to face, it fills the two units that this object owns, hides the lane and changes its speed, and
 * ClearTestData has to be called to bring the lane back. The other setting works on the slots of
 * the shared lane manager: figures are put into slots of side 0 or side 1, and each blow first
 * passes through Aiming, which finds the hero and gives him targets. Nothing about the slots is
 * remembered here, so a blow goes to whoever stands there at that moment.
 */
#include "battle/lane/TestBattle.h"

#include "base/Random.h"
#include "battle/lane/OtherBattles.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/view/EffectManager.h"
#include "battle/view/UnitBaseObject.h"
#include "presentation/CameraManager.h"
#include "presentation/effects/DirectionManager.h"
#include "state/UnitBaseData.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>

namespace
{
// A negative id becomes a null character, and CreateTestData takes null for an unknown figure.
Lane::Hero CharacterOf(const SceneObject& figure, std::string_view skin)
{
    const int id = JsonTableMgr::Instance().FindResourceNameToHeroTable(figure.Name(), skin);
    return id < 0 ? nullptr : DataMonster(id, 1).MakeHero();
}
}

TestBattle::TestBattle() : lane_(UnitBaseManager::Instance()) {}

// ---- face to face ----

bool TestBattle::CreateTestData(const SceneObject& hero, std::string_view heroskin, const SceneObject* opponent,
    std::string_view opponentskin, int pos1, int pos2, float scale, float timescale, float bulletmovepersec)
{
    constexpr float cameraSize = 12;
    // Without an opponent both units share this one character object; it is not a second, equal
    // one.
    const Lane::Hero own = CharacterOf(hero, heroskin), other = opponent ? CharacterOf(*opponent, opponentskin) : own;
    // Each view is made only if the step before it succeeded, so the single test of otherView
    // below covers a failure on either side. The units are not touched until both views exist, and
    // a lone first view is removed again.
    UnitBaseObject* ownView = other ? lane_.CreateObjectHero(own) : nullptr;
    UnitBaseObject* otherView = ownView ? lane_.CreateObjectHero(other) : nullptr;
    if (!otherView)
    {
        if (ownView) ownView->Remove();
        return false;
    }
    Stand(mUnitBaseCaster, 0, pos1, own, *ownView, scale);
    Stand(mUnitBaseTarget, 1, pos2, other, *otherView, scale);
    mUnitBaseCaster.mAttackPerSec = bulletmovepersec;
    // Facing himself, the hero's double keeps the rate that Stand left him with.
    if (opponent) mUnitBaseTarget.mAttackPerSec = bulletmovepersec;
    mUnitBaseCaster.SetTargetHero(&mUnitBaseTarget);
    mUnitBaseTarget.SetTargetHero(&mUnitBaseCaster);

    ShowLane(false);
    DirectionManager::Instance().ClearMove();
    DirectionManager::Instance().ClearMoveIcon();
    lane_.SetSpeed(timescale);
    CameraManager::Instance().SetDefault(cameraSize);
    return true;
}

void TestBattle::Stand(UnitBase& unit, int index, int pos, const Lane::Hero& hero, UnitBaseObject& view, float scale)
{
    // A pos out of range is moved to the nearest slot: -1 becomes 0, and one past the end becomes
    // the last. The index is not clamped, so it must be 0 or 1.
    const Vector3 place = lane_.mPositionEnd[size_t(index)][size_t(std::clamp(pos, 0, Lane::UNITBASECNT - 1))];
    // Start and end are the same point, so the figure has no way to walk.
    unit.SetStartPosition(place, place);
    unit.SetDataHero(hero);
    unit.SetObjectHero(&view);
    unit.SetDirect(index == 0 ? eDirect::Left : eDirect::Right);
    view.SetSortingLayerID(index == 0 ? "Layer01" : "Layer02");
    view.SetScale(scale);
}

void TestBattle::SetSubUnitBaseObject(bool hasHeroOne, bool hasOpponentOne)
{
    // The old second view is removed before its place is filled again, so repeated calls do not
    // pile views up. A unit without a main view is skipped, since the second one hangs on it.
    const auto give = [this](UnitBase& unit, bool hasOne) {
        if (!unit.mObjectHero) return;
        if (UnitBaseObject* old = unit.mObjectHero->SubUnitBaseObject()) old->Remove();
        UnitBaseObject* second = hasOne ? lane_.CreateObjectHeroSub(unit.mDataHero) : nullptr;
        unit.mObjectHero->SetSubUnitBaseObject(second);
        if (second) second->SetSortingLayerID("LayerBGMiddle");
    };
    give(mUnitBaseCaster, hasHeroOne);
    // False leaves the opponent's second view as it is, while for the hero above it takes his
    // away.
    if (hasOpponentOne) give(mUnitBaseTarget, true);
}

void TestBattle::ClearTestData()
{
    for (UnitBase* unit : {&mUnitBaseCaster, &mUnitBaseTarget})
    {
        // Held in a local first, because ClearHero may let go of the unit's own reference and
        // there would be nothing left to remove.
        const Ref<UnitBaseObject> view = unit->mObjectHero;
        unit->ClearHero();
        if (view) view->Remove();
    }
    ShowLane(true);
    lane_.SetSpeed(1);
    lane_.CaculationStartPosition();
}

void TestBattle::ShowLane(bool isShown)
{
    lane_.SetVIEW(isShown);
    lane_.SetBattleShow(isShown);
    // Cleared when hiding and when showing, so effects of one setting do not linger over the
    // other.
    EffectManager::Instance().ClearSkillEffect();
}

// ---- units on the lane ----

void TestBattle::CreateTestData(bool lookAtRight)
{
    const auto& monsters = UnitBaseData::Instance().mLstIdleMonster;
    // A list entry lends only its key, as the slot; the monster is drawn anew. The place follows
    // the order in the list: entries with keys 3 and 4 fill slots 3 and 4 but stand at places 0
    // and 1.
    for (size_t i = 0; i < std::min<size_t>(2, monsters.size()); i++)
    {
        if (!lane_.Unit(1, monsters[i].key)) continue;
        const Lane::Hero monster = OtherBattles::AnyIdleMonster();
        const Vector3 place = lane_.mPositionEnd[lookAtRight ? 1 : 0][i];
        lane_.CreateHeroData(1, monsters[i].key, monster, lane_.CreateObjectHero(monster), place, place);
    }
}

void TestBattle::CreateHeroData(std::string_view sprefabs, bool lookAtRight, int pos)
{
    // Has to come before the places are indexed, as pos is not checked again.
    if (!lane_.Unit(0, pos)) return;
    const Vector3 place = lane_.mPositionEnd[lookAtRight ? 0 : 1][size_t(pos)];
    lane_.CreateHeroData(0, pos, nullptr, lane_.CreateObjectHero(sprefabs), place, place);
}

void TestBattle::CreateHeroData(std::string_view sprefabs, eAttackType eattacktype, bool lookAtRight, int pos)
{
    // Fetched before the slot is filled and written to afterwards, which relies on the lane
    // refilling this same unit and not replacing it.
    UnitBase* unit = lane_.Unit(0, pos);
    if (!unit) return;
    CreateHeroData(sprefabs, lookAtRight, pos);
    unit->meAttackType = eattacktype;
    unit->Target();
}

void TestBattle::CreateAllyHeroData(std::string_view sprefabs, bool lookAtRight, int exceptPos)
{
    // Starting from the excluded slot makes the loop draw at least once. With exceptPos 2, a draw
    // of 2 is thrown away and repeated; with -1 the first draw stands. There must be more than one
    // slot, or the loop could not end.
    int pos = exceptPos;
    while (pos == exceptPos) pos = Random::Shared().Below(Lane::UNITBASECNT);
    CreateHeroData(sprefabs, lookAtRight, pos);
}

void TestBattle::SetStartTestMode()
{
    const UnitBaseData& data = UnitBaseData::Instance();
    // Cleared before Start, so that whatever the battle type sets up is not swept away with the
    // old units.
    lane_.ClearHeroData();
    if (data.IsBattles() && !data.IsStage()) lane_.GetOtherBattles().Start();
    lane_.mIsStart = lane_.mIsPlay = true;
}

// ---- blows ----

UnitBase* TestBattle::Aiming(int position)
{
    // A missing slot and a fallen hero both give null, but only the missing slot is logged.
    // Targets are refreshed for each blow, so one hero's aim does not depend on an earlier call.
    UnitBase* hero = lane_.Unit(0, position);
    if (!hero) LogInfo("invalid pos: {0}", position);
    if (!hero || !hero->IsAlive()) return nullptr;
    hero->NonEmptyTargetDistance();
    return hero;
}

void TestBattle::OnAttack(int position, eDamageType attackType)
{
    if (UnitBase* hero = Aiming(position)) hero->OnAttack(attackType);
}

void TestBattle::OnSkill(int position, eSkillType skillType, bool issub)
{
    constexpr float skillTime = 5;
    if (UnitBase* hero = Aiming(position))
        hero->OnSkillStart(skillType, issub ? eSkillSubType::SubSkill : eSkillSubType::None, skillTime);
}

void TestBattle::AllAttack(eDamageType attackType)
{
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) OnAttack(pos, attackType);
}

void TestBattle::AllCast(eSkillType skillType, bool issub)
{
    for (int pos = 0; pos < Lane::UNITBASECNT; pos++) OnSkill(pos, skillType, issub);
}

// ---- the overlay ----

bool TestBattle::GUIISSHOW() const { return lane_.mGuiIsShow; }

void TestBattle::ShowTool(bool isShow)
{
    lane_.mGuiIsShow = isShow;
    // Read on hiding as well as on showing, so both numbers change with either call.
    chapter = UnitBaseData::Instance().CurChapter();
    stage = UnitBaseData::Instance().CurChapterStage();
}

Rect TestBattle::GetArea(int line, int col, Vector2 pos, Vector2 size) const
{
    const Vector2 corner = mGuiStart + (mGuiSize + mGuiDiff) * Vector2(float(line), float(col)) + pos;
    return {corner.x, corner.y, size.x, size.y};
}

Sprite TestBattle::MakeTex(int width, int height, Color color)
{
    Pixels pixels(width, height);
    std::ranges::fill(pixels.data, Packed(color));
    return Sprites::Make("plain", std::move(pixels));
}
