#include "presentation/CameraManager.h"

#include "engine/Screen.h"
#include "engine/drawing/Camera.h"

COMPONENTS(CameraManager)

namespace
{
float Shape() { return Screen::Size().x / Screen::Size().y; }
bool IsTablet() { return Shape() > 0.748f && Shape() < 0.752f; }
}

void CameraManager::AwakeSelf()
{
    if (!mMainCamera) mMainCamera = Owner()->Get<Camera>();
    mLstCamera.clear();
    for (const auto& camera : Camera::All())
        if (camera && camera != mMainCamera) mLstCamera.push_back(camera);
}

void CameraManager::SetSize(float size)
{
    if (mMainCamera) mMainCamera->orthographicSize = size;
    for (const auto& camera : mLstCamera)
        if (camera) camera->orthographicSize = size;
}

void CameraManager::SetDefault(float defaultsize)
{
    DefaultSize = defaultsize;
    SetCameraRect();
}

void CameraManager::SetCameraRect()
{
    CurOrthographicSize = CheckOrthographicSize(DefaultSize);
    SetSize(CurOrthographicSize);
}

// A tablet sees the height of the design, and is never zoomed.
float CameraManager::CheckOrthographicSize(float set) { return IsTablet() ? DefaultSize : set * (1080 / Shape()) / 1920; }

void CameraManager::ResetOrthographicSize() { SetSize(CurOrthographicSize); }

float CameraManager::Rate() const
{
    constexpr float design = 0.5625f, phone = 207.0f / 448;
    return Shape() > design ? 0 : (design - Shape()) / (design - phone);
}
