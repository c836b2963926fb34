/*
 * Turns touches on a picture into click events, but only where the picture has a visible pixel.
 * OnFirstUse sends click, press and release to Pass, which tests the place with IsOpaqueAt, keeps
 * the event in meClick and tells the listeners. A press can also start LongPress, which tells
 * POINTERTIMER after mDuration.
 */
#include "ui/widgets/ImageClick.h"

#include "scene/UIUtil.h"

#include <algorithm>
#include <cmath>

COMPONENTS(ImageClick)

void ImageClick::OnFirstUse()
{
    mImg = Owner()->GetOrAdd<Image>();
    TouchEvents* events = Owner()->GetOrAdd<TouchEvents>();
    events->AddListener(TouchEvents::Click, [this](const TouchInfo& touch) { Pass(POINTCLICK, touch); });
    events->AddListener(TouchEvents::Press, [this](const TouchInfo& touch) { Pass(POINTERDOWN, touch); });
    events->AddListener(TouchEvents::Release, [this](const TouchInfo& touch) { Pass(POINTERUP, touch); });
}

bool ImageClick::IsOpaqueAt(Vector2 pixel) const
{
    const Rect area = Owner()->LocalRect();
    // An area too small to read counts as opaque, as does a sprite that gives no pixels; without a
    // sprite nothing can be hit.
    if (area.width < 1 || area.height < 1) return true;
    if (!mImg || !mImg->sprite) return false;
    const Pixels picture = mImg->sprite->Read(int(area.width), int(area.height));
    if (picture.IsEmpty()) return true;

    const Vector2 point = Owner()->World().Inverse().Point(pixel);
    // The limit is needed at the far edge: with 100 pixels, a share of 1 gives 100, which becomes
    // 99.
    const auto texel = [](float share, int count) { return std::clamp(int(std::nearbyint(share * float(count))), 0, count - 1); };
    const int x = texel((point.x - area.x) / area.width, picture.width),
              y = texel((point.y - area.y) / area.height, picture.height);
    // The rows of the picture run from the top down, but y grows upwards, so y 0 reads the last
    // row. The highest byte is the alpha, and even the faintest counts.
    return picture.At(x, picture.height - 1 - y) >> 24 != 0;
}

void ImageClick::Pass(eCLICK click, const TouchInfo& touch)
{
    if (!IsOpaqueAt(touch.position)) return;
    meClick = click;
    if (click == POINTERDOWN && mDuration > 0) Start(LongPress());
    if (click == POINTERUP) StopRoutines();
    monClick.Tell(*this, click);
}

Routine ImageClick::LongPress()
{
    co_await Seconds(mDuration);
    monClick.Tell(*this, POINTERTIMER);
}

void ImageClick::SetAddListner(const Ref<ImageClick>& co, std::function<void(eCLICK)> listener)
{
    if (co) co->monClick.Add(std::move(listener));
    else GUtil::Warning_NoObj("SetAddListner(null)");
}

void ImageClick::SetRemoveAllListener(const Ref<ImageClick>& co)
{
    if (co) co->monClick.Clear();
    else GUtil::Warning_NoObj("SetRemoveListener(null)");
}

void ImageClick::SetEnable(const Ref<ImageClick>& co, bool bInteractable)
{
    if (!co) return GUtil::Warning_NoObj("SetEnable(null)");
    // mImg is set only in OnFirstUse, so the component has to be prepared before it is used.
    co->Create_Obj();
    co->mImg->catchesTouches = bInteractable;
}

void ImageClick::SetImageSprite(const Ref<ImageClick>& co, const Sprite& sprite)
{
    if (!co) return;
    co->Create_Obj();
    UIUtil::SetUI_ImageSprite(co->mImg, sprite);
}
