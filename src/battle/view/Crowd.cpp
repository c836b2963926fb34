#include "battle/view/Crowd.h"

#include "battle/view/UnitBaseObject.h"
#include "state/DataHero.h"

#include <algorithm>

namespace
{
constexpr Vector2 Elbowroom{1.95f, 1.6f}; // between the feet of two who cover neither's face
constexpr float BossGirth = 1.8f;
constexpr float Pushing = 14, Returning = 0.9f; // each second: units for a whole overlap, and shares of the way back
constexpr float FarthestAside = 1.7f;
constexpr float FallenAlpha = 0.3f, Paling = 1.2f; // each second

struct Bystander
{
    UnitBaseObject* view;
    Vector2 at, push;
    float girth, weight;
    int side;
};

void PushApart(Bystander& a, Bystander& b)
{
    const Vector2 room = Elbowroom * ((a.girth + b.girth) / 2);
    Vector2 way{(b.at.x - a.at.x) / room.x, (b.at.y - a.at.y) / room.y};
    const float square = way.x * way.x + way.y * way.y;
    if (square >= 1) return;

    // The road is wider than deep, so a column fans out sideways; foes part towards their own sides.
    way.x += a.side != b.side ? 0.3f * float(b.side - a.side) : way.x < 0 ? -0.25f : 0.25f;
    const Vector2 push = way * ((1 - std::sqrt(square)) / std::max(way.Length(), 0.01f) / (a.weight + b.weight));
    a.push = a.push - push * b.weight;
    b.push = b.push + push * a.weight;
}

void Yield(const Bystander& one, const Rect& area, float seconds)
{
    constexpr float edge = 0.75f, rest = 0.005f; // half a figure stays on the screen
    const Vector2 place = one.view->Place();
    Vector2 aside = one.view->Aside() * (1 - Returning * seconds) + one.push * (Pushing * seconds);
    const float length = aside.Length();
    if (length < rest) return one.view->SetAside({});
    if (length > FarthestAside) aside = aside * (FarthestAside / length);
    aside.x = std::clamp(aside.x, std::min(area.x + edge - place.x, 0.0f), std::max(area.Right() - edge - place.x, 0.0f));
    aside.y = std::clamp(aside.y, std::min(area.y - place.y, 0.0f), std::max(area.Top() - place.y, 0.0f));
    one.view->SetAside(aside);
}

void Pale(SceneObject& figure, bool isFallen, float seconds)
{
    const float alpha = isFallen ? std::max(figure.Alpha() - Paling * seconds, FallenAlpha) : 1;
    if (alpha != figure.Alpha()) figure.SetAlpha(alpha);
}
}

void EaseApart(std::span<const Ref<UnitBaseObject>> views, const Rect& area, float seconds)
{
    static std::vector<Bystander> crowd; // kept, so that a step takes no memory
    crowd.clear();
    for (const Ref<UnitBaseObject>& view : views)
    {
        const UnitBase* unit = view ? view->UNITBASE() : nullptr;
        if (!unit || !view->Owner()->IsActiveInHierarchy()) continue;
        const bool isFallen = unit->IsDeadState(), isBoss = unit->mDataHero && unit->mDataHero->IsBoss();
        Pale(*view->Owner(), isFallen && !isBoss, seconds);
        if (isFallen && unit->meState != eState::DeadAlive) continue; // it is gone in a moment
        const float weight = isFallen ? 0.02f : isBoss ? 8 : 1;
        crowd.push_back({view.Get(), Vector2(view->Place()) + view->Aside(), {}, isBoss ? BossGirth : 1, weight, unit->mIndex});
    }
    for (size_t a = 0; a < crowd.size(); a++)
        for (size_t b = a + 1; b < crowd.size(); b++) PushApart(crowd[a], crowd[b]);
    for (const Bystander& one : crowd) Yield(one, area, seconds);
}
