// The cameras of the battle. Every screen sees the same width of the world, so a tall one sees more above and below.
#pragma once

#include "engine/drawing/Camera.h"
#include "foundation/ConstClass.h"
#include "foundation/scene/Instance.h"

#include <vector>

class CameraManager : public GInstance<CameraManager>
{
public:
    float DefaultSize = ConstClass::CAMERADEFAULT; // half the height that is seen on a screen of 1080 x 1920
    Ref<Camera> mMainCamera;

    void SetDefault(float defaultsize);
    void SetCameraRect();                   // for this screen
    float CheckOrthographicSize(float set); // what this size becomes on the screen that is there
    void ResetOrthographicSize();
    float Rate() const; // 0: not taller than designed; 1: as tall as most phones

    void AwakeSelf() override;
    void OnFirstFrame() override { SetCameraRect(); }
    FIELDS(DefaultSize, mMainCamera)

private:
    void SetSize(float size);

    std::vector<Ref<Camera>> mLstCamera; // the others, which see as much
    float CurOrthographicSize = ConstClass::CAMERADEFAULT;
};
