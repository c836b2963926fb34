// Screen templates: XML files below content/Prefabs that say how a screen looks, which components it has and which of
// their fields mean which node. How they are written stands in engine/templates/TemplateBuilder.h. A fault in one gives a log
// line with file and place, and what can be built is built.
#pragma once

#include <string>
#include <string_view>
#include <vector>

class SceneObject;

namespace Templates
{
// A new copy of the template at a resource path ("Prefabs/2_UI/PopupReturn", without regard to case). Null when there is none.
SceneObject* Load(std::string_view path, SceneObject* parent);

// The template itself, built when it is first asked for: outside the scene, and there only to be copied.
SceneObject* Original(std::string_view path);

bool Exists(std::string_view path);
std::vector<std::string> Below(std::string_view folder); // paths, in a fixed order

// From a text, for tests and tools. `name` stands in log lines.
SceneObject* Build(std::string_view xml, std::string_view name, SceneObject* parent);

void Forget(); // the originals, when the engine closes
}
