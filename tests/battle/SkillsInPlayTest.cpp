// Every skill of the game's own tables, cast in the real lanes.
#include "battle/lane/UnitBaseManager.h"
#include "battle/skills/UnitBaseSkill.h"
#include "battle/units/UnitBase.h"
#include "battle/units/UnitBaseDamage.h"
#include "engine/Engine.h"
#include "engine/system/Audio.h"
#include "modes/AdventureManager.h"
#include "rules/merge/CardCreateInformation.h"
#include "state/DataHero.h"
#include "state/UnitBaseData.h"
#include "tests/support/PlayTest.h"
#include "tools/player/Rehearsal.h"

#include <map>

namespace
{
// A skill that never goes off. It counts the hits that its unit lands by other skills, and shows when its cooling is changed.
struct SkillWitness : UnitBaseSkill
{
    std::map<UnitBase*, int> hits;

    explicit SkillWitness(UnitBase& unit) : UnitBaseSkill(eSkillType::Skill4, &unit)
    {
        // Standing at 50 of 100, it has room to show a change of cooling in either direction.
        mSkillCoolingValue = 100;
        mUpdateCoolingTime = 50;
    }
    void UnitBaseToSkillAttacker(eDamageType type, UnitBase* victim, bool) override
    {
        // Adds 1 for the damage of a skill and 0 for an ordinary blow, so blows between the casts
        // don't spoil the count.
        hits[victim] += UnitBase::IsSkillDamage(type);
    }
};

// The owner of one skill among four friends, at the back, against five enemies who keep their distance. All are at half of a
// health that lasts.
class SkillTrial
{
public:
    // Both pointers only look at what the lane's unit holds. `skill` stays null when the unit has
    // no skill in that slot.
    UnitBase* caster = nullptr;
    UnitBaseSkill* skill = nullptr;

    SkillTrial(Lane& lane, const DataHero& owner, eSkillType slot) : lane_(lane)
    {
        constexpr int recruit = 1'000'001, carrot = 3'400'001, place = 4;
        // A boss fights on the enemies' side, so all that follows speaks of the caster's side and
        // the other one, not of 0 and 1.
        const int side = owner.IsBoss() ? 1 : 0;
        // Hits still under way were meant for the units that are about to be replaced.
        lane_.mLstUnitBaseDamage.clear();
        for (int index : {0, 1})
        {
            lane_.ClearHeroData(index);
            for (int pos = 0; pos < 5; pos++)
                Enter(index, pos, index == side && pos == place ? owner.ID : index == 0 ? recruit : carrot);
        }
        caster = lane_.Unit(side, place);
        for (int pos = 0; pos < 5; pos++) lane_.Unit(1 - side, pos)->mIsNonMove = true;
        // Leaves the skill on trial and the witness. Another skill of the owner could bring about
        // an effect that this one failed to bring.
        std::erase_if(*caster, [&](const auto& known) { return known.key != slot && known.key != eSkillType::Skill4; });
        skill = caster->FindKey(slot).get();
    }

    // A reflection counts as damage too. An attack that also holds its target does not, since its
    // worth is more than its hits.
    bool IsOnlyDamage() const { return Says(0, "reflection") || (Says(0, "attack_per") && !Says(1, "wait")); }

