/*
 * Fills two demo screens with a title and two columns of buttons, built from lists of entries when
 * the first frame comes. Each screen subscribes to the store's events before it hands its lists to
 * Build, which places the title and has BuildColumn make one button per entry from a template. A
 * press writes a line to the log and then runs the entry's action, if it has one. Actions call the
 * publisher's bridge or load the other scene; entries without one only write.
 */
#include "platform/samples/QXMenuScript.h"

#include "engine/drawing/Text.h"
#include "engine/objects/Scenes.h"
#include "engine/templates/Templates.h"
#include "engine/widgets/Button.h"
#include "platform/publisher/QXUtils.h"
#include "platform/samples/QXExampleBase.h"

COMPONENTS(QXMenuScript, QXAnotherMenuScript)

namespace
{
struct MenuSizes
{
    float buttonHeight, fontSize;
};

// The limits are exclusive: a width of exactly 1200 gets buttons 60 high with font size 24, and
// 600 gets 40 and 16.
MenuSizes CalculateUIProperty(float width)
{
    if (width > 1200) return {80, 32};
    if (width > 900) return {60, 24};
    return width > 600 ? MenuSizes{50, 20} : MenuSizes{40, 16};
}

// From the upper left corner, downwards.
SceneObject& PlaceInMenu(SceneObject& object, Vector2 at, Vector2 size, const std::string& text, float fontSize)
{
    // Anchors and pivot share the upper left corner, from which y counts upwards, so a distance of
    // 50 down is stored as -50.
    object.SetRect(
        {.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}, .anchoredPosition = {at.x, -at.y}, .sizeDelta = size});
    Text& label = *object.GetBelow<Text>();
    label.fontSize = fontSize;
    label.SetText(text);
    return object;
}
}

void DemoMenu::Say(const std::string& line) { VelmorPlus::QXUtils::Log("[OnGUI]::" + line); }

void DemoMenu::Build(const std::string& title, const std::vector<Entry>& left, const std::vector<Entry>& right)
{
    const float width = Owner()->Size().x;
    PlaceInMenu(*Owner()->FindBelow("Title"), {10, 0}, {width, 50}, title, 30);
    BuildColumn(20, left);
    // With a width of 1000 the left column covers x 20 to 470 and the right one 520 to 970, as
    // each button is half the width less 50.
    BuildColumn(width / 2 + 20, right);
}

void DemoMenu::BuildColumn(float x, const std::vector<Entry>& entries)
{
    const float width = Owner()->Size().x;
    const auto [height, fontSize] = CalculateUIProperty(width);
    // Starts at 50 because the title takes the first 50. At a width of 1000 the buttons are 60
    // high, so they stand at 50, 130, 210 and so on.
    for (float y = 50; const Entry& entry : entries)
    {
        SceneObject& button = *Templates::Load("Scenes/Samples/MenuButton", Owner());
        PlaceInMenu(button, {x, y}, {width / 2 - 50, height}, entry.text, fontSize).SetName(entry.text);
        // The entry is copied into the handler: the lists that Build gets are temporaries, gone
        // long before anybody presses.
        button.Get<Button>()->clicked.Add([entry] {
            // An unset log also differs from "", so it gets past this test and falls back on the
            // text. Only a log that is set and empty keeps the press silent.
            if (entry.log != "") Say(entry.log.value_or(entry.text));
            if (entry.action) entry.action();
        });
        y += height + 20;
    }
}

// The two screens differ only in the name and the listener for a retried purchase; the other three
// events are listened to by name alone.
void DemoMenu::ListenToStore(const std::string& retryName, Listener retry)
{
    Listen(&QXPlugController::OnViewClose, "OnViewClose");
    Listen(&QXPlugController::OnRetryPurchase, retryName, std::move(retry));
    Listen(&QXPlugController::OnRetryUnfinishedPurchaseStart, "OnRetryUnfinishedPurchaseStart");
    Listen(&QXPlugController::OnRetryUnfinishedPurchaseEnd, "OnRetryUnfinishedPurchaseEnd");
}

// ---- the first menu ----

void QXMenuScript::OnFirstFrame()
{
    ListenToStore("OnRetryPurchase", {});
    const auto purchase = [] { Bridge().Purchase("inappid", Logs("request purchase suc: ", "request purchase fail: ")); };
    const auto openWebView = [] { Bridge().OpenWebView("", Logs("openWebView suc: ", "openWebView fail: ")); };
    const auto leave = [] {
        Scenes::Load("QXSampleAnotherScene");
        Bridge().LogTrackingEvent("category", "change");
    };
    // An empty {} in the second place skips the action so that a log text can follow: "nickname
    // profile" writes "openProfile for Nickname" and does nothing else.
    Build("This is main sample scene",
        {{"init", Init}, {"login"}, {"openDashboard"}, {"openPromotionBanner"},
            {"openCustomerCenter", [] { Bridge().OpenCustomerCenter(); }}, {"purchase", purchase, "testPayment"},
            {"openWebView", openWebView}},
        {{"change scene to another scene", leave, ""}, {"nickname profile", {}, "openProfile for Nickname"},
            {"image profile", {}, "openProfile for image"}, {"LoginByExternProvider"}, {"LogoutByExternProvider"},
            {"UnregisterMemberByExternProvider"}, {"RevokeMemberByExternProvider"}});
}

// ---- the second ----

void QXAnotherMenuScript::OnFirstFrame()
{
    ListenToStore("OnRetryPurchase2", FinishRetried);
    const auto checkPolicy = [] {
        Bridge().CheckPublisherPolicy(Logs("CheckPublisherPolicy suc: ", "CheckPublisherPolicy fail: "));
    };
    const auto grant = [] { AskForPermissions(Logs("grant permissions suc: ", "grant permission fail: ")); };
    Build("This is another sample scene",
        {{"CheckPublisherPolicy", checkPolicy}, {"autologinWithSNS"}, {"loginByGuest"},
            {"loginByFacebook", {}, "loginByfacebook"}, {"loginByGoogle"}, {"loginByNaver"}, {"loginByKakao"}},
        {{"change scene to main scene", [] { Scenes::Load("QXSampleScene"); }, ""}, {"grantPermissions", grant},
            {"loginBySNS with access token"}, {"loginByMemberChoice"}, {"loginByAccessToken"}, {"logoutWithSNS"},
            {"setAdvertisePolicy", TurnConsentsOver}});
}

// A reply that can't be read as a purchase is dropped, and nothing is finished for it.
void QXAnotherMenuScript::FinishRetried(const std::string& reply)
{
    if (const auto purchase = QXExampleBase::Verify::Read(reply))
        Bridge().FinishPurchase(purchase->transaction_id, purchase->pay_id);
}

// Both consents are read before either is changed, so the log shows the old values. With day on
// and night off, the call sends off and on.
void QXAnotherMenuScript::TurnConsentsOver()
{
    const bool byDay = Bridge().IsAdvertiseTerm(), atNight = Bridge().IsAdvertiseNightTerm();
    Say(Format("setAdvertisePolicy adTerm:{0}, adNightTerm:{1}", byDay, atNight));
    Bridge().SetAdvertisePolicy(!byDay, !atNight);
}
