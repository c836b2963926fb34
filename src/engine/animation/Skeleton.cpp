/*
 * Plays one animation at a time on shared skeleton data and draws the figure as textured quads. In
 * each frame OnAnimate moves the time on through Advance, sets the pose through Apply and only
 * then tells the handlers what happened on the way; Draw turns the pose into vertices. The slot
 * index ties sprites_, the skin's pictures and the pose's alphas together, so a change of skin or
 * data rebuilds sprites_.
 */
#include "engine/animation/Skeleton.h"

#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/TextLines.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/sprites/Picture.h"

#include <algorithm>

COMPONENTS(Skeleton)

const SkeletonData* Skeleton::Data() { return Ready() ? data_.get() : nullptr; }

// Operations may come before the object was ever active, and the data may have been changed since.
bool Skeleton::Ready() { return KeepLoaded(*this, data, loaded_, data_); }

// Takes the current path as loaded, so that Restart keeps the given data. skin_ goes to -1 because
// SetSkin returns early on an equal index, and an index from the old data could equal one in the
// new.
void Skeleton::SetData(std::shared_ptr<const SkeletonData> made)
{
    loaded_ = data;
    data_ = std::move(made);
    skin_ = -1;
    sprites_.clear();
    Restart();
}

void Skeleton::OnCreated() { Ready(); }

void Skeleton::Restart()
{
    Stop();
    if (loaded_ != data) Ready(); // which calls Restart again, with the new data
    else if (data_)
    {
        // Skin and rest pose come first, so the figure has pictures and bones even when it has no
        // animation to play.
        SetSkin("default");
        Rest();
        if (!animation.empty() && Play(animation, isLooping)) Apply();
    }
}

bool Skeleton::SetSkin(std::string_view name)
{
    const int found = Ready() ? data_->FindSkin(name) : -1;
    if (found < 0) return false;
    if (found == skin_) return true;
    skin_ = found;
    sprites_.clear();
    for (const SkeletonData::Picture& picture : data_->skins[size_t(found)].pictures)
    {
        Sprite& sprite = sprites_.emplace_back();
        if (!picture.sprite.empty() && !ReadValue(picture.sprite, sprite))
            LogWarning("{0} has no picture {1}", data, picture.sprite);
    }
    return true;
}

void Skeleton::RestSlots()
{
    if (Ready()) pose_.RestSlots(*data_);
}

void Skeleton::Rest()
{
    if (Ready()) pose_.Rest(*data_);
}

// ---- animations --------------------------------------------------------------------------------------------------------

bool Skeleton::Play(std::string_view name, bool isRepeating)
{
    const SkeletonData::Animation* found = Ready() ? data_->FindAnimation(name) : nullptr;
    if (!found) return false;
    Stop();
    now_ = {found, isRepeating};
    return true;
}

// With nothing set it starts at once. A one-time animation that has ended still stands in now_, so
// the new one is queued and Advance takes it up in the next frame.
bool Skeleton::PlayNext(std::string_view name, bool isRepeating)
{
    if (Ready() && !now_.animation) return Play(name, isRepeating);
    const SkeletonData::Animation* found = data_ ? data_->FindAnimation(name) : nullptr;
    if (found) next_.push_back({found, isRepeating});
    return found;
}

void Skeleton::Stop()
{
    now_ = {};
    next_.clear();
    plays_++;
}

void Skeleton::Apply()
{
    if (now_.animation) pose_.Apply(*data_, *now_.animation, now_.time);
}

void Skeleton::OnAnimate()
{
    if (!Ready() || !now_.animation) return;
    std::vector<Notice> notices;
    // A negative timeScale counts as 0, so time never runs backward. Notices are told only after
    // Apply, so a handler that asks for BonePlace gets this frame's place.
    Advance(Time::Delta() * std::max(timeScale, 0.0f), notices);
    Apply();

    const auto kept = data_; // the names stay readable whatever a handler does
    const Ref<Skeleton> self = this;
    const uint32_t plays = plays_;
    for (const Notice& notice : notices)
    {
        const auto handler = notice.isStart ? onStarted : onEvent;
        if (handler) Engine::Guard(Owner(), [&] { handler(*notice.name); });
        if (!self || plays_ != plays || !IsActiveAndEnabled()) return;
    }
}

// Spends the seconds round by round. At .7 of an animation of .8, a frame of .3 ends it and leaves
// .2 for the queued one, or for the next turn of a repeating one; otherwise it stays at .8.
void Skeleton::Advance(float seconds, std::vector<Notice>& notices)
{
    constexpr int MostRounds = 4; // of a short animation after a long frame
    for (int round = 0; round < MostRounds; round++)
    {
        const SkeletonData::Animation& playing = *now_.animation;
        if (now_.isNew) notices.push_back({true, &playing.name});
        now_.isNew = false;

        const float from = now_.time, to = from + seconds;
        const bool isOver = to >= playing.duration;
        // An event exactly at the end of the frame waits for the next frame, which begins with it,
        // so it is not told twice. Only an animation that ends now includes its last moment, and
        // one that already stood there tells nothing again.
        if (from < playing.duration)
            for (const SkeletonData::Event& event : playing.events)
                if (event.time >= from && (event.time < to || isOver)) notices.push_back({false, &event.name});
        now_.time = std::min(to, playing.duration);
        if (!isOver) return;

        seconds = to - playing.duration;
        if (!next_.empty())
        {
            now_ = next_.front();
            next_.erase(next_.begin());
        }
        else if (now_.isRepeating) now_.time = 0;
        else return;
    }
    // Reached when the rounds are used up: the time left is cut to one length at most, and events
    // within it are passed over. A repeating animation of length 0 uses up no time and would never
    // leave the loop without the limit.
    now_.time = std::min(seconds, now_.animation->duration);
}