    // What the row promises and the cast has not done; empty when all is well.
    std::string Run(Player& player)
    {
        if (!skill) return "the skill is not made";
        // Puts everybody back to half health at each look until the first hit, so that blows and
        // other changes before it don't count. From then on health is left alone, for CheckAtHit()
        // to compare with that half.
        const auto hasHit = [&] {
            if (skill->mCurSkillEffectCnt > 0) return true;
            for (auto& [unit, witness] : witnesses_) unit->mHealth = unit->MAXHEALTH() / 2;
            return false;
        };
        // Each wait lasts up to ten seconds and is followed by a gift of mana. The eighth one in
        // vain, with `seconds` at 70, gives up.
        for (int seconds = 0; !player.WaitFor(hasHit, 10); seconds += 10)
        {
            if (seconds > 60) return "it is never cast";
            caster->AddManaAttackDead(); // as for the knock-outs that this fight lacks
        }

        // The targets are copied now, at the first hit, because CheckHits() needs them after the
        // cast is over.
        std::vector<UnitBase*> reached;
        for (const auto& entry : skill->mLstUnitBaseEffectTarget) reached.push_back(entry.key3.Get());
        std::string faults;
        for (UnitBase* target : reached) faults += CheckAtHit(*target);
        // The count limits only the targets that are chosen. An area may add others around them,
        // and a count of 0 is no limit.
        if (skill->mSkillTargetCnt > 0 && skill->meArouseEffectRangeType == eArouseEffectRangeType::only &&
            int(reached.size()) > skill->mSkillTargetCnt)
            faults += "too many targets; ";
        if (skill->meArouseTargetType == eArouseTargetType::all && reached.size() != 5) faults += "not all are reached; ";

        // A reflection does nothing until its owner is struck, and it answers only while the cast
        // runs, so the blow has to come before the wait for the end.
        if (Says(0, "reflection")) caster->SetDamage(eDamageType::Attack1, 1, Opponent(), false, true);
        if (skill->meArouseCoolingTimeType == eArouseCoolingTimeType::mana)
            skill->mSkillCoolingValue = 2 * UnitBase::MAXMANA; // or blows fill him for the next cast before this one ends
        // The tenth of a second is slack for the end to fall between two looks.
        if (!player.WaitFor([&] { return !caster->IsState(eState::SkillAttack); }, skill->mSkillEndTime + 0.1))
            faults += "it doesn't end; ";
        // The hits are counted only now, as those of a volley are spread over the cast.
        return faults + CheckHits(reached);
    }

private:
    void Enter(int side, int pos, int id)
    {
        // The sides get the numbers 1 to 5 and 11 to 15, so no two units share one and none has 0.
        const auto hero = std::make_shared<DataHero>(1 + side * 10 + pos, id, 20);
        UnitBase* unit = lane_.CreateHeroData(side, side, pos, hero, lane_.CreateObjectHero(hero));
        unit->SetSpawn(true);
        unit->mMultiHealth = 1000;
        // Has to follow the line above, since the full health grows with the factor.
        unit->mHealth = unit->MAXHEALTH() / 2;
        unit->Add(eSkillType::Skill4, witnesses_[unit] = std::make_shared<SkillWitness>(*unit));
    }
    UnitBase* Opponent() const { return lane_.Unit(1 - caster->mIndex, 0); }
    // Compares the whole first part of the parameter's name: "wait,stun" says "wait", and
    // "attack_per" does not say "attack".
    bool Says(int index, const char* word) const { return skill->SplitSkillSReserved(index).front() == word; }

    std::string CheckAtHit(UnitBase& target)
    {
        // A parameter's sign decides where its effect is kept, among the buffs or the debuffs. A
        // loss of health is the exception: its number is positive and it is still a debuff. Asking
        // for the caster as the giver leaves out effects that come from others.
        const auto has = [&](eBuff kind, int index) {
            const bool isGood = skill->IsSkillReservedSign(index) && kind != eBuff::health_dec;
            return isGood ? target.IsBuff(kind, caster) : target.IsDebuff(kind, caster);
        };
        // All conditions are worked out for each target, and those that hold are strung together,
        // so one run can report several faults.
        const std::pair<bool, const char*> faults[] = {
            {caster->IsSame(&target) != (skill->meArouseObjectType == eArouseObjectType::own), "wrong side; "},
            {Says(1, "wait") && !target.IsStateWait(), "no hold; "},
            {Says(0, "attack") && !has(eBuff::attack, 0), "no change of attack; "},
            {Says(0, "haste") && !has(eBuff::haste, 0), "no change of haste; "},
            {(Says(0, "defense") && !has(eBuff::defense, 0)) || (Says(3, "defense") && !has(eBuff::defense, 3)),
                "no change of defence; "},
            {Says(0, "health_inc_per") && !has(eBuff::health_inc, 0), "no shield; "},
            {Says(2, "scale") && !has(eBuff::scale, 2), "no change of size; "},
            {Says(0, "health_dec_per") && !has(eBuff::health_dec, 0), "no loss of health; "},
            {Says(0, "hp_per") && target.mHealth <= target.MAXHEALTH() / 2, "no healing; "},
            {Says(0, "cooltime_per") && witnesses_[&target]->mUpdateCoolingTime == 50, "no change of cooling; "},
        };
        std::string found;
        for (const auto& [isFault, fault] : faults) found += isFault ? fault : "";
        return found;
    }

