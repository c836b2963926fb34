// The cameras of the battle: their size, the zoom before a boss and the shake when the boss lands. Every screen sees the same
// width of the world, so a tall one sees more above and below. A size is half the height that is seen.
#pragma once

#include "engine/animation/Tween.h"
#include "engine/drawing/Camera.h"
#include "foundation/ConstClass.h"
#include "scene/Instance.h"

#include <functional>
#include <vector>

struct ScreenRate // 9 : 16
{
    int widthRate = 0, heightRate = 0;
};

class CameraManager : public GInstance<CameraManager>
{
public:
    float DefaultSize = ConstClass::CAMERADEFAULT;         // on a screen of 1080 x 1920
    float CurOrthographicSize = ConstClass::CAMERADEFAULT; // the same on this screen
    float EndOrthographicSize = ConstClass::CAMERADEFAULT; // at which the last zoom ended
    Ref<Camera> mMainCamera;

    Vector3 maximumTranslationShake{1, 1, 1};
    float frequency = 25;
    float trauma = 0.57f; // how hard it shakes, 0 to 1
    float traumaExponent = 1;
    float recoverySpeed = 1.5f; // trauma that goes in a second

    // ---- size ----

    void SetDefault(float defaultsize);                            // ends a shake too
    void SetCameraRect();                                          // for this screen
    float CheckOrthographicSize(float set);                        // what this size becomes on the screen that is there
    void RateOrthographicSize(float start, float end, float rate); // one step of a zoom, `rate` from 0 to 1
    void ZoomIn(float orthographicSize, float time, std::function<void()> action = {});
    void SetOrthographicSize() { EndOrthographicSize = Size(); }
    bool IsBaseOrthographicSize() const { return Size() == CurOrthographicSize; }
    void ResetOrthographicSize() { SetSize(CurOrthographicSize); }

    // ---- shake: it comes in pulses until its time is up ----

    void SetShakeTime(float shaketime);
    void InduceStress(float stress);

    // ---- the screen, and what it sees of the world without a zoom ----

    float Rate() const;                    // 0: not taller than designed; 1: as tall as most phones
    Vector2 RateScreen(Vector2 pos) const; // from units of the design to pixels
    ScreenRate CalcScreenRate() const;
    Vector2 BoundSize() const { return mBoundSize; } // the left and the right edge
    float WorldScreenWidth() const { return mWorldScreenWidth; }
    float WorldScreenHeight() const { return mWorldScreenHeight; }

    // ---- for a view in perspective; angles are degrees ----

    static float getHorizontalAngle(const Camera& camera, float fieldOfView = 60);
    static float GetFrustumHeight(float fieldOfView, float distance);
    static float GetDistance(float fieldOfView, float frustumHeight);
    static float GetFieldOfView(float distance, float frustumHeight);
    static float GetAspectFrustumWidth(float aspect, float frustumHeight) { return aspect * frustumHeight; }
    static float GetAspectFrustumHeight(float aspect, float frustumHeight) { return frustumHeight / aspect; }

    void AwakeSelf() override;
    void OnFirstFrame() override { SetCameraRect(); }
    void OnFixedStep() override;
    void OnFrame() override;
    FIELDS(DefaultSize, mMainCamera, maximumTranslationShake, frequency, trauma, traumaExponent, recoverySpeed)

private:
    float Size() const { return mMainCamera ? mMainCamera->orthographicSize : CurOrthographicSize; }
    void SetSize(float size);
    void StopShake();

    std::vector<Ref<Camera>> mLstCamera; // the others, which see as much
    Vector2 sizedFor_;                   // the screen
    Vector2 mBoundSize;
    float mWorldScreenWidth = 0, mWorldScreenHeight = 0;
    Tween mZoomTween;

    float mShakeTime = 0, mUpdateShakeTime = 0;
    float seed = 0;
    Vector3 mLocalPosition; // before the shake
};
