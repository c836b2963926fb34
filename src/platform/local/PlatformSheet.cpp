/*
 * Shows prefabs as dialogs above the game and passes the player's choice to a callback. Show loads
 * one below a parent that outlives the scenes; Answer then reads the toggles, destroys the sheet
 * and calls back with the word and the names of those switched on. When the prefab doesn't exist
 * the callback still comes, with the same empty word as for the back key.
 */
#include "platform/local/PlatformSheet.h"

#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "engine/Touches.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/objects/Canvas.h"
#include "engine/system/Platform.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Toggle.h"
#include "rules/DataGlobal.h"
#include "scene/TextTable.h"
#include "tables/TextTables.h"

namespace
{
// The parent of all sheets. It stays in front of everything and hands the back key to the newest.
class PlatformSheets : public Component
{
public:
    void OnFrame() override
    {
        // Without a sheet this returns before Take, which leaves the key to the game.
        if (Owner()->Children().empty()) return;
        Owner()->SetLastSibling();
        if (Keyboard::Take("Escape")) Owner()->Children().back()->Get<PlatformSheet>()->Answer("");
    }
};
Ref<PlatformSheets> sheets;
}

COMPONENTS(PlatformSheet, PlatformText)

void PlatformSheet::Prepare()
{
    if (sheets) return;
    auto* object = new SceneObject("PlatformSheets");
    object->KeepAcrossScenes();
    object->Add<Canvas>();
    sheets = object->Add<PlatformSheets>();
}

PlatformSheet* PlatformSheet::Show(std::string_view name, Answered answered)
{
    Prepare();
    const std::string path = "Prefabs/4_Platform/" + std::string(name);
    SceneObject* object = Templates::Exists(path) ? Templates::Load(path, sheets->Owner()) : nullptr;
    if (!object)
    {
        LogWarning("there is no {0}, so nobody is asked", path);
        // Called later, so that the caller has dealt with the null result first.
        Engine::CallOnMainThread([answered] { answered("", {}); });
        return nullptr;
    }
    auto* sheet = object->GetOrAdd<PlatformSheet>();
    sheet->answered_ = std::move(answered);
    return sheet;
}

void PlatformSheet::Answer(std::string word)
{
    // The toggles must be read before Destroy. Taking answered_ out means that a second Answer
    // calls nobody.
    std::set<std::string> switches;
    for (const Toggle* toggle : Owner()->GetAllBelow<Toggle>())
        if (toggle->isOn) switches.insert(toggle->Owner()->Name());
    const Answered answered = std::exchange(answered_, {});
    Owner()->Destroy();
    if (answered) answered(word, switches);
}

void PlatformSheet::OpenPage(std::string setting) { Platform::OpenAddress(Settings::Get(setting)); }

void PlatformSheet::SetText(std::string_view label, const FormatArg& text)
{
    if (const SceneObject* object = Owner()->FindBelow(label)) TextTable::SetText(object->Get<TextTable>(), text);
}

void PlatformSheet::SetPicture(std::string_view image, const Sprite& picture)
{
    const SceneObject* object = Owner()->FindBelow(image);
    // A missing image or an empty picture leaves what the prefab shows.
    if (Image* shown = object ? object->Get<Image>() : nullptr; shown && picture) shown->sprite = picture;
}

void PlatformText::OnCreated()
{
    static string_tableLoader texts;
    // Loaded once for all labels; while the table is empty, each new label tries again.
    if (texts.GetTotal() == 0) texts.LoadAndCache(Resources::Text("JsonResources/" + texts.TableFileName()).value_or("[]"));
    Text* label = Owner()->Get<Text>();
    // The prefab's text is the number of a row: "12" fetches the row with id_ 12. A label without
    // such a row keeps its text.
    const string_tableData* row = label ? texts.FindTable("id_", ReadInt(label->text).value_or(0)) : nullptr;
    if (!row) return;
    const bool isKorean = DataGlobal::Language == SystemLanguage::Korean,
               isChinese = DataGlobal::Language == SystemLanguage::ChineseTraditional;
    label->SetText((isKorean ? row->KR_ : isChinese ? row->CH_T_ : row->EN_).value_or(""));
}
