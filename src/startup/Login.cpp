/*
 * Runs the title from its arriving clip to the main scene. OnFirstFrame lets touches in when that
 * clip ends, OnFrame turns a finished touch into the leaving clip, and StartLogin follows it.
 * Depending on ISTEST, that signs in with the device alone or goes through SignIn, which uses the
 * known sign-in or shows the buttons. Success leads to ChangeScene, a failed KRV_Helper sign-in to
 * OfferAnotherTry. mIsTouch guards the title and mIsLoginInvalid the buttons; both start as false,
 * so neither reacts before its turn.
 */
#include "startup/Login.h"

#include "base/DateTime.h"
#include "engine/Engine.h"
#include "engine/Touches.h"
#include "foundation/GLog.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/Screens.h"
#include "net/WebPacket.h"
#include "platform/studio/KRV_Helper.h"
#include "platform/studio/SignInDetail.h"
#include "presentation/AudioManager.h"
#include "presentation/ClipPlayer.h"
#include "scene/UIUtil.Controls.h"
#include "scene/UIUtil.h"
#include "startup/StartFailures.h"
#include "startup/loading/SceneLoader.h"
#include "startup/tables/JsonConfigMgr.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(Login)

namespace
{
constexpr char TitleComes[] = "title_image_ani", TitleLeaves[] = "title_scene10_end_ani";
constexpr int TextNotSignedIn = 700115;

void Report(const char* event, const char* how)
{
    KRV_Helper::Parameters parameters = KRV_Helper::WhoAndWhen();
    parameters.emplace_back("Event", how);
    KRV_Helper::Instance().FA_LogEvent(event, parameters);
}

bool IsAccountChecked()
{
    bool isChecked = false;
    RegistUtil::Read_Bool(PrefDefine::NEWACCOUNTCHECK, isChecked);
    return isChecked;
}

void ReportFirst(const char* how) // once on this device
{
    if (IsAccountChecked()) return;
    RegistUtil::Write_Bool(PrefDefine::NEWACCOUNTCHECK, true);
    Report("account_check_f", how);
}
}

void Login::OnCreated()
{
    GUtil::TrySetActive(mAnimator, false);
    GUtil::TrySetActive(mImgLoadingBg, false);
    GUtil::TrySetActive(mGOBtnMgr, false);
    GUtil::TrySetActive(mBtn_Apple, false);
    // A button that is not set is skipped. `label` is kept as a bare pointer, so it must be a
    // literal or live as long as the button.
    const auto bind = [this](const Ref<Button>& button, eKRVLogin kind, const char* label) {
        if (button) UIUtil::SetUI_ButtonAddListner(button, [this, kind, label] { OnClickLogin(kind, label); });
    };
    bind(mBtn_GamesService, eKRVLogin::playgames, "PlayGames");
    bind(mBtn_Social, eKRVLogin::facebook, "FaceBook");
    bind(mBtn_Apple, eKRVLogin::apple, "Apple");
    bind(mBtn_Guest, eKRVLogin::guest, "Guest");
    if (mTxtVersion) mTxtVersion->SetText(GUtil::Version());
}

// ---- the title ---------------------------------------------------------------------------------------------------------

void Login::OnFirstFrame()
{
    PlayAnimator(TitleComes, [this] { mIsTouch = true; });
    AudioManager::Instance().PlayBGM("bgm_intro");
}

bool Login::PlayAnimator(std::string_view sname, std::function<void()> action)
{
    const Played played = PlayClip(*this, mAnimator, sname, action);
    // With no clip to wait for, the action runs now; otherwise the title would not start taking
    // touches, or a touch would not lead to StartLogin.
    if ((played == Played::NoClip || played == Played::NotActive) && action) action();
    return played == Played::Yes || played == Played::NotActive;
}

