// Lines of the engine's own text files (skeletons, clips, particle effects): words with spaces between them. A "#" that
// stands alone or begins the line starts a comment.
#pragma once

#include "base/Log.h"
#include "engine/Resources.h"

#include <map>
#include <memory>
#include <string_view>
#include <vector>

struct TextLine
{
    std::string_view file;
    int number = 0;
    std::vector<std::string_view> words;

    // A fault: says what is wrong here; the reader leaves the line out and goes on.
    template<class... Args> void Reject(std::string_view reason, const Args&... args) const
    {
        LogWarning("{0}, line {1}: {2}; the line is left out", file, number, Format(reason, args...));
    }
};

// Lines with at least one word. They point into `text` and `file`.
std::vector<TextLine> ReadLines(std::string_view text, std::string_view file);

// What is made from the text at a resource path, once for all who want it. Null when there is none.
template<class T> std::shared_ptr<const T> LoadShared(std::string_view path)
{
    static std::map<std::string, std::shared_ptr<const T>> made;
    auto& found = made[ToLower(path)];
    if (found) return found;
    if (const auto text = Resources::Text(path)) found = std::make_shared<T>(*text, path);
    return found;
}

// For a component that shows such data: loads it when the component's `path` is no longer the `loaded` one. False when there is
// no data at that path.
template<class Component, class T>
bool KeepLoaded(Component& component, const std::string& path, const std::string& loaded, const std::shared_ptr<const T>& data)
{
    if (loaded == path) return data != nullptr;
    auto found = T::Load(path);
    if (!found && !path.empty()) LogWarning("{0} wants {1}, which does not exist", component.Owner()->Path(), path);
    component.SetData(std::move(found));
    return data != nullptr;
}
