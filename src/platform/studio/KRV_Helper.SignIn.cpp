// Signing in: with another service if the player likes, then at the publisher, then at the game server.
#include "platform/studio/KRV_Helper.h"

#include "base/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/system/Network.h"
#include "foundation/ConstUtil.h"
#include "foundation/storage/JsonUtil.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "platform/publisher/PropertyBuilder.h"
#include "platform/publisher/QXPlugController.h"
#include "platform/publisher/QXUtils.h"
#include "platform/publisher/VelmorPlusSettings.h"
#include "rules/DataGlobal.h"
#include "rules/quests/Quests.h"
#include "startup/tables/JsonConfigMgr.h"
#include "state/DataUserMgr.h"

#include <nlohmann/json.hpp>

using namespace VelmorPlus;

namespace
{
// What the publisher answers to a sign-in. Ids are numbers or texts.
struct PublisherLogin
{
    struct Member
    {
        std::string member_id, reg_nation, nickname;
        FIELDS(member_id, reg_nation, nickname)
    };
    struct Value
    {
        std::string access_token;
        Member member;
        FIELDS(access_token, member)
    };
    Value value;
    FIELDS(value)
};

struct Country
{
    std::string value;
    FIELDS(value)
};
}

// ---- the publisher's platform starts ----

void KRV_Helper::QXPlug_Init(bool useGamePlayIdLogin)
{
    if (mIsHelperInit) return;
    QXUtils::Log("QX::Init");
    VelmorPlusSettings& settings = VelmorPlusSettings::Instance();
    const bool isTest = JsonConfigMgr::Instance().mIsDqVersion;
    settings.targetServer = isTest ? Constants::TargetServer::BRASK_QA : Constants::TargetServer::BRASK_LIVE;
    settings.logLevel = isTest ? Constants::LogLevel::DEBUG : Constants::LogLevel::ERROR;

    PropertyBuilder properties(settings.velmorPlus.appId, settings.velmorPlus.appKey, settings.velmorPlus.appSecret);
    properties.TargetServer(settings.targetServer).LogLevel(settings.logLevel).ShareUdid(useGamePlayIdLogin).AndroidUseImei(true);
    properties.UseAnalytics(true).USE_Urlsession(true).UseRetryUnfinishedPurchaseOnLogin(false).AndroidMarket(
        settings.android.market);
    properties.AndroidScreenOrientation(settings.android.screenOrientation)
        .AndroidCsboardOrientation(settings.android.csboardOrientation);
    QXPlugController::Instance().Initialize(properties.ToJSON());
    mIsHelperInit = true;
    mQXPlugLoginError.clear();
    CheckCountryCode({});
}

void KRV_Helper::CheckCountryCode(CallBack handler)
{
    mNationCode = "US";
    const auto take = [this, handler](const std::string& nation) {
        mNationCode = nation.empty() ? ConstUtil::GetNation(DataGlobal::Language) : nation;
        if (handler) handler(mNationCode);
    };
    const auto success = [take](const std::string& reply) {
        Country country;
        JsonUtil::Parse<Country>(reply, country);
        take(country.value);
    };
    const auto fail = [take](const std::string&) { take(""); };
    QXPlugController::Instance().Request("/geoip/country/code/info", "", "GET", false, "", QXEventHandler{success, fail});
}

// ---- at the publisher ----

void KRV_Helper::QXPlug_LoginGuest(Done callback) { SignInAtPublisher("GUEST", "", std::move(callback)); }
void KRV_Helper::QXPlugin_LoginFB(const std::string& serial, Done callback)
{
    SignInAtPublisher("FB", serial, std::move(callback));
}
void KRV_Helper::QXPlugin_LoginApple(const std::string& serial, Done callback)
{
    SignInAtPublisher("APPLE", serial, std::move(callback));
}
void KRV_Helper::QXPlugin_LoginPlayGames(const std::string& serial, Done callback)
{
    SignInAtPublisher("PLAYGAME", serial, std::move(callback));
}

void KRV_Helper::SignInAtPublisher(const char* provider, const std::string& serial, Done callback)
{
    const QXEventHandler answer = AnswerOfPublisher(std::move(callback));
    QX_AC_Token.clear();
    QX_GuestID.clear();
    mQXPlugLoginError.clear();
    QXPlugController::Instance().LoginByProviderSNS(provider, serial, "", "", answer);
}

