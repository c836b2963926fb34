// Screens and figures, built as the game builds them: what the engine complains about then, and texts that are not there.
#include "tools/check/Content.h"
#include "tools/check/LogComplaints.h"

#include "battle/view/UnitBaseObject.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleData.h"
#include "engine/animation/Skeleton.h"
#include "engine/drawing/Graphic.h"
#include "engine/objects/Layout.h"
#include "engine/templates/Templates.h"
#include "tables/RuleTables.h"
#include "tables/TextTables.h"
#include "ui/PopupBehaviour.h"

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

void CheckRoot(Content& content, const std::string& path, const SceneObject* root)
{
    if (root && root->Get<PopupBehaviour>() && !root->Get<Graphic>() && root->Get<Layout>())
        content.complaints.Add({path + ".xml", 1, ""}, "a popup's root becomes its backdrop; rows and columns go into a child");
}

// Skeletons say themselves what they can't read, and animators in each state what they can't move.
void CheckMotion(const SceneObject& root)
{
    for (Skeleton* skeleton : root.GetAllBelow<Skeleton>()) skeleton->Data();
    for (Animator* animator : root.GetAllBelow<Animator>())
        for (const ClipSet::State& state : animator->States()) animator->Play(state.name);
}

// Clips say themselves what they can't read, but not whom they call in vain.
void CheckClips(Content& content, const std::string& path)
{
    const auto clips = ClipSet::Load(path);
    if (!clips) return;
    for (const ClipSet::State& state : clips->states)
        for (const ClipSet::Call& each : state.calls)
            if (!ComponentClass::HasCall(each.call.operation))
                content.complaints.Add({path + ".txt", 1, state.name}, "nobody has the operation {0}", each.call.operation);
}

// What a fight shows and plays of a figure; skills.tsv and props.tsv name it.
void CheckEffects(Content& content, const std::string& path, const UnitBaseObject& figure)
{
    const auto check = [&](const SODataEffect::Shown& shown) {
        if (!shown.goeffect.empty() && !content.HasTemplate(shown.goeffect))
            content.complaints.Add({path + ".xml", 1, "goeffect"}, "there is no effect {0}", shown.goeffect);
        if (!shown.audioclip.empty() && !content.Table<sound_tableData>().FindTable("name_", shown.audioclip))
            content.complaints.Add({path + ".xml", 1, "audioclip"}, "sound_table has no sound {0}", shown.audioclip);
    };
    for (const SODataEffect::Effect& effect : figure.mSODataEffect.lstEffect)
    {
        check(effect);
        for (const SODataEffect::Target& target : effect.lsttarget) check(target);
    }
}

// A window's template may leave out parts that others of its class have. What none of them has is a misspelt name, unless one
// says field="".
void CheckParts(Content& content, const std::filesystem::path& authored)
{
    std::map<std::pair<std::string_view, std::string_view>, std::string> missing; // by class and field: the template, or ""
    for (const std::string& path : Templates::Below("Prefabs/2_UI"))
    {
        const SceneObject* root = Templates::Original(path);
        const WindowBehaviour* window = root ? root->Get<WindowBehaviour>() : nullptr;
        pugi::xml_document xml;
        if (!window || !xml.load_file((authored / (path + ".xml")).c_str())) continue;
        for (const Field& field : window->Class().fields())
        {
            if (field.type->kind != FieldType::Reference) continue;
            const auto& access = *static_cast<const RefAccess*>(field.type->owner);
            std::string& without = missing.try_emplace({window->Class().name, field.name}, path).first->second;
            if (access.get(field.In(dynamic_cast<const void*>(window))) ||
                xml.document_element().attribute(std::string(field.name).c_str()))
                without.clear();
        }
    }
    for (const auto& [part, path] : missing)
        if (!path.empty())
            content.complaints.Add({path + ".xml", 1, std::string(part.second)},
                "{0} finds no node of this name; write {1}=\"\" if there shall be none", part.first, part.second);
}
}

void CheckTemplates(Content& content, const std::filesystem::path& authored, const std::filesystem::path& packed)
{
    std::error_code failure;
    for (const char* folder : {"Prefabs", "Scenes"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(authored / folder, failure))
            if (entry.path().extension() == ".xml") CheckTextsIn(content, entry.path());

    const LogComplaints complaints(content);
    Engine::Open({.isDrawing = false, .isSilent = true, .contentFolder = packed});
    for (const std::string& path : Resources::TextsBelow("Effects")) ParticleData::Load(path);
    for (const std::string& path : Resources::TextsBelow("Clips")) CheckClips(content, path);
    for (const std::string& path : Templates::Below("Prefabs"))
    {
        const SceneObject* root = Templates::Original(path);
        CheckRoot(content, path, root);
        if (!root) continue;
        if (const auto* figure = root->Get<UnitBaseObject>()) CheckEffects(content, path, *figure);
        CheckMotion(*root);
    }
    CheckParts(content, authored);
    for (const std::string& path : Templates::Below("Scenes"))
    {
        if (std::ranges::count(path, '/') > 1) continue; // the parts in a scene's folder are built with it
        const SceneObject* scene = Templates::Original(path);
        const bool isPart = path == "Scenes/Patch"; // only the sky of the title, with the same clip
        if (scene && !isPart) CheckMotion(*scene);
    }
    CheckTutorials(content);
    Engine::Close();
}
