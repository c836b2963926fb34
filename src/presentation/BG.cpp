/*
 * Scrolls two strips of tiles by the distance that UnitBaseManager has gathered, once per late
 * frame. The spacing measured from the first tile at the start drives both the reset and the
 * wrapping.
 */
#include "presentation/BG.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/objects/SceneObject.h"

#include <cmath>

COMPONENTS(BG)

namespace
{
using Strip = std::vector<Ref<SceneObject>>;
constexpr float FarShare = 0.25f;

void SetX(const Ref<SceneObject>& tile, float x)
{
    const Vector3 place = tile->Position();
    tile->SetPosition({x, place.y, place.z});
}

// The first tile is expected one spacing left of zero: at x = -10 the spacing is 10, and Spread
// gives -10, 0, 10.
float SpacingOf(const Strip& strip) { return strip.empty() || !strip.front() ? 0 : std::abs(strip.front()->Position().x); }

void Spread(const Strip& strip, float spacing)
{
    for (size_t i = 0; i < strip.size(); i++)
        if (strip[i]) SetX(strip[i], (float(i) - 1) * spacing);
}

// Counts the tiles from the leftmost one, so that uneven steps leave no gap.
void Scroll(const Strip& strip, float spacing, float distance)
{
    size_t first = 0;
    float left = 0;
    for (size_t i = 0; i < strip.size(); i++)
    {
        // Nothing has been moved yet, so a missing tile leaves the whole strip in place.
        if (!strip[i]) return;
        float x = strip[i]->Position().x - distance;
        // With spacing 10 and distance 3, tiles at -8, 0, 10 come to 20, -3, 7; the last loop then
        // sets them to 17, -3, 7.
        if (x <= -spacing) x = 2 * spacing;
        if (x < left) left = x, first = i;
    }
    for (size_t i = 0; i < strip.size(); i++) SetX(strip[(first + i) % strip.size()], left + float(i) * spacing);
}
}

void BG::OnCreated()
{
    ScrollXSize = SpacingOf(bgScroll_);
    PrevScrollXSize = SpacingOf(bgprevScroll_);
}

void BG::InitBG()
{
    // Measured only while unknown, because after scrolling the first tile's x is no longer the
    // spacing.
    if (ScrollXSize == 0) ScrollXSize = SpacingOf(bgScroll_);
    if (PrevScrollXSize == 0) PrevScrollXSize = SpacingOf(bgprevScroll_);
    Spread(bgScroll_, ScrollXSize);
    Spread(bgprevScroll_, PrevScrollXSize);
}

void BG::OnLateFrame()
{
    if (!UnitBaseManager::_isCreated() || !UnitBaseManager::Instance().IsBGMoveTimes()) return;
    BackgroundScrollUpdate(UnitBaseManager::Instance().BGMoveSizes());
    // Without this the same distance would be applied again.
    UnitBaseManager::Instance().ClearBGMoveSizes();
}

void BG::BackgroundScrollUpdate(float distance)
{
    Scroll(bgScroll_, ScrollXSize, distance);
    Scroll(bgprevScroll_, PrevScrollXSize, FarShare * distance);
}
