// Figures: all of them, all that one of them does, and two sides that meet on a lane.
#include "tools/gallery/Gallery.h"

#include "base/Random.h"
#include "battle/view/UnitBaseObject.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Looks.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/templates/Templates.h"

#include "base/Text.h"

namespace
{
constexpr Color Meadow{0.56f, 0.77f, 0.42f, 1};

std::vector<std::string> FigureNames()
{
    std::vector<std::string> names;
    for (const std::string& path : Resources::TextsBelow("Skeletons"))
        if (Resources::Text(path)->starts_with("like ")) names.push_back(path.substr(path.find('/') + 1)); // the others are rigs
    return names;
}

Skeleton* Figure(const std::string& name, SceneObject* parent, Vector2 place, float scale)
{
    auto* object = new SceneObject(name, parent);
    if (parent && parent->IsRect())
        object->SetRect({.anchorMin = {0, 1}, .anchorMax = {0, 1}, .anchoredPosition = {place.x, -place.y}, .sizeDelta = {}});
    else object->SetPosition(place);
    object->SetScale({scale, scale, 1});
    auto* figure = object->Add<Skeleton>();
    figure->data = "Skeletons/" + name;
    figure->Play("idle", true);
    return figure;
}

void ShowFigures(const std::string& which)
{
    Ground(Meadow);
    constexpr int Columns = 8;
    int index = 0;
    for (const std::string& name : FigureNames())
    {
        if (name.find(which) == std::string::npos) continue;
        const Vector2 place{float(index % Columns) * 132 + 74, float(index / Columns) * 124 + 112};
        Figure(name, GalleryCanvas(), place, 0.5f);
        Label(name, {place.x - 58, place.y}, 18);
        index++;
    }
}

void ShowMotions(const std::string& which)
{
    Ground(Meadow);
    constexpr int Frames = 6;
    const std::string name = which.empty() ? "bram" : which;
    const SkeletonData* data = Figure(name, GalleryCanvas(), {-500, 0}, 1)->Data();
    float y = 150;
    for (const auto& animation : data ? data->animations : std::vector<SkeletonData::Animation>())
    {
        if (animation.name == "portrait") continue;
        Label(animation.name + " " + ShortestText(animation.duration), {10, y - 120}, 24);
        for (int i = 0; i < Frames; i++)
        {
            Skeleton* figure = Figure(name, GalleryCanvas(), {float(i) * 176 + 100, y}, 0.52f);
            figure->Play(animation.name, false);
            figure->timeScale = animation.duration * float(i) / (Frames - 1) * 60; // there with the first frame, then it stands
            figure->onStarted = [figure = Ref<Skeleton>(figure)](const std::string&) { figure->timeScale = 0; };
        }
        y += 138;
    }
}

// ---- the lane ----------------------------------------------------------------------------------------------------------

// Walks, fights, reels and falls, then comes again: a unit without a lane that would count health.
class Fighter : public Component
{
public:
    UnitBase unit;
    Ref<Fighter> enemy;
    float home = 0, front = 0;

    void OnFirstFrame() override { Start(Fight()); }

private:
    UnitBaseObject& View() { return *unit.mObjectHero; }

