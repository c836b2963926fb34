// Screen templates: XML files below content/Prefabs that say how a screen looks, which components it has and which of
// their fields mean which node. A broken one gives one log line with file and place, and what can be built is built.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class SceneObject;

namespace Templates
{
// A new object tree from the template at a resource path ("Prefabs/2_UI/PopupReturn", without regard to case), inactive
// or active as the template says. Null when there is none.
SceneObject* Load(std::string_view path, SceneObject* parent);
bool Exists(std::string_view path);
std::vector<std::string> Below(std::string_view folder); // paths, in a fixed order

// The same from a text, for tests and tools. `name` stands in log lines.
SceneObject* Build(std::string_view xml, std::string_view name, SceneObject* parent);
}
