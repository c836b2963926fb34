// The game's messages, one after the other as they are closed, before a land of the game.
#include "tools/gallery/Gallery.h"

#include "base/DateTime.h"
#include "engine/templates/Templates.h"
#include "features/news/PopupInspection.h"
#include "platform/studio/KRV_Helper.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "tables/TableLoader.h"
#include "ui/popups/PopupManager.h"

namespace
{
using Closed = std::function<void(bool)>;

// One entry of the parade. Its function has to see to it that closed is called when the window
// goes away, since the next message waits for that call. It is a plain function pointer, so the
// lambdas in the table cannot capture anything.
struct Message
{
    const char* name;
    void (*show)(PopupManager& popups, Closed closed);
};

// Makes an entry whose name is the enumerator's own spelling. The other arguments are passed on
// between the kind and the callback, so their number and types have to fit a form of
// ShowPopupNotify; diapay, for one, has a number more than the others.
#define DIALOG(kind, ...)                                                                                                        \
    {                                                                                                                            \
#kind, [](PopupManager & popups, Closed closed) { popups.ShowPopupNotify(PopupNotify::kind, __VA_ARGS__, closed); }      \
    }
// The same for notices, which take just one text besides the kind.
#define NOTICE(kind, text)                                                                                                       \
    {                                                                                                                            \
#kind, [](PopupManager & popups, Closed closed) { popups.ShowPopupNotice1(PopupNotice::kind, text, closed); }            \
    }
// The order here is the order on the screen. Names are compared with upper and lower case, so
// "confirm" is the dialog and "Confirm" the notice.
const Message messages[] = {
    DIALOG(none, 210173, "", ""),
    DIALOG(confirm, 210165, "", ""),
    DIALOG(packetconfirm, 210177, std::vector<std::string>{"2026-03-01 10:00", "2026-03-04 10:00"}, ""),
    DIALOG(packetappretry, 700047, "502", ""),
    DIALOG(select, 400015, "", ""),
    DIALOG(appexit, 700070, "", ""),
    DIALOG(leaveok, 210157, "", ""),
    DIALOG(leavecancel, 210165, "", ""),
    DIALOG(showad, 700116, "", ""),
    DIALOG(dialack, 700119, "", ""),
    DIALOG(diapay, 1'234'567, 700121, "", ""),
    NOTICE(Confirm, 700044),
    NOTICE(ConfirmCancel, 210173),
    NOTICE(ConfirmGoshop, 700119),
    NOTICE(CancelAdview, 700116),
    NOTICE(CancelDiaBuy, 400018),
    {"hero",
        [](PopupManager& popups, Closed closed) {
            popups.ShowPopupHeroNotice(PopupNotice::Special_Success, DataUserMgr::Instance().GetCardInformation(2103005), closed);
        }},
    {"ticket", [](PopupManager& popups, Closed closed) { popups.ShowPopupTicketNotice(1, closed); }},
    {"language",
        [](PopupManager& popups, Closed closed) {
            // This popup reports a reason and may do so for more than its closing; only CLOSE_HIDE
            // leads to the next message.
            popups.ShowPopupSettingLanguage([closed](int reason) {
                if (reason == CLOSE_HIDE) closed(false);
            });
        }},
    {"link",
        [](PopupManager& popups, Closed closed) {
            // The popup answers with a string, which is dropped; the parade only needs to know
            // that it is over.
            popups.ShowPopupSettingAccountLink([closed](const std::string&) { closed(false); });
        }},
    {"account",
        [](PopupManager& popups, Closed closed) {
            // Set before the popup opens. The helper is shared, so these values also hold for the
            // messages after this one.
            KRV_Helper::Instance().mHelperInfo.SetKRVLogin(eKRVLogin::guest);
            KRV_Helper::Instance().meCurKRVLogin = eKRVLogin::playgames;
            popups.ShowPopupAccountSelect(128, [closed](const std::string&) { closed(false); });
        }},
    {"leave", [](PopupManager& popups, Closed closed) { popups.ShowPopupSecession(false, {}, closed); }},
    {"stay", [](PopupManager& popups, Closed closed) { popups.ShowPopupSecession(true, DateTime::From(2026, 5, 1), closed); }},
    {"maintenance",
        [](PopupManager&, Closed closed) {
            PopupInspection::ShowPopupInspection(true, "2026-03-01 10:00", "2026-03-01 14:00", closed);
        }},
    {"review", [](PopupManager& popups, Closed closed) { popups.ShowPopupReview(closed); }},
    {"toast",
        [](PopupManager& popups, Closed closed) {
            popups.ShowPopupMessage({}, 210192, 0, [closed](int reason) {
                if (reason == CLOSE_HIDE) closed(false);
            });
        }},
    {"rising", [](PopupManager& popups, Closed closed) { popups.ShowPopupMessageUp(210192, [closed](int) { closed(false); }); }},
};

// Shows a message and, from its callback, the next one, until the table ends. Whatever the player
// answered is ignored. The pointer may be kept until the window closes because the table is
// static.
void ShowFrom(const Message* message, bool isAlone)
{
    if (message == std::end(messages)) return;
    message->show(PopupManager::Instance(), [=](bool) {
        if (!isAlone) ShowFrom(message + 1, false);
    });
}

void ShowMessages(const std::string& which)
{
    // The messages name their texts and cards by number, so the tables are set up before the first
    // of them opens.
    JSONLoader::ReadTextsFrom(CONTENT_FOLDER);
    JsonTableMgr::Instance().InitJsonTableMgr();
    ShowWorld(9.6f, {});
    Templates::Load("Prefabs/3_Background/bg_human", nullptr)->SetPosition({0, 5.73f});
    GalleryCanvas();
    // Compares the whole name, not a part of it as other pages do.
    const auto* wanted = std::ranges::find(messages, which, &Message::name);
    // A known name, such as "toast", is shown alone. An empty or unknown one starts the whole
    // parade from its first entry.
    ShowFrom(wanted == std::end(messages) ? messages : wanted, wanted != std::end(messages));
}

const GalleryPage page("messages", "dialogs, notices and toasts, one after the other; WHICH: the kind of one", ShowMessages);
}
