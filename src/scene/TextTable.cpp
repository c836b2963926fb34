/*
 * Turns ids into texts in the player's language and keeps labels up to date when it changes. A
 * label hands its id to the manager, which looks it up, remembers the label if the table knows the
 * id, and returns the text with the label's values filled in. Enabling a label registers it again
 * and disabling takes it out, so ResetTable rewrites just those that are registered.
 */
#include "scene/TextTable.h"

#include "base/Log.h"
#include "engine/drawing/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/sprites/Glyphs.h"
#include "foundation/GUtil.h"
#include "rules/DataGlobal.h"
#include "tables/JsonTableMgr.h"

COMPONENTS(TextTable, TextTableManager)

void TextTable::Create_Obj()
{
    // mTxt is set before Resize below, whose Size calls back into here and has to return at this
    // line.
    if (mTxt) return;
    mTxt = Owner()->GetOrAdd<Text>();
    if (mStr.empty()) // else it is a copy of one that has woken
    {
        if (!mStrParam.empty()) mParams.assign(mStrParam.begin(), mStrParam.end());
        mStr = mStrID.empty() ? mTxt->text : mStrID;
    }
    mTxt->SetText(TextTableManager::Instance().AddTable(*this, mStr));
    Resize();
}

// The argument is a copy because ChangeTableText assigns to mStr, which a view of mStr itself
// would point into.
void TextTable::OnEnabled() { ChangeTableText(std::string(mStr)); }

void TextTable::OnDisabled()
{
    if (TextTableManager::_isCreated()) TextTableManager::Instance().DelTable(this);
}

void TextTable::ChangeTableText(std::string_view stext)
{
    Create_Obj();
    mStr = stext;
    mTxt->SetText(TextTableManager::Instance().AddTable(*this, mStr));
    Resize();
}

void TextTable::AddText(std::string_view addtext)
{
    // Create_Obj has to run before mTxt is read, hence the comma. mStr stays as it was, so
    // ResetTable later drops the addition.
    if (!addtext.empty()) SetText((Create_Obj(), mTxt->text) + std::string(addtext));
}

void TextTable::SetText(std::string_view stext)
{
    Create_Obj();
    mTxt->SetText(stext);
    Resize();
}

Vector2 TextTable::Size()
{
    Create_Obj();
    // The rectangle is changed just to measure and is put back afterwards; Resize alone makes the
    // new size last.
    const RectTransform rect = Owner()->GetRect();
    Owner()->SetSize({mTxt->PreferredWidth(), 0}); // a label tells its height for the width that it has
    const Vector2 size = mTxt->PreferredSize();
    Owner()->SetRect(rect);
    return size;
}

void TextTable::Resize()
{
    if (mIsResize) Owner()->SetSize(Size());
}

std::string TextTable::Fill(const std::string& text, const Values& values) const
{
    if (values.empty()) return text;
    if (const std::optional<std::string> filled = TryFormat(text, values)) return *filled;
    LogWarning(
        "text {0} of {1} asks for more than its {2} values and is shown without them", mStr, Owner()->Path(), values.size());
    return text;
}

namespace
{
TextTable* Present(const Ref<TextTable>& label, const FormatArg& text)
{
    if (TextTable* found = label.Get()) return found;
    GUtil::Warning_NoObj("SetText(null)", Format("{0}", text));
    return nullptr;
}
}

void TextTable::SetText(const Ref<TextTable>& co, const FormatArg& id)
{
    if (TextTable* label = Present(co, id)) label->ChangeTableText(Format("{0}", id));
}

void TextTable::SetText(const Ref<TextTable>& co, const FormatArg& id, Values values)
{
    // The values go in first because SetText fills them into the text at once. With no label they
    // are dropped, and SetText writes the warning.
    if (co) co->mParams = std::move(values);
    SetText(co, id);
}

void TextTable::AddText(const Ref<TextTable>& co, std::string_view addtext)
{
    if (TextTable* label = Present(co, addtext)) label->AddText(addtext);
}

void TextTable::AddSetText(const Ref<TextTable>& co, const FormatArg& id, std::string_view addtext)
{
    SetText(co, id);
    // SetText has already warned of a missing label, so this check stays silent.
    if (co) co->AddText(addtext);
}

namespace
{
// Korean and Chinese share characters that each writes in its own way.
void UseFormsOfLanguage()
{
    Glyphs::SetForms(DataGlobal::Language == SystemLanguage::ChineseTraditional ? FontForms::Chinese : FontForms::Korean);
}

const std::optional<std::string>* TableTextOf(const std::string& id) // null when the id itself is to be shown
{
    const std::optional<std::string>* text = id.empty() ? nullptr : JsonTableMgr::Instance().FindString(id);
    // An entry without a value is not null here, since an empty optional differs from any string;
    // TextOf then takes its value_or.
    return text && *text != "" ? text : nullptr;
}
}

std::string TextTableManager::TextOf(const TextTable& label, const TextTableString& ids)
{
    const auto *first = TableTextOf(ids.sname), *second = TableTextOf(ids.snamesub);
    return (first ? label.Fill(first->value_or(""), label.mParams) : ids.sname) +
        (second ? label.Fill(second->value_or(""), label.mParamSubs) : ids.snamesub);
}

std::string TextTableManager::AddTable(TextTable& txttable, const std::string& sname) { return AddTable(txttable, sname, ""); }

std::string TextTableManager::AddTable(TextTable& txttable, const std::string& sname1, const std::string& sname2)
{
    UseFormsOfLanguage();
    // When the table knows neither id, both are shown as they are and no entry is made. One known
    // id is enough to record the pair.
    if (!TableTextOf(sname1) && !TableTextOf(sname2)) return sname1 + sname2;
    return TextOf(txttable, mDicText[&txttable] = {sname1, sname2});
}

void TextTableManager::ResetTable()
{
    UseFormsOfLanguage();
    std::vector<Ref<TextTable>> gone;
    for (const auto& [label, ids] : mDicText)
    {
        // SetText, not ChangeTableText, which would go through AddTable and write to mDicText
        // while this loop walks it. Dead labels are removed after the loop for the same reason.
        if (label) label->SetText(TextOf(*label, ids));
        else gone.push_back(label);
    }
    for (const Ref<TextTable>& label : gone) mDicText.Remove(label);
}
