// Who the raid's boss is, and how the raid works. The template says all of it.
#pragma once

#include "engine/animation/Skeleton.h"
#include "engine/drawing/Image.h"
#include "scene/TextTable.h"
#include "ui/PopupBehaviour.h"

class PopupWorldBossInfo : public PopupBehaviour
{
};

// The boss of the player's grade, as the raid's screens show him.
class RaidBossFigure : public Component
{
public:
    void Show();
    void OnCreated() override { Show(); }

    Ref<Skeleton> figure_;
    Ref<TextTable> name_, story_; // where they are wanted
    Ref<Image> tribe_;
    FIELDS(figure_, name_, story_, tribe_)
};
