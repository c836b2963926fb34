// A label that shows a text of the game by its id, in the player's language. In templates:
//
//     <Text is="TextTable" text="210197" mStrParam="12"/>
//
// Code sets labels through the static operations, by id, or by a text that is no id and is shown as it is:
//
//     TextTable::SetText(mTxtStage, 210197, {stage});
#pragma once

#include "base/OrderedMap.h"
#include "base/Text.h"
#include "engine/Geometry.h"
#include "engine/objects/Component.h"
#include "scene/Instance.h"

#include <string>
#include <string_view>
#include <vector>

class Text;

class TextTable : public Component
{
public:
    using Values = std::vector<FormatArg>;

    // As templates give them.
    std::string mStrID;                 // without one, the label's own text is the id or the text
    std::vector<std::string> mStrParam; // values that the text shows
    bool mIsResize = false;             // the label's rectangle follows the text
    Values mParamSubs;                  // those of a second text, see TextTableManager
    // The last two for copies of a label that has woken: they follow the language, too.
    FIELDS(mStrID, mStrParam, mIsResize, mStr, mParams)

    void ChangeTableText(std::string_view stext);
    void AddText(std::string_view addtext); // behind the text, until it is set or the language changes
    void SetText(std::string_view stext);   // as it is, until the language changes
    Vector2 Size();
    void Resize();

    // Values once given stay for the texts that follow. A label that is none gives a warning.
    static void SetText(const Ref<TextTable>& co, const FormatArg& id);
    static void SetText(const Ref<TextTable>& co, const FormatArg& id, Values values);
    static void AddText(const Ref<TextTable>& co, std::string_view addtext);
    static void AddSetText(const Ref<TextTable>& co, const FormatArg& id, std::string_view addtext);

    void OnCreated() override { Create_Obj(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class TextTableManager;
    void Create_Obj(); // once, also when an operation comes before the label has woken
    std::string Fill(const std::string& text, const Values& values) const;

    Ref<Text> mTxt;
    struct Given : Values // a type of its own, which copies take as a whole and templates can't fill
    {
        using Values::operator=;
    };
    std::string mStr; // what it was last given
    Given mParams;
};

// Knows the labels that show a text of the table, so that they can follow the language.
class TextTableManager : public GSingleton<TextTableManager>
{
public:
    std::string AddTable(TextTable& txttable, const std::string& sname);                             // what the label has to show
    std::string AddTable(TextTable& txttable, const std::string& sname1, const std::string& sname2); // two texts in a row
    void DelTable(const Ref<TextTable>& txttable) { mDicText.Remove(txttable); }
    void ResetTable(); // after a change of the language

private:
    struct TextTableString
    {
        std::string sname, snamesub; // ids; most labels have no second one
    };
    static std::string TextOf(const TextTable& label, const TextTableString& ids);

    OrderedMap<Ref<TextTable>, TextTableString> mDicText;
};
