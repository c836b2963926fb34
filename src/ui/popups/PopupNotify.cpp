/*
 * Fills the dialog for a kind and a message, and opens it. ShowPopupNotify packs the request into
 * a PopupInfo and gives Open a callback that runs Init. Init first lets Lay set buttons, titles,
 * picture and purse from the layouts table, then writes the message. The kind kept in meNotifyType
 * also decides whether the dialog can be closed without its button.
 */
#include "ui/popups/PopupNotify.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "engine/widgets/Button.h"
#include "features/tutorial/TutorialManager.h"
#include "scene/TextTable.h"
#include "scene/UIUtil.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(PopupNotify)

namespace
{
using Buttons = std::vector<Ref<Button> PopupNotify::*>;

struct Layout
{
    PopupNotify::eNotifyType type;
    Buttons buttons;
    int title, confirm = 602023; // texts
};
// Rows are found by type, so their order is free. Each kind needs one: for a kind without a row,
// Lay leaves buttons and texts as they were.
const Layout layouts[] = {
    {PopupNotify::none, {&PopupNotify::Btn_Confirm}, 210007},
    {PopupNotify::confirm, {&PopupNotify::Btn_Confirm}, 700109},
    {PopupNotify::packetconfirm, {&PopupNotify::Btn_Confirm}, 700109},
    {PopupNotify::packetappretry, {&PopupNotify::Btn_AppRetry}, 700109},
    {PopupNotify::select, {&PopupNotify::Btn_Cancel, &PopupNotify::Btn_Select}, 210007},
    {PopupNotify::appexit, {&PopupNotify::Btn_Confirm, &PopupNotify::Btn_Cancel}, 210007},
    {PopupNotify::leaveok, {&PopupNotify::Btn_Confirm}, 210156},
    {PopupNotify::leavecancel, {&PopupNotify::Btn_Confirm}, 210164},
    {PopupNotify::showad, {&PopupNotify::Btn_Confirm, &PopupNotify::Btn_Cancel}, 210007, 700117},
    {PopupNotify::dialack, {&PopupNotify::Btn_Confirm, &PopupNotify::Btn_Cancel}, 210007, 300061},
    {PopupNotify::diapay, {&PopupNotify::Btn_Cancel, &PopupNotify::Btn_Dia}, 700120},
};
}

void PopupNotify::Init(
    eNotifyType type, int64_t value, int messageid, const std::vector<std::string>& lstmessage, const std::string& addmessage)
{
    Lay(type, value);
    std::string whole;
    TextTable::Values values; // may come from outside: their signs have no meaning here
    // Each entry serves both uses: {"a", "b"} gives "ab" for id 0, and two separate values for the
    // places of another id.
    for (const std::string& message : lstmessage)
    {
        whole += Text::Plain(message);
        values.emplace_back(Text::Plain(message));
    }
    if (messageid != 0) TextTable::SetText(Txt_Name, messageid, std::move(values));
    else TextTable::SetText(Txt_Name, whole);
    TextTable::AddText(Txt_Name, Text::Plain(addmessage));
}

void PopupNotify::Lay(eNotifyType type, int64_t value)
{
    meNotifyType = type;
    const auto* layout = std::ranges::find(layouts, type, &Layout::type);
    if (layout == std::end(layouts)) return;
    // Goes through all five buttons, not only those of the row, so that one left on by an earlier
    // kind goes off.
    for (const auto button : Buttons{&PopupNotify::Btn_Confirm, &PopupNotify::Btn_Cancel, &PopupNotify::Btn_AppRetry,
             &PopupNotify::Btn_Select, &PopupNotify::Btn_Dia})
        GUtil::SetActive(this->*button, std::ranges::find(layout->buttons, button) != layout->buttons.end());
    // Here the order of eNotifyType matters, since its number is the index. When the list is too
    // short for the kind, the sprite stays as it is.
    if (Picture && size_t(type) < pictures.size()) Picture->sprite = pictures[type];
    SetActiveClose(type != packetappretry);
    TextTable::SetText(Txt_Title, layout->title);
    if (type != diapay) TextTable::SetText(Txt_Confirm, layout->confirm);
    TextTable::SetText(Txt_Cancel, type == showad ? 700118 : 210012);
    if (type == diapay) UIUtil::SetUI_Text(Txt_Dia, GUtil::NumberToCommaText(value));
    const bool isAboutDiamonds = type == diapay || type == dialack;
    GUtil::TrySetActive(purse_, isAboutDiamonds);
    const std::string purse = GUtil::NumberToCommaText(DataUserMgr::Instance().Dia());
    const bool isLacking = type == dialack && value > 0;
    // With 50 diamonds and a value of 300, dialack reads "50 / 300" with the 50 coloured. With a
    // value of 0, or for diapay, it is just "50".
    if (isAboutDiamonds)
        UIUtil::SetUI_Text(
            Txt_Purse, isLacking ? Format("<color=#ff9a85>{0}</color> / {1}", purse, GUtil::NumberToCommaText(value)) : purse);
    const bool isOfServer = type == packetconfirm || type == packetappretry;
    if (isOfServer && TutorialManager::_isCreated()) TutorialManager::Instance().Hold();
}

void PopupNotify::OnClickAppRetry()
{
    if (TutorialManager::_isCreated()) TutorialManager::Instance().Restart();
    Answer(true);
}

// ---- openers -----------------------------------------------------------------------------------------------------------

void PopupManager::ShowPopupNotify(PopupNotify::eNotifyType type, int64_t value, int messageid,
    const std::vector<std::string>& lstmessage, const std::string& addmessage, Answer closed, const Sprite& picture)
{
    PopupInfo info = Usual(std::move(closed));
    info.show = SHOW_STACKTOPMOST;
    info.question = Format("{0} {1} {2} {3}", int(type), value, messageid, addmessage);
    // The line break keeps the entries apart: {"ab"} and {"a", "b"} make different questions.
    for (const std::string& message : lstmessage) info.question += "\n" + message;
    Open<PopupNotify>("PopupNotify", std::move(info), [&](PopupNotify& dialog) {
        dialog.Init(type, value, messageid, lstmessage, addmessage);
        // Comes after Init, because Lay may just have put the picture of the kind there.
        if (picture) dialog.Picture->sprite = picture;
    });
}
