// Where units stand, how far they may be pushed, and who is drawn over whom.
#include "battle/lane/Lane.h"

#include "battle/view/UnitBaseObject.h"
#include "presentation/CameraManager.h"
#include "rules/DataBase.h"
#include "rules/DataGlobal.h"
#include "rules/battle/DataBattlePos.h"
#include "state/UnitBaseData.h"

#include <algorithm>
#include <cmath>

namespace
{
constexpr float TallScreenDrop = 1.5f; // how far the whole lane sinks on the tallest screens
// Orders start at 1, so this is also the highest one handed out.
constexpr int LayerCount = 16;

using SidePoints = Lane::Points::value_type;

// Centred, and ending a little short of the nearest point at which a hero enters.
Rect AreaBetween(const SidePoints& entries)
{
    // The top starts at 0, so it never lies below 0 even if all entries do.
    float nearest = 100, bottom = 100, top = 0;
    for (const Vector3& entry : entries)
    {
        nearest = std::min(nearest, std::abs(entry.x));
        bottom = std::min(bottom, entry.y);
        top = std::max(top, entry.y);
    }
    // With the nearest entry at 5.75 the area runs from x -5 to 5. Entries between y -4 and 2 give
    // a bottom of -4.25 and a height of 6.5, a quarter to spare at both ends.
    return {0.75f - nearest, bottom - 0.25f, std::abs(0.75f - nearest) * 2, top - bottom + 0.5f};
}

// The raid's heroes come from all sides, so its area is that in which they stand.
Rect AreaAround(const SidePoints& places)
{
    Vector2 low{100, 100}, high;
    for (const Vector3& place : places)
    {
        low = {std::min(low.x, place.x), std::min(low.y, place.y)};
        high = {std::max(high.x, place.x), std::max(high.y, place.y)};
    }
    // Leaves 0.75 at the left and right and 0.5 above and below: places from (-3, -2) to (3, 1)
    // give {-3.75, -2.5, 7.5, 4}.
    return {low.x - 0.75f, low.y - 0.5f, high.x - low.x + 1.5f, high.y - low.y + 1};
}

float CameraSizeOf(eManagerType formation)
{
    if (formation == eManagerType::catacomb) return UnitBaseData::Instance().mZOrnaCatacombMgr.mCamera;
    if (formation == eManagerType::darkcrack) return UnitBaseData::Instance().mZOrnaDarkCrackMgr.mCamera;
    return DataGlobal::Base.battle_camera;
}

// A view without a unit counts as side -1, which BandLayers reads as part of the crowd.
int SideOf(const UnitBaseObject& view) { return view.UNITBASE() ? view.UNITBASE()->mIndex : -1; }
float HeightOf(const UnitBaseObject& view) { return view.Owner()->WorldPosition().y; }

bool IsBehind(const Ref<UnitBaseObject>& a, const Ref<UnitBaseObject>& b)
{
    // The higher one comes first and so is drawn behind. Side decides only at equal height: an
    // enemy (1) comes before a hero (0), who is drawn over him.
    return std::pair(HeightOf(*a), SideOf(*a)) > std::pair(HeightOf(*b), SideOf(*b));
}
}

// ---- points and area ----

void Lane::CaculationStartPosition()
{
    CameraManager* camera = GUtil::TryAllGlobalFind<CameraManager>();
    // The rate is held between 0 and 1, so a rate of 0.4 lowers the lane by 0.6. Without a camera
    // nothing sinks, but the points are still made.
    MakePoints({0, camera ? -TallScreenDrop * std::clamp(camera->Rate(), 0.0f, 1.0f) : 0, 0});
    // Reads the points that MakePoints has just written, so it can't move above it. Only the
    // heroes' side shapes the area.
    mAreaZOrna = Formation() == eManagerType::darkcrack ? AreaAround(mPositionEnd[0]) : AreaBetween(mPositionStart[0]);
    if (camera) camera->SetDefault(CameraSizeOf(Formation()));
}

void Lane::MakePoints(Vector3 shift)
{
    const DataBattlePos& table = DataGlobal::BattlePos;
    for (size_t pos = 0; pos < UNITBASECNT; pos++)
    {
        const auto set = [&](size_t index, const DataBattlePos::Row& places, Vector3 way) {
            const Vector3 place = places[pos];
            // `way` leads from the place back to the entry. A place at x 2 with a way of -8 gives
            // start -6, middle -4 and end 2, so the middle is a quarter of the walk from the
            // entry.
            mPositionStart[index][pos] = place + way + shift;
            mPositionMiddle[index][pos] = place + way * 0.75f + shift;
            mPositionEnd[index][pos] = place + shift;
        };
        switch (Formation())
        {
        case eManagerType::catacomb:
            set(0, table.PosCatacombHeros, table.PosCatacombHeroDiff);
            set(1, table.PosCatacombEnemys, table.PosCatacombEnemyDiff);
            break;
        // Here the way depends on the slot, while the other formations have one way for a whole
        // side.
        case eManagerType::darkcrack:
            set(0, table.PosDarkCrackHeros, table.GetDarkCrackHeroDiff(int(pos)));
            set(1, table.PosDarkCrackEnemys, table.GetDarkCrackEnemyDiff(int(pos)));
            break;
        default: set(0, table.PosDeckHeros, table.PosDeckHeroDiff); set(1, table.PosDeckEnemys, table.PosDeckEnemyDiff);
        }
    }
}