void Login::OnFrame()
{
    // Time counts only while a press holds the lock: with LOGINTIME at 1 and frames of 0.25 s the
    // buttons open again on the fourth. Before the first press mLoginTime is 0, so this does not
    // open them early.
    if (!mIsLoginInvalid && mLoginTime > 0 && (mUpdateLoginTime += Time::Delta()) >= mLoginTime)
    {
        mLoginTime = mUpdateLoginTime = 0;
        mIsLoginInvalid = true;
    }
    if (Keyboard::WentDown("Escape")) return PressBackKey();
    if (mIsTouch) SceneLoader::Instance().PrepareUI();
    const auto& touches = Touches::All();
    // A touch counts when the finger is lifted, and not while a popup is shown, so a tap meant for
    // the popup does not start the game.
    if (!mIsTouch || touches.empty() || touches.front().phase != Touch::Ended || PopupManager::Instance().IsShowPopup()) return;
    // Closed before the leaving clip starts, so another touch during the clip cannot begin a
    // second sign-in.
    mIsTouch = false;
    AudioManager::Instance().PlayEffect("ui_Intro_touch");
    PlayAnimator(TitleLeaves, [this] {
        KRV_Helper::Instance().AppsFlyer_EventLog("af_login");
        StartLogin();
    });
}

void Login::PressBackKey()
{
    PopupManager& popups = PopupManager::Instance();
    if (!popups.PopupBackButton()) popups.AskToQuit();
}

// ---- signing in --------------------------------------------------------------------------------------------------------

void Login::StartLogin()
{
    mIsLoginInvalid = true;
    if (KRV_Helper::Instance().ISTEST) return SignIn(true);
    StartGame_Scene();
    GUtil::TrySetActive(mGOBtnMgr, false);
}

void Login::SignIn(bool isReported)
{
    KRV_Helper& helper = KRV_Helper::Instance();
    // exchange clears the flag as it reads it, so the local sign-in is begun once per request and
    // a later call takes the ordinary way.
    if (std::exchange(helper.mIsReloadData, false)) return StartGame_LocalScene(helper.meCurKRVLogin);
    // If a choice is needed the buttons are shown and the rest waits for OnClickLogin; otherwise
    // the kind already known is used at once.
    const bool isAsked = helper.IsSelectLogin();
    GUtil::TrySetActive(mGOBtnMgr, isAsked);
    if (isAsked) return;
    if (isReported)
    {
        Report("account_check", "Existing");
        ReportFirst("New");
    }
    StartGame_Scene(helper.mHelperInfo.LOGINTYPE());
}

// Of players who came after that day; those before it were counted otherwise.
void Login::SetAnalyticsAccountCheck(const char* loginType)
{
    std::string begun;
    // A start time that is missing or cannot be read leads to no report.
    if (!RegistUtil::Read_String(PrefDefine::APP_START_DATETIME, begun)) return;
    const auto date = DateTime::Read(begun, "MM/dd/yyyy HH:mm:ss");
    if (date && *date >= DateTime::From(2021, 6, 6)) ReportFirst(loginType);
}

void Login::OnClickLogin(eKRVLogin kind, const char* label)
{
    // _isCreated is asked first, so a WebPacket that does not exist yet counts as no request under
    // way. This check can keep refusing presses after the LOGINTIME lock has run out.
    const bool isSigningIn = WebPacket::_isCreated() && !WebPacket::Instance().IsNoSend();
    if (!mIsLoginInvalid || isSigningIn) return;
    Report("account_check", "NEW");
    SetAnalyticsAccountCheck(label);
    AudioManager::Instance().PlayEffect("ui_click");
    mIsLoginInvalid = false;
    mLoginTime = LOGINTIME;
    // OfferAnotherTry can end a lock early and leave time on this counter. After a failure at 0.6
    // s the next lock would otherwise last just 0.4 s.
    mUpdateLoginTime = 0;
    StartGame_Scene(kind);
}

void Login::StartGame_Scene(eKRVLogin kind)
{
    OnUpdateCallBack();
    const auto success = WhileAlive(this, &Login::ChangeScene);
    const auto fail = WhileAlive(this, &Login::OfferAnotherTry);
    const auto error = WhileAlive(this, &Login::OnErrorCallBackLogin);
    KRV_Helper::Instance().Login(kind, success, fail, error);
}