    Routine Fight()
    {
        const eDirect side = unit.meDirect;
        const float y = unit.mPosition.y;
        for (;;)
        {
            unit.mPosition = {home, y};
            unit.meState = eState::Spawn;
            View().OnSpawn(side, unit.mPosition);
            View().OnShow(0.3f);
            co_await Seconds(1);

            unit.meState = eState::Move;
            View().OnMove(side, unit.mPosition);
            for (const double begin = Time::Now(); Time::Now() < begin + 1.5;)
            {
                unit.mPosition.x = home + (front - home) * float((Time::Now() - begin) / 1.5);
                View().OnPos(side, unit.mPosition);
                co_await NextFrame();
            }

            const auto targets = std::make_shared<UnitBase::Targets>();
            targets->Add(eNonTarget::off, enemy->unit.mPosition, Ref(&enemy->unit));
            for (const eSkillType skill : {eSkillType::None, eSkillType::None, eSkillType::Skill1, eSkillType::None,
                     eSkillType::Skill2, eSkillType::Skill3})
            {
                unit.meState = skill == eSkillType::None ? eState::Attack : eState::SkillAttack;
                if (skill == eSkillType::None) View().OnAttack(side, unit.mPosition, targets);
                else View().OnSkillStart(skill, side, unit.mPosition, targets);
                co_await Seconds(0.4);
                const eDamageType type = skill == eSkillType::None ? eDamageType::Attack1 : eDamageType::Skill1;
                enemy->View().OnDamage(enemy->unit.meDirect, enemy->unit.mPosition, type, Random::Shared().Between(5.0f, 900.0f),
                    Random::Shared().Below(4) == 0, &unit);
                co_await Seconds(1 + Random::Shared().Between(0.0f, 0.4f));
            }

            unit.meState = eState::Wait;
            View().OnWait(side, unit.mPosition, {}, {{"haste_down", 0}});
            co_await Seconds(1.5);
            View().OnWait(side, unit.mPosition, {{"down", 0}}, {{"poison", 0}});
            co_await Seconds(1.5);
            unit.meState = eState::Dead;
            View().OnDead(side, unit.mPosition);
            co_await Seconds(2.2);
        }
    }
};

// Moves its picture to the left and begins again, the nearer the faster.
class Drifting : public Component
{
public:
    float pace = 1, width = 20;
    void OnFrame() override
    {
        Vector3 place = Owner()->Position();
        place.x -= pace * Time::Delta();
        if (place.x < -width / 2) place.x += width;
        Owner()->SetPosition(place);
    }
};
COMPONENTS(Fighter, Drifting)

void Hill(float x, float y, float width, float height, Color color, int order, float pace)
{
    auto* object = new SceneObject("Hill");
    object->SetPosition({x, y});
    auto* hill = object->Add<SpriteRenderer>();
    hill->sprite = Sprites::Find("Effects", "hill");
    hill->color = color;
    hill->sortingOrder = order;
    const Vector2 size = hill->sprite.Size() * 0.01f;
    object->SetScale({width / size.x, height / size.y, 1});
    if (pace > 0) object->Add<Drifting>()->pace = pace;
}

void ShowLane(const std::string&)
{
    Color sky, far;
    Looks::FindColor("heather", sky);
    Looks::FindColor("heather-low", far);
    ShowWorld(5.2f, sky);
    for (int i = 0; i < 4; i++) Hill(float(i) * 5 - 8, 1.2f, 8, 5, far, 0, 0.15f);
    for (int i = 0; i < 4; i++) Hill(float(i) * 5 - 9, 0.2f, 8, 4, {0.42f, 0.66f, 0.42f, 1}, 1, 0.4f);
    Hill(0, -5.6f, 40, 13, Meadow, 2, 0);

    Templates::Build(R"(<Node is="BattleUIManager" mGO_Damage="Damage"><Node name="Damage"/></Node>)", "lane", GalleryCanvas());
    const char* const heroes[] = {"bram", "finn", "leo", "sunny", "wendel"};
    const char* const monsters[] = {"sulky_carrot", "sushi_cook", "stripes", "bessie", "hard_nut"};
    for (int i = 0; i < 5; i++)
    {
        Fighter* sides[2];
        for (const int side : {0, 1})
        {
            const std::string path = side ? "Prefabs/1_Character/mob/" : "Prefabs/1_Character/hero/";
            SceneObject* object = Templates::Load(path + (side ? monsters[i] : heroes[i]), nullptr);
            UnitBaseObject* view = object->Get<UnitBaseObject>();
            Fighter* fighter = sides[side] = object->Add<Fighter>();
            fighter->unit.mObjectHero = view;
            fighter->unit.meDirect = side ? eDirect::Right : eDirect::Left;
            fighter->unit.mPosition = {0, 0.2f - float(i) * 0.95f};
            fighter->unit.mAttackPerSec = 8;
            fighter->home = side ? 3.6f : -3.6f;
            fighter->front = (side ? 0.85f : -0.85f) + float(i % 2) * 0.6f - 0.3f;
            view->SetUnitBase(&fighter->unit);
            view->SetScale(0.7f);
            view->SetSortingLayerIDOrder(i * 2 + 1);
        }
        sides[0]->enemy = sides[1];
        sides[1]->enemy = sides[0];
    }
}

const GalleryPage figures("figures", "every figure at rest; WHICH: part of their names", ShowFigures);
const GalleryPage motions("motions", "every animation of the figure WHICH", ShowMotions);
const GalleryPage lane("lane", "heroes and monsters of four tribes walk, fight and fall", ShowLane);
}