    std::string CheckHits(const std::vector<UnitBase*>& reached)
    {
        // Looking up a victim who was not hit gives 0, so a target that the cast missed is
        // reported like any other wrong count.
        std::map<UnitBase*, int>& hits = witnesses_[caster]->hits;
        if (Says(0, "reflection")) return hits[Opponent()] > 0 ? "" : "nothing is reflected";
        // A row without attack_per promises no hit at all, one with attack_times as many as it
        // says, and any other just one. More hits than promised are a fault too.
        const int promised = !Says(0, "attack_per") ? 0 : Says(1, "attack_times") ? skill->SkillReservedInt(1) : 1;
        for (UnitBase* target : reached)
            if (hits[target] != promised) return Format("{0} hits in place of {1}", hits[target], promised);
        return "";
    }

    Lane& lane_;
    std::map<UnitBase*, std::shared_ptr<SkillWitness>> witnesses_;
};

// What a unique hero of level 20 deals in a minute, with no skill but that one, to three monsters of a stage that fits him.
float DamageAlone(Lane& lane, int hero, std::optional<eSkillType> slot)
{
    constexpr int carrot = 3'400'001, stage = 110;
    const auto enter = [&](int side, int pos, int id, int level) {
        const auto fighter = std::make_shared<DataHero>(1 + side * 10 + pos, id, level);
        UnitBase* unit = lane.CreateHeroData(side, side, pos, fighter, lane.CreateObjectHero(fighter));
        unit->SetSpawn(true);
        // Without critical hits, chance has less say when two of these minutes are compared.
        unit->mCriticalRating = 0;
        // With a thousandfold health the fight lasts the whole minute, and what the enemies have
        // lost is the damage dealt.
        unit->mMultiHealth = 1000;
        unit->mHealth = unit->MAXHEALTH();
        return unit;
    };
    lane.mLstUnitBaseDamage.clear();
    for (int side : {0, 1}) lane.ClearHeroData(side);
    // An empty `slot` differs from every key, so then all skills go and only the blows remain.
    std::erase_if(*enter(0, 0, hero, 20), [&](const auto& known) { return known.key != slot; });
    for (int pos = 0; pos < 3; pos++) enter(1, pos, carrot, stage);
    const float health = lane.CurHealth(1);
    // 600 steps of 0.1 make the minute.
    Engine::Step(600, 0.1f);
    return health - lane.CurHealth(1);
}

Lane::Card Recruit()
{
    const auto card = std::make_shared<CardCreateInformation>();
    card->MakeFirst(1'000'001, int64_t(1));
    return card;
}

bool Engages(Player& player, const Lane& lane)
{
    // Waits until enemies are there and the first hero is striking, so that trials start in a lane
    // that is fully running.
    return player.WaitFor([&] { return lane.IsAlive(1) && lane.Unit(0, 0)->IsState(eState::Attack); });
}
}

using SkillsInPlay = PlayTest;