QXEventHandler KRV_Helper::AnswerOfPublisher(Done callback, bool hasNation)
{
    mPrevQX_GuestID = QX_GuestID;
    mPrevQX_AC_Token = QX_AC_Token;

    // Late: another sign-in has reached the game server meanwhile. Its token and ids must stay as they are.
    const auto isLate = [this, entries = mEntries] { return entries != mEntries; };
    const auto fail = [this, callback, isLate](const std::string& reply) {
        if (isLate()) return;
        QX_AC_Token.clear();
        QX_GuestID.clear();
        mQXPlugLoginError = QXUtils::WithoutSecrets(reply);
        LogError("Login fail \n{0}", mQXPlugLoginError);
        if (callback) callback(false);
    };
    const auto success = [this, callback, isLate, fail, hasNation](const std::string& reply) {
        if (isLate()) return;
        PublisherLogin login;
        JsonUtil::Fill(reply, &login, FieldsOf<PublisherLogin>(), JsonUtil::anyType);
        if (login.value.access_token.empty() || login.value.member.member_id.empty()) return fail(reply);
        QX_AC_Token = login.value.access_token;
        QX_GuestID = login.value.member.member_id;
        mPrevQX_Locale = QX_Locale;
        if (hasNation) QX_Locale = login.value.member.reg_nation;
        mPrevQX_UserNickName = std::exchange(QX_UserNickName, login.value.member.nickname);
        if (callback) callback(true);
    };
    return {success, fail};
}

void KRV_Helper::QXPlugin_LoginGameCenter(Done callback)
{
    const auto done = [this, callback](bool isGood) {
        if (!isGood) // the player stays who he was
        {
            QX_GuestID = mPrevQX_GuestID;
            QX_AC_Token = mPrevQX_AC_Token;
        }
        if (callback) callback(isGood);
        if (isGood) Init_GPGS_AGC_WithoutBRASK();
    };
    QXPlugController::Instance().LoginByGamePlayIdGuestCache(AnswerOfPublisher(done, false));
}

void KRV_Helper::QXPlugin_SyncLoginGamePlayIdGuest(Done callback)
{
    QXPlugController::Instance().LoginByGamePlayIdGuest(AnswerOfPublisher(std::move(callback), false));
}

void KRV_Helper::QXPlugin_Logout()
{
    QXPlugController::Instance().LogoutByProviderSNS();
    mQXPlugLoginError.clear();
}

void KRV_Helper::QXPlugin_AgreePolicy()
{
    QXPlugController::Instance().SetPublisherPolicy(true);
    QXPlugController::Instance().SetAdvertisePolicyLocal(true, false);
}

// ---- the whole road ----

void KRV_Helper::Login(eKRVLogin kind, CallBack success, CallBack fail, CallBack error)
{
    const bool isEntering = Scenes::ActiveName() == "Login" && WebPacket::_isCreated() && !WebPacket::Instance().IsNoSend();
    if (isEntering) return;
    LoadInfo();
    BeginSignIn(kind);
    LogInfo("Login : {0}", NameOf(kind));

    const auto isLate = [this, entries = mEntries] { return entries != mEntries; }; // another sign-in has got in meanwhile
    const CallBack refuse = [=, this](const std::string& text) {
        if (isLate()) return;
        SetKRVLogin(eKRVLogin::none);
        End(error, text);
    };
    const LoginAction signIn = [=, this](eKRVLogin service, const LoginValue& value) {
        if (isLate()) return;
        if (service == eKRVLogin::facebook || service == eKRVLogin::playgames) meCurKRVLogin = service;
        MakeLoginValue(service, value);
        meKRVLoginState = eKRVLoginState::brasklogin;
        const Done atPublisher = [=, this](bool isGood) {
            if (isGood) OnLoginCallBack(service, value, success, fail, error);
            else refuse(KRVErrCode::ERR_QXLOGIN);
        };
        SignInAtPublisher(service, atPublisher);
    };
    SignInWith(kind, false, signIn, refuse);
}

