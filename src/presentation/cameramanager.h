// The cameras of the battle: their size on this screen.
#pragma once

#include "foundation/constclass.h"
#include "foundation/scene/instance.h"

class CameraManager : public GInstance<CameraManager>
{
public:
    float DefaultSize = ConstClass::CAMERADEFAULT; // on a screen of 1080 x 1920
    void ResetOrthographicSize() { NotBuilt("CameraManager::ResetOrthographicSize"); }
    float CheckOrthographicSize(float set);        // what this size becomes on the screen that is there
};