TEST_F(SkillsInPlay, EveryHeroAndBossCastsEachOfHisSkillsAndItDoesWhatItsRowSays)
{
    Play({.stage = 1}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        // The deck has to be set before SetStart(), which opens the lane with it.
        UnitBaseData::Instance().mMDeckBattle = {Recruit()};
        lane.SetStart(eBattleType::ZOrna);
        ASSERT_TRUE(Engages(player, lane));
        lane.mLimitTime = 0;

        const auto skills = Rehearsal::Skills();
        // Keeps the loop below from passing merely because the tables gave it little or nothing to
        // try.
        EXPECT_GT(skills.size(), 100u);
        bool isHeard = false;
        Audio::SetListener([&](const std::string& name, float) { isHeard |= name.starts_with("skill_"); });
        for (const auto& [owner, slot] : skills)
        {
            SCOPED_TRACE(Format("{0}, {1}", owner.sResourName, NameOf(slot)));
            player.Tap({270, 200}); // or the screen saver would silence the game
            EXPECT_EQ(SkillTrial(lane, owner, slot).Run(player), "");
            // Reads the flag and clears it in one go, or the sound of one skill would count for
            // the next.
            EXPECT_TRUE(std::exchange(isHeard, false));
        }
        // The listener refers to a local variable, so it must be gone before this function
        // returns.
        Audio::SetListener({});
    });
}

// A caster does not attack, and weak hits are worth less than their share.
TEST_F(SkillsInPlay, ASkillThatOnlyDealsDamageDealsMoreThanTheBlowsThatItCosts)
{
    Play({.stage = 1}, [](Player& player) {
        UnitBaseManager& lane = UnitBaseManager::Instance();
        ASSERT_TRUE(Engages(player, lane));
        for (const auto& [owner, slot] : Rehearsal::Skills())
        {
            // This trial is set up only to read the row; DamageAlone() clears both sides again.
            // Bosses are left out because it places its fighter on the heroes' side.
            if (owner.IsBoss() || !SkillTrial(lane, owner, slot).IsOnlyDamage()) continue;
            EXPECT_GT(DamageAlone(lane, owner.ID, slot), DamageAlone(lane, owner.ID, {}))
                << owner.sResourName << ", " << NameOf(slot);
        }
    });
}

TEST_F(SkillsInPlay, InTheCatacombTheyWorkAtItsSpeedAndLeaveTheMainLaneAlone)
{
    Play({.stage = 1}, [](Player& player) {
        UnitBaseManager& lanes = UnitBaseManager::Instance();
        ASSERT_TRUE(Engages(player, lanes));
        // The main lane is brought to a stop. Casts that took their speed from it would not get
        // through their trial in the catacomb.
        lanes.SetSpeed(0);
        lanes.mLstUnitBaseDamage.clear();
        // With 1 health left, a stray hit or healing on this hero would show at the end.
        lanes.Unit(0, 0)->SetHealth(1);
        const auto lock = std::make_shared<SkillWitness>(*lanes.Unit(0, 0)); // it holds nobody in the catacomb
        lanes.Unit(0, 0)->Add(eSkillType::Skill4, lock);
        lock->mUpdateSkillTime = UnitBaseSkill::SKILLTIME;
        const float enemies = lanes.CurHealth(1);

        AdventureManager::Instance().SetCatacombDeckSetting(1);
        AdventureManager::Instance().ChangeDeckSetting(0, Recruit());
        for (const auto& [owner, slot] : Rehearsal::Skills())
        {
            // Starts the catacomb afresh for each skill, so that one trial doesn't use up the time
            // of the next.
            lanes.SetStartManagerType(eBattleType::ZOrna_Catacomb); // with its whole time
            ASSERT_TRUE(Engages(player, lanes.ShownLane()));
            EXPECT_EQ(SkillTrial(lanes.ShownLane(), owner, slot).Run(player), "") << owner.sResourName << ", " << NameOf(slot);
        }
        // No hit has strayed into the main lane's list, and the health on both its sides is as it
        // was before the trials.
        EXPECT_TRUE(lanes.mLstUnitBaseDamage.empty());
        EXPECT_EQ(lanes.Unit(0, 0)->mHealth, 1);
        EXPECT_EQ(lanes.CurHealth(1), enemies);
    });
}