// Signs in at the service that the player has chosen. A guest needs none.
void KRV_Helper::SignInWith(eKRVLogin kind, bool isAnew, const LoginAction& login, const CallBack& fail)
{
    if (kind == eKRVLogin::guest && !isAnew) return login(kind, {});
    if (kind == eKRVLogin::facebook || kind == eKRVLogin::apple || kind == eKRVLogin::playgames)
        meKRVLoginState = eKRVLoginState::snslogin;
    if (kind == eKRVLogin::apple) AppleLogin(login, fail);
    if (kind == eKRVLogin::facebook)
    {
        const auto signIn = [=, this] {
            if (isAnew) FaceBookLogOut();
            FaceBookLogin(login, fail);
        };
        InitFaceBook(signIn, fail);
    }
    if (kind == eKRVLogin::playgames)
    {
        Init_PlayGames();
        if (isAnew) PlayGamesLogOut();
        PlayGamesLogin(login, fail);
    }
}

void KRV_Helper::SignInAtPublisher(eKRVLogin kind, Done callback)
{
    if (kind == eKRVLogin::guest) QXPlug_LoginGuest(std::move(callback));
    if (kind == eKRVLogin::facebook) QXPlugin_LoginFB(mUserid, std::move(callback));
    if (kind == eKRVLogin::apple) QXPlugin_LoginApple(mUserid, std::move(callback));
    if (kind == eKRVLogin::playgames) QXPlugin_LoginPlayGames(mUserid, std::move(callback));
}

void KRV_Helper::OnLoginCallBack(eKRVLogin kind, const LoginValue& value, CallBack success, CallBack fail, CallBack error)
{
    MakeLoginValue(kind, value); // a guest's are known only now
    EnterGame(kind, true, std::move(success), std::move(fail), std::move(error));
}

void KRV_Helper::LocalLogin(eKRVLogin kind, CallBack success, CallBack fail, CallBack error)
{
    mIsReloadData = false;
    LogInfo("LocalLogin : {0}", NameOf(kind));
    EnterGame(kind, false, std::move(success), std::move(fail), std::move(error));
}

void KRV_Helper::EnterGame(eKRVLogin kind, bool isCounted, CallBack success, CallBack fail, CallBack error)
{
    const auto refused = [this](const CallBack& answer) {
        return [this, answer](const std::string& text) {
            SetKRVLogin(eKRVLogin::none);
            End(answer, text);
        };
    };
    const auto entered = [=, this](const std::string& text) {
        SetKRVLogin(kind);
        if (isCounted) CountLink(kind);
        End(success, text);
    };
    meKRVLoginState = eKRVLoginState::gamelogin;
    mEntries++;
    WebPacket::Instance().Send_member_brasklogin(
        KRVToServer(kind), QX_GuestID, mUserid, QX_AC_Token, mToken, mAuthcode, entered, refused(fail), refused(error));
}

void KRV_Helper::OnTestLoginCallBack(eKRVLogin kind, const LoginValue& value)
{
    MakeLoginValue(kind, value);
    if (kind != eKRVLogin::guest && kind != eKRVLogin::facebook && kind != eKRVLogin::apple && kind != eKRVLogin::playgames)
        return;
    WebPacket::Instance().Send_member_loginbrask(KRVToServer(kind), QX_GuestID, mUserid, QX_AC_Token, mToken, mAuthcode);
}

void KRV_Helper::BeginSignIn(eKRVLogin kind)
{
    meSetKRVLogin = kind;
    mIsReloadData = false;
    mSNSLoginError.clear();
    MakeLoginValue(eKRVLogin::none, {});
}

void KRV_Helper::MakeLoginValue(eKRVLogin kind, const LoginValue& value)
{
    LoginValue taken = value;
    if (kind == eKRVLogin::guest) taken = {QX_GuestID, QX_AC_Token, ""};
    if (kind == eKRVLogin::apple)
    {
        RegistUtil::Read_String(PrefDefine::APPLE_ID_CREDENTIAL_USERID, taken.userId);
        RegistUtil::Read_String(PrefDefine::APPLE_ID_CREDENTIAL_TOKEN, taken.token);
    }
    mUserid = taken.userId;
    mToken = taken.token;
    mAuthcode = taken.authCode;
    if (kind != eKRVLogin::none) LogInfo("{0}: member {1}, user {2}", NameOf(kind), QX_GuestID, mUserid);
}

void KRV_Helper::CountLink(eKRVLogin kind)
{
    if (kind != eKRVLogin::guest) DataGlobal::AddQuestAchievement(eAchievement::link_account, 1);
}

void KRV_Helper::End(const CallBack& answer, const std::string& text)
{
    meKRVLoginState = eKRVLoginState::none; // first: the answer may begin the next sign-in
    if (answer) answer(text);
}

// ---- what the device remembers ----

