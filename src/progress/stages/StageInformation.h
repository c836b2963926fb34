// The strip at the top of the main screen: the stage and its waves, health and time of a stage with a time limit, and the banners
// for a boss who comes and for a boss who has fallen. It also draws the chips of the three boosts.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"

class StageWaveMarker : public Component
{
public:
    void SetMarkerVisible(bool active); // lit: the wave is reached

    std::vector<Ref<SceneObject>> markerOn_;
    Ref<Animator> markerAni_;
    FIELDS(markerOn_, markerAni_)

private:
    bool isLit_ = false;
};

class StageInformation : public Component
{
public:
    void SetBossStageEnd(int64_t gold, float time);
    void BossEndDisable();
    void WarningDisable();
    void OnClickAutoPopup(int autoNum);

    Ref<Text> stageNumberTxt_;
    std::vector<Ref<StageWaveMarker>> waveMarkerLst_;
    Ref<SceneObject> stageGage_; // of a stage with a time limit
    Ref<Image> redStageGage_, whiteStageGage_;
    Ref<Animator> bossWarning_, bossWarningout_;
    Ref<Text> bossTimeText_, bossGoldText_;

    // By boost: automatic merging, card charge, battle speed.
    std::vector<Ref<Button>> autoFunction_;
    std::vector<Ref<Image>> autoFunctionTime_;
    std::vector<Ref<Text>> autoFunctionTimeText_;
    std::vector<Ref<SceneObject>> effectObject_, effectIcon_; // while it runs, and while it doesn't

    void OnFirstFrame() override;
    void OnFixedStep() override;
    FIELDS(stageNumberTxt_, waveMarkerLst_, stageGage_, redStageGage_, whiteStageGage_, bossWarning_, bossWarningout_,
        bossTimeText_, bossGoldText_, autoFunction_, autoFunctionTime_, autoFunctionTimeText_, effectObject_, effectIcon_)

private:
    void ShowLimit();
    void ShowWaves();
    void BeginStage();
    void ShowBoosts();
    void CheckAutoFunctionTime(size_t boost, bool isVisible, bool isPlay, float fValue, const std::string& timeString);
};
