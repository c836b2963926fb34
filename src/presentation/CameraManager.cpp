/*
 * Fits the orthographic size of the main camera and the others to the shape of the screen, and
 * derives the visible world's width and bounds from it. OnFrame repeats this when the screen size
 * changes, keeping the current zoom. Shaking runs in fixed steps from a remembered rest position,
 * to which StopShake returns the camera. The remaining methods are plain calculations on screen
 * shape and field of view.
 */
#include "presentation/CameraManager.h"

#include "base/Noise.h"
#include "engine/Screen.h"
#include "foundation/GUtil.h"
#include "presentation/EaseMethods.h"

#include <algorithm>
#include <numeric>

COMPONENTS(CameraManager)

namespace
{
constexpr float PulseStress = 0.57f;

float Shape() { return Screen::Size().x / Screen::Size().y; }
// A 3:4 screen has shape 0.75; the narrow band allows for rounding.
bool IsTablet() { return Shape() > 0.748f && Shape() < 0.752f; }
// Takes degrees and gives half the view's height at distance 1.
float HalfOpening(float fieldOfView) { return std::tan(fieldOfView / 2 * Degree); }
}

void CameraManager::AwakeSelf()
{
    if (!mMainCamera) mMainCamera = Owner()->Get<Camera>();
    mLstCamera.clear();
    for (const auto& camera : Camera::All())
        if (camera && camera != mMainCamera) mLstCamera.push_back(camera);
}

// ---- size --------------------------------------------------------------------------------------------------------------

void CameraManager::SetSize(float size)
{
    if (mMainCamera) mMainCamera->orthographicSize = size;
    for (const auto& camera : mLstCamera)
        if (camera) camera->orthographicSize = size;
}

void CameraManager::SetDefault(float defaultsize)
{
    DefaultSize = defaultsize;
    // Comes first because the bounds are taken from this object's position, which a shake may have
    // moved if the main camera sits on it.
    StopShake();
    SetCameraRect();
}

void CameraManager::SetCameraRect()
{
    sizedFor_ = Screen::Size();
    // Keeps the visible width: a default of 10 stays 10 at 1080 x 1920 and becomes 11.25 at 1080 x
    // 2160.
    CurOrthographicSize = EndOrthographicSize = CheckOrthographicSize(DefaultSize);
    SetSize(CurOrthographicSize);
    mWorldScreenHeight = 2 * CurOrthographicSize;
    mWorldScreenWidth = mWorldScreenHeight * Shape();
    const float middle = Owner()->WorldPosition().x;
    mBoundSize = {middle - mWorldScreenWidth / 2, middle + mWorldScreenWidth / 2};
}

// On a desktop the player may drag the window to another shape, also before a boss.
void CameraManager::OnFrame()
{
    if (Screen::Size() == sizedFor_) return;
    // Taken before SetCameraRect replaces CurOrthographicSize. A size of 4 where 5 is normal gives
    // 0.8, so a new normal size of 6 leads to 4.8.
    const float zoom = Size() / CurOrthographicSize;
    SetCameraRect();
    SetSize(CurOrthographicSize * zoom);
    SetOrthographicSize();
}

// A tablet sees the height of the design, and is never zoomed.
float CameraManager::CheckOrthographicSize(float set) { return IsTablet() ? DefaultSize : set * (1080 / Shape()) / 1920; }

void CameraManager::RateOrthographicSize(float start, float end, float rate)
{
    SetSize(EaseMethods::EasedLerp(EaseStyle::QuadEaseIn, start, end, rate));
}

void CameraManager::ZoomIn(float orthographicSize, float time, std::function<void()> action)
{
    // Two running tweens would both set the size. The target is used as given, without the fitting
    // of CheckOrthographicSize.
    mZoomTween.Stop();
    mZoomTween = Tween::Value(Owner(), Size(), orthographicSize, [this](float size) { SetSize(size); });
    mZoomTween.Lasting(time).Eased(EaseInQuad).Then(std::move(action));
}

// ---- shake -------------------------------------------------------------------------------------------------------------

void CameraManager::SetShakeTime(float shaketime)
{
    // Puts a camera that is still shaking back first; otherwise its displaced position would be
    // remembered below as the rest position.
    StopShake();
    if (!mMainCamera) return;
    mShakeTime = shaketime;
    seed = GUtil::Rand(0.0f, 1.0f);
    mLocalPosition = mMainCamera->Owner()->Position();
}

void CameraManager::StopShake()
{
    // Only during a shake is mLocalPosition known to be current.
    if (mShakeTime > 0 && mMainCamera) mMainCamera->Owner()->SetPosition(mLocalPosition);
    mShakeTime = mUpdateShakeTime = 0;
}

void CameraManager::InduceStress(float stress) { trauma = std::clamp(trauma + stress, 0.0f, 1.0f); }

void CameraManager::OnFixedStep()
{
    if (mShakeTime <= 0) return;
    mUpdateShakeTime += Time::Delta();
    if (mUpdateShakeTime >= mShakeTime || !mMainCamera) return StopShake();

    // Trauma fades with each step, and once it reaches 0 a new pulse begins, until the shake time
    // is over.
    if (trauma == 0) InduceStress(PulseStress);
    const auto swing = [this](float row) {
        // Turns noise of 0 to 1 into a swing of -1 to 1, scaled by a power of the trauma. The rows
        // seed and seed + 1 let x and y move differently.
        return std::pow(trauma, traumaExponent) * (2 * PerlinNoise(row, float(Time::Now()) * frequency) - 1);
    };
    mMainCamera->Owner()->SetPosition(
        {maximumTranslationShake.x * swing(seed), maximumTranslationShake.y * swing(seed + 1), mLocalPosition.z});
    InduceStress(-recoverySpeed * Time::Delta());
}

// ---- the screen --------------------------------------------------------------------------------------------------------

float CameraManager::Rate() const
{
    constexpr float design = 0.5625f, phone = 207.0f / 448;
    // 0 at 9:16 or wider and 1 at 207:448; a shape of 0.5 gives about 0.62, and still narrower
    // screens go above 1.
    return Shape() > design ? 0 : (design - Shape()) / (design - phone);
}

Vector2 CameraManager::RateScreen(Vector2 pos) const
{
    return {pos.x * Screen::Size().x / Screen::DesignSize.x, pos.y * Screen::Size().y / Screen::DesignSize.y};
}

ScreenRate CameraManager::CalcScreenRate() const
{
    // 1080 x 1920 has the common divisor 120 and gives 9 and 16. The lower limit of 1 avoids
    // dividing by zero when both sides are 0.
    const int width = int(Screen::Size().x), height = int(Screen::Size().y), common = std::max(1, std::gcd(width, height));
    return {width / common, height / common};
}

float CameraManager::getHorizontalAngle(const Camera& camera, float fieldOfView)
{
    // The height at distance 1 times the aspect is the width there, which is turned back into an
    // angle: 90 degrees at aspect 2 gives about 127.
    return GetFieldOfView(1, GetFrustumHeight(fieldOfView, 1) * camera.Aspect());
}

float CameraManager::GetFrustumHeight(float fieldOfView, float distance) { return 2 * distance * HalfOpening(fieldOfView); }
// The inverse of GetFrustumHeight; a field of view of 0 would divide by zero.
float CameraManager::GetDistance(float fieldOfView, float frustumHeight) { return frustumHeight / 2 / HalfOpening(fieldOfView); }

float CameraManager::GetFieldOfView(float distance, float frustumHeight)
{
    return 2 * std::atan(frustumHeight / 2 / distance) / Degree;
}
