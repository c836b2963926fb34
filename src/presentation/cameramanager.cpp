/*
 * Hands the size back unchanged once NotBuilt has returned.
 */
#include "presentation/cameramanager.h"

float CameraManager::CheckOrthographicSize(float set)
{
    NotBuilt("CameraManager::CheckOrthographicSize");
    return set;
}
