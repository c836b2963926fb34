// Shows that the game waits for its server: at first by an invisible cover that catches touches, after a moment by a spinner.
#pragma once

#include "engine/drawing/Image.h"
#include "scene/Instance.h"

class NetworkDongle : public GInstance<NetworkDongle>
{
public:
    static constexpr float SHOWDONGLE = 1.5f; // seconds

    Ref<SceneObject> mGoDongle;
    Ref<Image> mImg_TouchGuide;

    void SetNetworkState(bool isguide);
    bool IsCovering() const { return mImg_TouchGuide && mImg_TouchGuide->IsEnabled() && mImg_TouchGuide->catchesTouches; }

    void AwakeSelf() override;
    void OnFixedStep() override;
    FIELDS(mGoDongle, mImg_TouchGuide)

private:
    void Show(bool isguide, bool isdongle);

    float mUpdateTime = 0;
    float mTime = 0; // until the spinner; 0: none is awaited
};
