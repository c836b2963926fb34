// Screens and figures, built as the game builds them: what the engine complains about then, and texts that are not there.
#include "tools/check/content.h"

#include "base/log.h"
#include "engine/engine.h"
#include "engine/templates.h"
#include "tables/texttables.h"

#include <pugixml.hpp>

#include <algorithm>

namespace
{
bool IsTextId(std::string_view text)
{
    return text.size() >= 4 && std::all_of(text.begin(), text.end(), [](char c) { return c >= '0' && c <= '9'; });
}

void CheckTextsIn(Content& content, const std::filesystem::path& file)
{
    pugi::xml_document xml;
    if (!xml.load_file(file.c_str())) return; // the engine says what is wrong with it
    const auto& texts = content.Table<string_tableData>();
    for (const pugi::xpath_node& found : xml.select_nodes("//@text | //@mStrID"))
    {
        const std::string_view text = found.attribute().value();
        if (IsTextId(text) && texts.FindIndex("id_", ReadInt(text).value_or(0)) < 0)
            content.complaints.Add({file.string(), 1, found.attribute().name()}, "there is no text {0}", text);
    }
}
}

void CheckTemplates(Content& content, const std::filesystem::path& authored, const std::filesystem::path& packed)
{
    std::error_code failure;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(authored / "Prefabs", failure))
        if (entry.path().extension() == ".xml") CheckTextsIn(content, entry.path());

    std::map<std::string, std::pair<std::string, int>> faults; // the first line with it, and how many there are
    SetLogQuiet(true);
    const int listener = AddLogListener([&](LogKind kind, const std::string& line) {
        if (kind == LogKind::Info || line.find('{') != std::string::npos) return; // a part of other templates, which fill it in
        const size_t place = line.find(": "); // "Prefabs/2_UI/PopupReturn.xml:12: there is ..."
        const auto [fault, isNew] = faults.try_emplace(place == std::string::npos ? line : line.substr(place), line, 0);
        fault->second.second++;
    });
    Engine::Open({.isDrawing = false, .isSilent = true, .contentFolder = packed});
    for (const std::string& path : Templates::Below("Prefabs")) Templates::Original(path);
    Engine::Close();
    RemoveLogListener(listener);
    SetLogQuiet(false);
    for (const auto& [text, fault] : faults)
    {
        const auto& [line, count] = fault;
        const size_t colon = line.find(':');
        const std::string more = count > 1 ? " (and in " + std::to_string(count - 1) + " more places)" : "";
        content.complaints.Add({line.substr(0, colon), ReadInt(line.substr(colon + 1, line.find(": ") - colon - 1)).value_or(1), ""}, "{0}",
            text.substr(text.find_first_not_of(": ")) + more);
    }
}
