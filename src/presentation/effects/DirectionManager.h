// Icons of rewards that fly to where they are counted.
#pragma once

#include "foundation/scene/Instance.h"

#include <string>

class Image;

class DirectionManager : public GInstance<DirectionManager>
{
public:
    void ClearMove() { NotBuilt("DirectionManager::ClearMove"); }                         // none flies on
    void ClearMoveIcon() { NotBuilt("DirectionManager::ClearMoveIcon"); }                 // none waits
    void ClearMoveIcon(Vector2, Vector2) { NotBuilt("DirectionManager::ClearMoveIcon"); } // the next ones come from this area
    void AddMoveIcon(int, const std::string&, const Ref<Image>&) { NotBuilt("DirectionManager::AddMoveIcon"); } // waits
    void SetMoveIcon() { NotBuilt("DirectionManager::SetMoveIcon"); } // all that wait fly
};
