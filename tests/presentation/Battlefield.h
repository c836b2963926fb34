// A field on which two foxes and a bear stand, and some effects that they may show. No lane moves them.
#pragma once

#include "battle/units/UnitBase.h"
#include "battle/view/EffectManager.h"
#include "battle/view/SkeletonDisplay.h"
#include "engine/templates/Templates.h"
#include "state/UnitBaseData.h"
#include "tests/support/GameTest.h"
#include "tests/support/GivenTables.h"

// Files come first, then the folder is opened, and only then are the figures built that load from
// it. The fox is left where it starts, while the others are put at 4 and 6.
class BattlefieldTest : public GameTest
{
protected:
    BattlefieldTest()
    {
        Write("looks.xml", "<Looks><Layers>LayerBack LayerBGMiddle Layer01 Layer01Effect Layer11 Layer12</Layers></Looks>");
        // The node takes only the last part of the path, so Buff/power is called power and is
        // found under that name.
        for (const char* effect : {"appear", "hit", "shot", "after", "Buff/power", "Buff/haste", "Buff/shield", "Buff/stars"})
            Write(Format("Prefabs/3_FX/{0}.xml", effect),
                Format("<Node name=\"{0}\" is=\"UnitBaseEffect\"/>", std::filesystem::path(effect).stem().string()));
        Write("Prefabs/3_FX/bird.xml",
            R"(<Node name="bird" is="Skeleton, SkeletonEffect" data="Skeletons/fox" animation="attack_1" isLooping="false"/>)");
        for (const char* text : {"TxtDamageNormal", "TxtDamageCritical"})
            Write(Format("Prefabs/2_UI/{0}.xml", text),
                Format(
                    R"(<Node name="{0}" is="TxtDamage, Animator" mAnimator="." clips="Clips/jump">
                         <Text name="mTxt_Damage"/></Node>)",
                    text));
        Write("Clips/jump.txt", "state Jumping .7\n  . alpha 0:1 .7:0");
        Write("Prefabs/2_UI/TouchMark.xml", R"(<Node name="TouchMark" is="TimeEffect"/>)");
        // In attack_1 the hitpoint rises by 50 until 0.3 seconds and is back at 0.4, with its
        // event at 0.2. The bird uses the same animation.
        Write("Skeletons/fox.txt", R"(
bone root 0 0
bone hitpoint root 40 120
skin red
skin default
skin blue
animation idle 1
animation attack_1 .4
  hitpoint y 0:50 .3:50 .4:0
  event Action_1 .2
)");
        OpenFolder();
        for (UnitBase* unit : {&fox, &other, &bear})
        {
            auto* object = new SceneObject("Fox");
            object->Add<Skeleton>()->data = "Skeletons/fox";
            // Unit and figure must know each other, so the link is set in both directions before
            // the figure is used.
            unit->mObjectHero = object->Add<SkeletonUnitObject>();
            unit->mObjectHero->SetUnitBase(unit);
            unit->mObjectHero->SetSortingLayerIDOrder(1);
            unit->meState = eState::Idle;
        }
        Put(other, {4, 0});
        Put(bear, {6, 0});
    }
    ~BattlefieldTest() override { Engine::Close(); } // before the units, whose figures are in it

    // Moves the unit and its figure together, since no lane carries the place from one to the
    // other.
    static void Put(UnitBase& unit, Vector3 place)
    {
        unit.mPosition = place;
        unit.mObjectHero->OnPos(eDirect::Right, place);
    }
    // The places are read here, so units have to be put where they belong before they are aimed
    // at.
    static auto Aim(std::initializer_list<UnitBase*> units)
    {
        auto targets = std::make_shared<UnitBase::Targets>();
        for (UnitBase* unit : units) targets->Add(eNonTarget::off, unit->mPosition, Ref(unit));
        return targets;
    }
    static std::vector<UnitBaseEffect*> Shown(std::string_view name) // those in use
    {
        std::vector<UnitBaseEffect*> shown;
        for (SceneObject* top : Engine::TopObjects())
            for (UnitBaseEffect* effect : top->GetAllBelow<UnitBaseEffect>(false))
                if (effect->Owner()->Name().starts_with(name)) shown.push_back(effect);
        return shown;
    }
    // Fifty frames a second, so half a second is 25 frames. Rounding keeps a product just below a
    // whole number from losing a frame.
    static void Wait(float seconds) { Engine::Step(int(std::lround(seconds * 50)), 0.02f); }

    GivenTables tables;
    UnitBase fox, other, bear;
};

// Each coordinate may be off by less than 0.001, and a third one is not looked at.
MATCHER_P2(IsAt, x, y, "") { return std::abs(arg.x - x) < 0.001f && std::abs(arg.y - y) < 0.001f; }
