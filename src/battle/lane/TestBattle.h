// For a developer who works on figures, attacks and skills: two figures face to face, units put onto the main lane by hand,
// and their blows on demand. Nothing in the game makes one.
#pragma once

#include "battle/units/UnitBase.h"
#include "engine/sprites/Sprite.h"

#include <string_view>

class SceneObject;
class UnitBaseManager;

class TestBattle
{
public:
    UnitBase mUnitBaseCaster, mUnitBaseTarget;

    TestBattle();

    // ---- face to face, while the lane stands hidden ----

    // The figures are known by their templates' names. Without an opponent the hero faces himself. False: one is unknown.
    bool CreateTestData(const SceneObject& hero, std::string_view heroskin, const SceneObject* opponent,
        std::string_view opponentskin, int pos1, int pos2, float scale, float timescale, float bulletmovepersec);
    void SetSubUnitBaseObject(bool hasHeroOne, bool hasOpponentOne); // their second views
    void ClearTestData();

    // ---- units on the lane, who stand where they are put ----

    void CreateTestData(bool lookAtRight);                                     // two monsters of the idle list
    void CreateHeroData(std::string_view sprefabs, bool lookAtRight, int pos); // a figure without a character
    void CreateHeroData(std::string_view sprefabs, eAttackType eattacktype, bool lookAtRight, int pos);
    void CreateAllyHeroData(std::string_view sprefabs, bool lookAtRight, int exceptPos); // in any other slot
    void SetStartTestMode(); // the battle context's type if it has crowds or a boss, else an empty field

    // ---- blows of one hero, and of all ----

    void OnAttack(int position, eDamageType attackType);
    void OnSkill(int position, eSkillType skillType, bool issub);
    void OnAttack1() { AllAttack(eDamageType::Attack1); }
    void OnAttack2() { AllAttack(eDamageType::Attack2); }
    void OnSkill1(bool issub) { AllCast(eSkillType::Skill1, issub); }
    void OnSkill2(bool issub) { AllCast(eSkillType::Skill2, issub); }
    void OnSkill3(bool issub) { AllCast(eSkillType::Skill3, issub); }
    void OnSkill4(bool issub) { AllCast(eSkillType::Skill4, issub); }

    // ---- for an overlay of buttons, in pixels ----

    Vector2 mGuiStart{180, 100}, mGuiSize{150, 50}, mGuiDiff{20, 15};
    int chapter = 1, stage = 1; // as they were when it was shown

    bool GUIISSHOW() const;
    void ShowTool(bool isShow);                                                        // health bars show names meanwhile
    Rect GetArea(int line, int col) const { return GetArea(line, col, {}, mGuiSize); } // `line` counts to the right
    Rect GetArea(int line, int col, Vector2 pos, Vector2 size) const;                  // moved, and of another size
    static Sprite MakeTex(int width, int height, Color color);

private:
    void Stand(UnitBase& unit, int index, int pos, const std::shared_ptr<DataHero>& hero, UnitBaseObject& view, float scale);
    void ShowLane(bool isShown);
    UnitBase* Aiming(int position); // the living hero there, with all enemies as his targets
    void AllAttack(eDamageType attackType);
    void AllCast(eSkillType skillType, bool issub);

    UnitBaseManager& lane_;
};
