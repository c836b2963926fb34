/*
 * Viewers enter themselves with the manager of their kind when they are created, and its calls
 * come back to PlayNext or PlayRandom. Both choose a skin and an animation and leave the rest to
 * Play. Without a usable skeleton, Figure gives null and the viewer does nothing.
 */
#include "presentation/SkeletonViewers.h"

#include "base/Random.h"
#include "engine/animation/Skeleton.h"

COMPONENTS(PlaySkeleton, PlayUISkeleton, PlaySkeletonManager, PlayUISkeletonManager)

void PlaySkeleton::OnCreated() { PlaySkeletonManager::Instance().Add(this); }
void PlayUISkeleton::OnCreated() { PlayUISkeletonManager::Instance().Add(this); }

Skeleton* SkeletonViewer::Figure() const
{
    Skeleton* figure = Owner()->Get<Skeleton>();
    const SkeletonData* data = figure ? figure->Data() : nullptr;
    return data && !data->skins.empty() && !data->animations.empty() ? figure : nullptr;
}

void SkeletonViewer::PlayRandom()
{
    const auto any = [](const auto& list) { return size_t(Random::Shared().Below(int32_t(list.size()))); };
    if (Skeleton* figure = Figure()) Play(any(figure->Data()->skins), any(figure->Data()->animations));
}

void SkeletonViewer::PlayNext()
{
    // The two counters run on separately and wrap by their own list: 2 skins and 3 animations give
    // all six pairs, 2 and 4 only four.
    if (Skeleton* figure = Figure())
        Play(mIndexSkin++ % figure->Data()->skins.size(), mIndexAni++ % figure->Data()->animations.size());
}

void SkeletonViewer::Play(size_t skin, size_t animation)
{
    // Figure isn't checked here, so call this only after it gave a skeleton, with indices within
    // its lists.
    Skeleton& figure = *Figure();
    figure.Stop();
    figure.SetSkin(figure.Data()->skins[skin].name);
    figure.Rest();
    figure.Play(figure.Data()->animations[animation].name, true);
}

void SkeletonViewer::OnLateFrame()
{
    Skeleton* figure = Figure();
    if (!figure) return;
    for (const CBone* marker : {&mBone_Find1, &mBone_Find2})
        if (const auto place = figure->BonePlace(marker->mBoneName); place && marker->mBone)
            marker->mBone->SetWorldPosition(Owner()->World().Point(*place));
}
