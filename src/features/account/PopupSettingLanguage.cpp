/*
 * A touch writes the language to DataGlobal::Language at once, while defaultLang_ keeps the one
 * that Reset found. Closing the popup runs ApplyLangage through HideEnd. With isApply_ set the
 * server is asked, and its reply reloads the texts and stores the choice; without it the earlier
 * language comes back.
 */
#include "features/account/PopupSettingLanguage.h"

#include "engine/widgets/Toggle.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "scene/TextTable.h"
#include "ui/popups/PopupManager.h"
#include "ui/widgets/Choice.h"

COMPONENTS(PopupSettingLanguage)

namespace
{
constexpr SystemLanguage languages[] = {
    SystemLanguage::Korean, SystemLanguage::English, SystemLanguage::ChineseTraditional}; // by LANG
}

void PopupSettingLanguage::OnFirstUse()
{
    Choice::WhenMade(langToggle_, [this](int language) { OnClickLanguage(language); });
}

void PopupSettingLanguage::Reset()
{
    isApply_ = false;
    defaultLang_ = DataGlobal::Language == SystemLanguage::Korean ? KOR
        : DataGlobal::Language == SystemLanguage::English         ? ENG
                                                                  : CHI;
    for (size_t i = 0; i < langToggle_.size(); i++) langToggle_[i]->SetOnSilently(i == defaultLang_);
}

void PopupSettingLanguage::OnClickLanguage(int index)
{
    if (index >= KOR && index <= CHI) DataGlobal::Language = languages[index];
}

void PopupSettingLanguage::OnClickApply(bool enable)
{
    // Has to be set before Close, because HideEnd reads it to choose between keeping and undoing.
    isApply_ = enable;
    Close();
}

void PopupSettingLanguage::ApplyLangage(bool enable)
{
    if (!enable)
    {
        const SystemLanguage before = languages[defaultLang_];
        // The exchange puts the old language back and returns the one just in use, so the texts
        // are reset only after a real change: Korean at opening and English touched gives English
        // != Korean.
        if (std::exchange(DataGlobal::Language, before) != before) TextTableManager::Instance().ResetTable();
        return;
    }
    WebPacket::Instance().Send_member_changelanguage([chosen = DataGlobal::Language](const std::string&) {
        TextTableManager::Instance().ResetTable();
        RegistUtil::Write_String(PrefDefine::LANGUAGE, NameOf(chosen));
    });
}

void PopupManager::ShowPopupSettingLanguage(Closed closed) { Open("PopupLanguage", Usual(std::move(closed))); }