Vector3 Lane::GetPosRate(int index, int pos, float rate) const
{
    if (!IsSide(index) || !IsSlot(pos)) return {};
    const Vector3 start = mPositionStart[size_t(index)][size_t(pos)];
    // The rate isn't limited: from -6 to 2, a rate of 0.25 gives -4, and one above 1 goes past the
    // place.
    return start + (mPositionEnd[size_t(index)][size_t(pos)] - start) * rate;
}

Vector3 Lane::ClipArea(Vector3 position) const
{
    // Unlike std::clamp this stays defined when high is less than low.
    const auto clip = [](float value, float low, float high) { return value < low ? low : std::min(value, high); };
    const Rect& area = Area();
    return {clip(position.x, area.x, area.Right()), clip(position.y, area.y, area.Top()), position.z};
}

// ---- depth ----

float Lane::PosYToScale(float posy) const
{
    const DataBase& base = DataGlobal::Base;
    // 1 at the lower edge of the area and 0 at the upper: with y -5 and height 10, a posy of 0
    // gives 0.5, halfway between both sizes. It isn't limited, so points outside the area go
    // beyond these sizes. The height must not be 0.
    const float nearness = 1 - (posy - mAreaZOrna.y) / mAreaZOrna.height;
    return base.battle_hero_size_min + nearness * (base.battle_hero_size_max - base.battle_hero_size_min);
}

void Lane::ResetLayer()
{
    // Views that are gone have to leave before the sort, because IsBehind reads through each
    // reference.
    std::erase_if(mLstObjectHero, [](const Ref<UnitBaseObject>& view) { return !view; });
    for (const Ref<UnitBaseObject>& second : mLstSubObjectHero)
        if (second) second->SetSubSortingLayerID();

    std::sort(mLstObjectHero.begin(), mLstObjectHero.end(), IsBehind);
    if (mLstObjectHero.size() >= LayerCount) return BandLayers();
    int order = 0;
    for (const Ref<UnitBaseObject>& view : mLstObjectHero)
    {
        // Counted before the test, so a view that keeps its layer still uses up a number: if the
        // second of three is kept, the others get 1 and 3.
        order++;
        if (IsLayerKept(*view)) continue;
        view->SetSortingLayerIDOrder(order);
        view->SetPosScale(PosYToScale(HeightOf(*view)));
    }
}

// More views than layers: each unit of the grid keeps a layer of its own, and the crowd between two of them shares a band.
void Lane::BandLayers()
{
    // Whole layers for the crowd in front of each grid unit: five heroes give 13 / 6 = 2, three
    // give 3. Both sides of the clamp keep the band from becoming 0.
    const int band = 13 / (std::clamp(int(mLstObjectHero_0.size()), 1, UNITBASECNT) + 1);
    const int count = int(mLstObjectHero.size());
    int first = 0, order = 0; // the first view without a layer, and the last layer given
    const auto share = [&](int end, int layers) {
        // Rounded up, so that the crowd fits: 7 views on 2 layers make 4 per layer, four on the
        // first and three on the second.
        const int perLayer = std::max(1, (end - first + layers - 1) / layers);
        for (int i = first; i < end; i++)
        {
            mLstObjectHero[size_t(i)]->SetSortingLayerIDOrder(std::min(order + 1 + (i - first) / perLayer, LayerCount));
            // Views on a shared layer are still told apart by their place in the sorted list.
            mLstObjectHero[size_t(i)]->SetSortingOrder(i);
        }
    };
    for (int i = 0; i < count; i++)
    {
        if (SideOf(*mLstObjectHero[size_t(i)]) < 0) continue;
        share(i, band);
        // With a band of 2 the crowd gets layers 1 and 2, the unit 3, the next crowd 4 and 5, the
        // next unit 6. A sixth unit would get 18 and is held at 16.
        order = std::min(order + band + 1, LayerCount);
        mLstObjectHero[size_t(i)]->SetSortingLayerIDOrder(order);
        first = i + 1;
    }
    // Those in front of the last grid unit share what is left. The minimum of 1 keeps share from
    // dividing by 0 once order has reached 16.
    share(count, std::max(1, LayerCount - order));
}