bool KRV_Helper::IsSelectLogin()
{
    LoadInfo();
    return mHelperInfo.LOGINTYPE() == eKRVLogin::none;
}

void KRV_Helper::LoadInfo()
{
    mHelperInfo.Clear();
    RegistUtil::Read_String(PrefDefine::HELPERINFO, mHelperInfo.logintype);
}

void KRV_Helper::SaveInfo() { RegistUtil::Write_String(PrefDefine::HELPERINFO, mHelperInfo.logintype); }

void KRV_Helper::SetKRVLogin(eKRVLogin kind)
{
    mePrevKRVLogin = mHelperInfo.LOGINTYPE();
    mHelperInfo.SetKRVLogin(kind);
    SaveInfo();
}

void KRV_Helper::SetPrevKRVLogin()
{
    if (mePrevKRVLogin == eKRVLogin::none) return;
    mePrevKRVLogin = eKRVLogin::none;
    mHelperInfo.SetKRVLogin(eKRVLogin::none);
    SaveInfo();
}

void KRV_Helper::SetKRVLogins(const std::vector<std::string>& types)
{
    mLstKRVLogin.clear();
    for (const std::string& type : types)
        for (const eKRVLogin kind : {eKRVLogin::guest, eKRVLogin::playgames, eKRVLogin::apple, eKRVLogin::facebook})
            if (KRVToServer(kind) == type) mLstKRVLogin.push_back(kind);
}

void KRV_Helper::SetKRVLogins(const std::string& types)
{
    std::vector<std::string> list;
    for (const std::string_view type : Split(types, ',')) list.emplace_back(type);
    SetKRVLogins(list);
}

bool KRV_Helper::CheckKRVLogins(eKRVLogin kind) const
{
    return std::find(mLstKRVLogin.begin(), mLstKRVLogin.end(), kind) != mLstKRVLogin.end() || mHelperInfo.LOGINTYPE() == kind;
}

std::string KRV_Helper::KRVToServer(eKRVLogin kind)
{
    switch (kind)
    {
    case eKRVLogin::google:
    case eKRVLogin::playgames: return KRVErrCode::PLAYGAMES;
    case eKRVLogin::apple: return KRVErrCode::APPLE;
    case eKRVLogin::facebook: return KRVErrCode::FACEBOOK;
    default: return KRVErrCode::GUEST;
    }
}

std::vector<eKRVLogin> KRV_Helper::FindEnableLogin() const
{
    return {mHelperInfo.LOGINTYPE() == eKRVLogin::facebook ? eKRVLogin::playgames : eKRVLogin::facebook};
}

bool KRV_Helper::IsDisconnect() const { return !Network::IsReachable(); }

// ---- signing out ----

void KRV_Helper::FailLogin()
{
    if (meCurKRVLogin == eKRVLogin::playgames) PlayGamesLogOut();
    else if (meCurKRVLogin == eKRVLogin::facebook) FaceBookLogOut();
    SetPrevKRVLogin();
    meCurKRVLogin = mHelperInfo.LOGINTYPE();
}

void KRV_Helper::ResetKRVLogin()
{
    FaceBookLogOut();
    PlayGamesLogOut();
    mIsReloadData = false;
}

void KRV_Helper::LogOut(eKRVLogin kind)
{
    SetKRVLogin(kind);
    DeleteLocalData();
    QXPlugin_Logout();
    ResetKRVLogin();
}

void KRV_Helper::DeleteLocalData()
{
    for (const char* key : {PrefDefine::APP_START, PrefDefine::APP_START_DATETIME, PrefDefine::AD_FIRST,
             PrefDefine::AD_REWARD_COUNT, PrefDefine::EVENTCARD_FIRST_USE, PrefDefine::OFFLINE_REWARD_DAY,
             PrefDefine::VOLUMEEFFECT, PrefDefine::VOLUMEBGM, PrefDefine::SCREENSAVERBOOL, PrefDefine::SCREENSAVERIDX,
             PrefDefine::DONTSHOWNOTICETODAY, PrefDefine::LASTSHOWNOTICETIME, PrefDefine::LASTSHOWATTENDANCETIME,
             PrefDefine::LASTINAPPREVIEWINITDAY, PrefDefine::UNSEQ_GUIDE_TUTORIAL})
        RegistUtil::Delete_Key(key);
    DataUserMgr::Instance().DataTime.ClearTimer();
}
