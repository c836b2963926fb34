// The rewards that a closing popup has listed fly from their cells to the main screen.
#include "presentation/effects/DirectionManager.h"

#include "engine/Screen.h"
#include "engine/animation/Tween.h"
#include "features/rewards/PopupRewardItem.h"
#include "foundation/ConstClass.h"
#include "state/DataUserMgr.h"

namespace
{
using eIconType = DirectionManager::eIconType;

eIconType IconTypeOf(int id)
{
    using namespace ConstClass;
    switch (id)
    {
    case ITEM_GOLD: return eIconType::gold;
    case ITEM_DIA: return eIconType::dia;
    case ITEM_STONE: return eIconType::stone;
    case ITEM_RETURNPOINT: return eIconType::returnpoint;
    case ITEM_VIPPOINT: return eIconType::vippoint;
    case ITEM_BATTLEPOINT: return eIconType::battlepoint;
    case ITEM_HUSTONE: return eIconType::hustone;
    case ITEM_FISTONE: return eIconType::fistone;
    case ITEM_ANSTONE: return eIconType::anstone;
    case ITEM_NASTONE: return eIconType::nastone;
    // Other ids are told by their millions digit: 12,345,678 / 1,000,000 is 12, whose last digit 2
    // makes it a specialhero. The rest become none, which AddMoveIcon drops.
    default: return id / 1'000'000 % 10 == 2 ? eIconType::specialhero : eIconType::none;
    }
}

SceneObject* ForType(const std::vector<Ref<SceneObject>>& all, eIconType type)
{
    // The lists have no place for type 0, so type 1 is at place 0. For type 0 the subtraction
    // wraps to a huge number, fails the size check and gives null.
    const size_t place = size_t(type) - 1;
    return type < eIconType::max && place < all.size() ? all[place].Get() : nullptr;
}
}

void DirectionManager::ClearMoveIcon(const RectTransformBehaviour& screen)
{
    // Entries whose screen no longer exists go too, whichever screen is being cleared.
    std::erase_if(mLstMoveIcon, [&](const Icon& icon) { return !icon.screen || icon.screen == screen.Owner(); });
}

void DirectionManager::AddMoveIcon(const RectTransformBehaviour& screen, int id, const std::string& cnt, const Ref<Image>& image)
{
    const eIconType type = IconTypeOf(id);
    if (type != eIconType::none) mLstMoveIcon.push_back({screen.Owner(), type, id, cnt, image});
}

SceneObject* DirectionManager::FindMoveIcon(eIconType eicontype) const { return ForType(mIconEnd, eicontype); }
SceneObject* DirectionManager::FindShowMoveIcon(eIconType eicontype) const { return ForType(mShowIconEnd, eicontype); }

void DirectionManager::SetMoveIcon(const RectTransformBehaviour& screen)
{
    mVecCenter = screen.Owner()->WorldPosition();
    mVecSize = screen.ChildIncludeArea();
    // Flying doesn't take icons off the list, so a second call flies them again unless
    // ClearMoveIcon comes between. The centre and size must be set before, as Fly reads them.
    for (const Icon& icon : mLstMoveIcon)
        if (icon.screen == screen.Owner()) Fly(icon);
}

void DirectionManager::Fly(const Icon& icon)
{
    constexpr float startScale = 0.5f;
    const Ref target = FindMoveIcon(icon.type), highlight = FindShowMoveIcon(icon.type);
    // The pool is asked last, so no cell is taken out when the picture, the target or the
    // highlight is missing.
    PopupRewardItem* cell = icon.image && target && highlight ? mOP_Icon.PopPool() : nullptr;
    if (!cell) return;

    const bool isHero = icon.type == eIconType::specialhero;
    const auto card = isHero ? DataUserMgr::Instance().GetCardInformation(icon.id) : nullptr;
    // A hero whose card information isn't found is still shown, as a plain reward.
    if (card) cell->SetRewardItemDataHero(*card, icon.image->sprite, icon.count, false);
    else cell->SetRewardItemData(icon.image->sprite, icon.count, !isHero);

    // A cell that was scrolled out of sight starts at the popup's edge.
    Vector2 start = icon.image->Owner()->WorldPosition();
    // How far the cell's middle may be from the popup's: widths of 800 and 200 at a canvas scale
    // of 0.5 leave 150 to each side.
    const float room = (mVecSize.x - cell->Size().x) / 2 * Screen::CanvasScale();
    // A cell wider than the popup makes `room` negative and the bounds cross, which std::clamp
    // doesn't allow; min and max still give a defined result.
    start.x = std::max(std::min(start.x, mVecCenter.x + room), mVecCenter.x - room);
    const Ref row = cell->Owner();
    row->SetWorldPosition(start);
    // Set for every flight, since the tween below may have left a cell that flew before at a
    // smaller scale.
    row->SetScale({startScale, startScale, 1});
    row->SetRotation(0);

    const Vector2 end = target->WorldPosition();
    highlight->SetActive(true);
    highlight->SetWorldPosition(end);
    const float seconds = FlightTime(start, end);
    // The tighter side decides: a target of 60 x 80 and a cell of 120 x 100 give 0.5, so the scale
    // goes from 0.5 to 0.25. A cell that fits already keeps its scale.
    const float fit = std::min(target->Size().x / row->Size().x, target->Size().y / row->Size().y);
    if (fit < 1) Tween::Scale(row.Get(), {startScale * fit, startScale * fit, 1}).Lasting(seconds).Eased(EaseInQuart);
    // Has the same time and easing as the shrinking, so both end together. The references are
    // captured by value because this runs long after Fly has returned.
    Tween::MoveWorld(row.Get(), end).Lasting(seconds).Eased(EaseInQuart).Then([row, highlight] {
        row->SetActive(false);
        GUtil::TrySetActive(highlight, false);
    });
}
