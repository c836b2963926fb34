// Who has come furthest in the land in which the player fights, and his own place. All rankings are in the profile.
#pragma once

#include "ui/PopupBehaviour.h"

class RankingListItem;
class Skeleton;
class Text;
class TextTable;
struct StageRankingData;

class PopupRanking : public PopupBehaviour
{
public:
    void Reset() override { Create_Obj(); }
    void OnClickProfile();
    CALLS_OF(PopupBehaviour, OnClickProfile)
};

class PopupRankingPannel : public Component
{
public:
    void InitRankingPanel() {}
};

class PodiumStep : public Component
{
public:
    Ref<SceneObject> taken_, free_;
    Ref<Skeleton> figure_; // that of the picture which the player has chosen for himself
    Ref<Text> name_;
    Ref<TextTable> stage_;

    void Show(const StageRankingData* player); // null: nobody stands there yet

    FIELDS(taken_, free_, figure_, name_, stage_)
};

class RankingPodium : public Component
{
public:
    std::vector<Ref<PodiumStep>> steps_; // of the first ranks
    std::vector<Ref<SceneObject>> lands_;
    Ref<RankingListItem> myRank_;

    void OnEnabled() override; // shows what is known, and asks for news

    FIELDS(steps_, lands_, myRank_)

private:
    void Show(int tribe);
};
