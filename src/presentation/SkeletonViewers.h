// For checking skeletons: a viewer sits beside a Skeleton, plays its skins and animations in turn or at random, and keeps two
// markers on bones. One manager drives all viewers in the world, another all those on the screen.
#pragma once

#include "scene/Instance.h"

#include <string>
#include <vector>

class Skeleton;

struct CBone
{
    Ref<SceneObject> mBone; // the marker
    std::string mBoneName;
    FIELDS(mBone, mBoneName)
};

class SkeletonViewer : public Component
{
public:
    CBone mBone_Find1, mBone_Find2;

    void PlayRandom();
    void PlayNext(); // the next skin with the next animation

    void OnFirstFrame() override { PlayRandom(); }
    void OnLateFrame() override;
    FIELDS(mBone_Find1, mBone_Find2)

private:
    Skeleton* Figure() const; // null when it has no skins or animations
    void Play(size_t skin, size_t animation);

    size_t mIndexSkin = 0, mIndexAni = 0;
};

class PlaySkeleton : public SkeletonViewer
{
public:
    void OnCreated() override;
};

class PlayUISkeleton : public SkeletonViewer
{
public:
    void OnCreated() override;
};

template<class Manager> class SkeletonViewers : public GSingleton<Manager>
{
public:
    void Add(SkeletonViewer* viewer)
    {
        std::erase_if(mLstPlaySkeleton, [](const Ref<SkeletonViewer>& known) { return !known; });
        mLstPlaySkeleton.emplace_back(viewer);
    }
    void PlayNext() { Tell(&SkeletonViewer::PlayNext); }
    void PlayRandom() { Tell(&SkeletonViewer::PlayRandom); }

private:
    void Tell(void (SkeletonViewer::*play)())
    {
        for (const Ref<SkeletonViewer>& viewer : mLstPlaySkeleton)
            if (viewer) ((*viewer).*play)();
    }

    std::vector<Ref<SkeletonViewer>> mLstPlaySkeleton;
};

class PlaySkeletonManager : public SkeletonViewers<PlaySkeletonManager>
{
};

class PlayUISkeletonManager : public SkeletonViewers<PlayUISkeletonManager>
{
};
