/*
 * Looks for a template in the shipped resources first; when it is not there, an asset load type of
 * 0 ends the search with null.
 */
#include "startup/resourcesloader.h"

#include "foundation/scene/gutil.h"
#include "startup/gameenv.h"

SceneObject* ResourcesLoader::FindTemplate(std::string_view path)
{
    SceneObject* shipped = GUtil::NewResourcesLoad(path);
    return shipped || GameEnv::AssetLoadType() == 0 ? shipped : LoadObject(path);
}

SceneObject* ResourcesLoader::LoadObject(std::string_view)
{
    NotBuilt("ResourcesLoader::LoadObject");
    return nullptr;
}