void Login::StartGame_LocalScene(eKRVLogin kind)
{
    OnUpdateCallBack();
    const auto success = WhileAlive(this, &Login::ChangeScene);
    const auto fail = WhileAlive(this, &Login::OfferAnotherTry);
    // `fail` also stands in for the error callback, so an error here opens the buttons again
    // without the message that OnErrorCallBackLogin would show.
    KRV_Helper::Instance().LocalLogin(kind, success, fail, fail);
}

void Login::StartGame_Scene()
{
    OnUpdateCallBack();
    // A volume is applied only if one was stored; without the key AudioManager keeps the value it
    // has.
    if (float volume = 1; RegistUtil::IsKey(PrefDefine::VOLUMEEFFECT))
    {
        RegistUtil::Read_Float(PrefDefine::VOLUMEEFFECT, volume);
        AudioManager::Instance().SetVolumeEffect(volume);
    }
    if (float volume = 1; RegistUtil::IsKey(PrefDefine::VOLUMEBGM))
    {
        RegistUtil::Read_Float(PrefDefine::VOLUMEBGM, volume);
        AudioManager::Instance().SetVolumeBGM(volume);
    }
    WebPacket::Instance().Send_member_brasklogin(WhileAlive(this, &Login::ChangeScene));
}

void Login::ChangeScene() { SceneLoader::Instance().LoadScene("Battle", true, true); }

// After a sign-in that began by itself there are no buttons yet, and the title would take no touch ever again.
void Login::OfferAnotherTry()
{
    mIsLoginInvalid = true;
    // The buttons come back only where the player is to choose a sign-in, and not once the server
    // connection is reported as cut.
    const bool isLeaving = WebPacket::_isCreated() && WebPacket::Instance().ISDISCONNECTED();
    if (!isLeaving && KRV_Helper::Instance().IsSelectLogin()) GUtil::TrySetActive(mGOBtnMgr, true);
}

void Login::OnErrorCallBackLogin(const std::string& error)
{
    // The buttons are opened first because the lines below may return early. Being offline takes
    // precedence over the detail, and an error for which SignInDetail has nothing shows no
    // message.
    OfferAnotherTry();
    if (StartFailures::ShowIfOffline()) return;
    if (const auto detail = SignInDetail(error)) Screens::ShowMessage({.text = TextNotSignedIn, .added = *detail});
}

// ---- configuration and tables once more --------------------------------------------------------------------------------

void Login::StartLoginJson()
{
    mIsLoginInvalid = true;
    GLog::InitGuiLog(true);
    if (!KRV_Helper::Instance().ISTEST) GUtil::TrySetActive(mGOBtnMgr, false);
    const auto end = WhileAlive(this, [this] {
        GUtil::TrySetActive(mImgLoadingBg, false);
        // `false` leaves out the account reports, so signing in again after the tables does not
        // count the player twice.
        if (KRV_Helper::Instance().ISTEST) SignIn(false);
        else StartGame_Scene();
    });
    const auto update = WhileAlive(this, &Login::OnUpdateCallBack);
    // The error handler is static and touches no member, which is why it is passed without
    // WhileAlive.
    JsonConfigMgr::Instance().VerCheckDownLoadConfig(end, update, OnErrorCallBackJson);
}

void Login::OnErrorCallBackJson(const std::string& error) { StartFailures::ShowConfiguration(error); }

// OnLateFrame repeats this, so the bar follows the download and disappears when it ends; the calls
// in the sign-in methods bring it up to date at once.
void Login::OnUpdateCallBack()
{
    const JsonConfigMgr& config = JsonConfigMgr::Instance();
    if (mTxtGaugePercent) mTxtGaugePercent->SetText(config.ToStringCnt());
    if (mImgLoadingBar) mImgLoadingBar->fillAmount = config.CurRate();
    GUtil::TrySetActive(mImgLoadingBg, config.IsDownLoad());
}