// ---- places and pictures -----------------------------------------------------------------------------------------------

Matrix Skeleton::FromPixels() const
{
    if (!Owner()->IsRect()) return {1 / PixelsPerUnit, 0, 0, 1 / PixelsPerUnit, 0, 0};
    const Rect rect = Owner()->LocalRect();
    return {1, 0, 0, 1, rect.Center().x, rect.y};
}

std::optional<Vector2> Skeleton::BonePlace(std::string_view name)
{
    const int bone = Ready() ? data_->FindBone(name) : -1;
    if (bone < 0) return {};
    return FromPixels().Point({pose_.bones[size_t(bone)].x, pose_.bones[size_t(bone)].y});
}

Vector2 Skeleton::PreferredSize()
{
    if (!Ready()) return {};
    SkeletonPose rest;
    rest.Rest(*data_);
    std::vector<SkeletonPose::Corner> corners;
    for (size_t i = 0; i < sprites_.size(); i++)
        if (sprites_[i] && rest.alphas[i] > 0)
            rest.Shape(*data_, i, data_->skins[size_t(skin_)].pictures[i].form, sprites_[i].Size(), corners);
    if (corners.empty()) return {};
    const auto [left, right] = std::ranges::minmax(corners, {}, [](const auto& corner) { return corner.place.x; });
    const auto [low, high] = std::ranges::minmax(corners, {}, [](const auto& corner) { return corner.place.y; });
    // One factor serves both sides, since FromPixels scales them alike. Corners from -50 to 70
    // make a width of 120 pixels.
    return Vector2{right.place.x - left.place.x, high.place.y - low.place.y} * FromPixels().a;
}

void Skeleton::Draw(Painter& painter, const Matrix& place, float alpha)
{
    if (!Ready() || color.a * alpha <= 0) return;
    const Matrix pixels = place * FromPixels() * Matrix{.c = lean};
    const Matrix sized = data_->bones.empty() ? pixels : pixels * data_->bones[0].place; // a large figure has a large root
    const float scale = std::sqrt(std::abs(sized.a * sized.d - sized.b * sized.c));

    static std::vector<Region> regions; // both kept, so that a frame takes no memory
    static std::vector<SkeletonPose::Corner> corners;

    // Pictures may still be on their way, and a figure shows whole or not yet. It waits for the parts that it has at rest,
    // also for those hidden just now, and for no others: so it never vanishes again when an animation brings out a part.
    regions.resize(sprites_.size());
    bool isWhole = true;
    for (size_t i = 0; i < sprites_.size(); i++)
    {
        const bool isThereAtRest = data_->slots[i].alpha > 0;
        if (!sprites_[i] || (!isThereAtRest && pose_.alphas[i] <= 0)) continue;
        const BoneForm& form = data_->skins[size_t(skin_)].pictures[i].form;
        regions[i] = sprites_[i]->OnSheet(scale * std::max(std::abs(form.wide), std::abs(form.tall)));
        if (!regions[i].sheet && isThereAtRest && dynamic_cast<Picture*>(sprites_[i].operator->())) isWhole = false;
    }
    if (!isWhole) return;

    for (size_t i = 0; i < sprites_.size(); i++)
    {
        const Region& region = regions[i];
        // regions may hold values of an earlier figure where the loop above skipped a slot. These
        // tests skip at least the same slots before the sheet is looked at, so no old region is
        // drawn.
        if (!sprites_[i] || pose_.alphas[i] <= 0 || !region.sheet) continue;
        const SkeletonData::Picture& picture = data_->skins[size_t(skin_)].pictures[i];

        corners.clear();
        pose_.Shape(*data_, i, picture.form, sprites_[i].Size(), corners);
        const Color& tint = picture.tint;
        const Tint shown({tint.r * color.r, tint.g * color.g, tint.b * color.b, tint.a * color.a}, alpha * pose_.alphas[i]);
        // Shape adds four corners for each strip, so the quads hold exactly the vertices written
        // below: 4 for a slot on one bone, 40 for one on several.
        Vertex* vertex = painter.Quads(region.sheet, corners.size() / 4);
        for (const SkeletonPose::Corner& corner : corners)
        {
            const Vector2 point = pixels.Point(corner.place);
            *vertex++ = {point.x, point.y, shown, region.left + (region.right - region.left) * corner.u,
                region.top + (region.bottom - region.top) * corner.v};
        }
    }
}
