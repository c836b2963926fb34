// The other services that a player can sign in with. Each answers one of those who wait, the login or the failure, once; a second
// call before that takes the place of the first.
#include "platform/studio/KRV_Helper.h"

#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "engine/sprites/Sprite.h"
#include "engine/system/Platform.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "net/WebPacket.h"
#include "platform/local/EventLog.h"
#include "platform/local/SignInService.h"
#include "tables/JsonTableMgr.h"

namespace
{
LoginValue ValueOf(const SignInService& service)
{
    const SignInService::User& user = service.GetUser();
    return {user.id, user.token, user.authCode};
}

// The token is what counts, not the signed-in state: the games service can have a player signed in
// before his token is there.
bool IsProven(const SignInService& service) { return !service.GetUser().token.empty(); }
}

// ---- the social network ----

void KRV_Helper::InitFaceBook(std::function<void()> init, CallBack fail)
{
    SignInService& network = SignInService::Network();
    // The start has no login to report, so init is wrapped to fit a LoginAction and ignores both
    // arguments. This lets the start use the same one-time answer as the logins.
    mAction_FacebookInit = {[init](eKRVLogin, const LoginValue&) {
                                if (init) init();
                            },
        std::move(fail)};
    if (network.IsStarted()) return mAction_FacebookInit.Succeed(eKRVLogin::facebook, {});

    mIsFacebookLogin = false;
    network.Start([this](bool isStarted) { InitCallback(isStarted); }, OnHideApp);
}

void KRV_Helper::InitCallback(bool isStarted)
{
    if (isStarted) return mAction_FacebookInit.Succeed(eKRVLogin::facebook, {});
    LogWarning("the social network has not started");
    mAction_FacebookInit.Refuse(KRVErrCode::ERR_INIT);
}

// Game time stands still while the game is hidden. Coming back sets the scale to 1, whatever it
// was before.
void KRV_Helper::OnHideApp(bool isGameShown) { Time::SetScale(isGameShown ? 1 : 0); }

void KRV_Helper::FaceBookLogin(LoginAction login, CallBack fail)
{
    SignInService& network = SignInService::Network();
    mAction_Facebook = {std::move(login), std::move(fail)};
    // A token from an earlier sign-in is enough: the login is answered at once and the service
    // isn't asked again.
    mIsFacebookLogin = IsProven(network);
    if (mIsFacebookLogin) mAction_Facebook.Succeed(eKRVLogin::facebook, ValueOf(network));
    else network.SignIn([this](int error) { OnFaceBookAuthCallback(error); });
}

void KRV_Helper::OnFaceBookAuthCallback(int error)
{
    // 0 is success; other numbers serve as the id of the text to show.
    mIsFacebookLogin = error == 0;
    if (!mIsFacebookLogin)
    {
        LogInfo("User cancelled login");
        // Set before the refusal, so the text is ready when the caller's callback runs.
        mSNSLoginError = JsonTableMgr::Instance().GetString(error);
        return mAction_Facebook.Refuse(KRVErrCode::ERR_SNSLOGIN);
    }
    const LoginValue value = ValueOf(SignInService::Network());
    RegistUtil::Write_String(PrefDefine::FACEBOOK_ID_CREDENTIAL_USERID, value.userId);
    mAction_Facebook.Succeed(eKRVLogin::facebook, value);
}

void KRV_Helper::FaceBookExpressLogin(LoginAction login, CallBack fail)
{
    const SignInService& network = SignInService::Network();
    // A local answer instead of mAction_Facebook, so that a login still waiting there isn't
    // replaced. Without a token this one is refused at once, and no sign-in is started.
    PendingLogin express{std::move(login), std::move(fail)};
    if (IsProven(network)) express.Succeed(eKRVLogin::facebook, ValueOf(network));
    else express.Refuse(KRVErrCode::ERR_SNSLOGIN);
}

void KRV_Helper::FaceBookLogOut()
{
    // Signs out only when this helper counts the player as logged in; a second call does nothing
    // at the service.
    if (mIsFacebookLogin) SignInService::Network().SignOut();
    mIsFacebookLogin = false;
}

void KRV_Helper::FaceBookShareLink()
{
    const std::string link = Settings::Get("store_url");
    OnFaceBookShareCallback(Platform::OpenAddress(link) ? "" : "the link is no page");
}

void KRV_Helper::OnFaceBookShareCallback(const std::string& error)
{
    LogInfo("ShareLink {0}", error.empty() ? "success!" : "Error: " + error);
}

void KRV_Helper::FaceBookLogAppEvent(const std::map<std::string, std::string>& parameters)
{
    LocalPlatform::Report({"network", "fb_mobile_tutorial_completion", parameters});
}

// ---- the games service ----

void KRV_Helper::PlayGamesLogin(LoginAction login, CallBack fail)
{
    LogInfo("PlayGamesLogin");
    mAction_PlayGames = {std::move(login), std::move(fail)};
    mIsPlayGamesLogin = false;
    // A routine left from an earlier call would otherwise go on and answer the login that has just
    // been stored.
    mPlayGamesRoutine.Stop();
    SignInService& games = SignInService::Games();
    // In the verify-fail state even a signed-in player goes through SignIn again, instead of
    // handing on the token that he has.
    if (games.IsSignedIn() && !WebPacket::Instance().IsSNSVerifyFailState()) mPlayGamesRoutine = Start(PlayGamesIdToken());
    else games.SignIn([this](int error) { mPlayGamesRoutine = Start(WaitForAuthenticationRoutine(error)); });
}

// The service sometimes reports a failure and has the player signed in a moment later.
Routine KRV_Helper::WaitForAuthenticationRoutine(int error)
{
    const auto isSignedIn = [] { return SignInService::Games().IsSignedIn(); };
    // Ends when the player is signed in or the time is up, without saying which, so the state is
    // asked once more below. The reported error matters only if he still isn't signed in by then.
    co_await UntilWithin(mAuthenticationWaitTimeSeconds, isSignedIn);
    if (isSignedIn()) mPlayGamesRoutine = Start(PlayGamesIdToken());
    else AuthenticationFailed(error);
}

Routine KRV_Helper::PlayGamesIdToken()
{
    const auto isDecided = [this] { return IsProven(SignInService::Games()) || IsDisconnect(); };
    // Being signed in doesn't mean that the token has come. There is no time limit here: only the
    // token or a lost connection ends the wait.
    co_await Until(isDecided);
    // The token is tested rather than the connection, so a token that arrives just as the
    // connection drops still counts as a login.
    if (!IsProven(SignInService::Games()))
    {
        AuthenticationFailed(SignInService::TextNoNetwork);
        co_return;
    }
    mIsPlayGamesLogin = true;
    mAction_PlayGames.Succeed(eKRVLogin::playgames, ValueOf(SignInService::Games()));
}

void KRV_Helper::AuthenticationFailed(int error)
{
    mIsPlayGamesLogin = false;
    // The text must be in place before Refuse, whose callback may want to show it.
    mSNSLoginError = JsonTableMgr::Instance().GetString(error);
    LogInfo("PlayGames Login Fail : {0}", mSNSLoginError);
    mAction_PlayGames.Refuse(KRVErrCode::ERR_SNSLOGIN);
}

void KRV_Helper::PlayGamesLogOut()
{
    if (!mIsPlayGamesLogin) return;
    LogInfo("PlayGamesLogout");
    SignInService::Games().SignOut();
    mIsPlayGamesLogin = false;
}

std::string KRV_Helper::GetTokens() const
{
    // This may still be empty while the token is on its way; the warning below is only for a
    // player who isn't signed in.
    if (SignInService::Games().IsSignedIn()) return SignInService::Games().GetUser().token;
    LogWarning("접속되어있지 않습니다. 잠시 후 다시 시도하세요.");
    return "";
}

// ---- the games service by itself ----

void KRV_Helper::Init_GPGS_AGC_WithoutBRASK() { GPGS_AGC_LogIn_WithoutBRASK(); } // the local service needs no configuration

void KRV_Helper::GPGS_AGC_LogIn_WithoutBRASK()
{
    SignInService::Games().SignIn([this](int error) {
        // This flag, and not mIsPlayGamesLogin, opens the reports and the name query below. A
        // failure is only logged, as nobody waits for this sign-in.
        if (error == 0) isLoginGPGS_AGC = true;
        else LogWarning("The games service did not sign in: {0}", JsonTableMgr::Instance().GetString(error));
    });
}

void KRV_Helper::GPGS_SignOut()
{
    SignInService::Games().SignOut();
    LogInfo("The games service has signed out");
}

void KRV_Helper::GPGS_AGC_GetUserNickName(CallBack callback) { Start(TellGamesUser(10, std::move(callback))); }

void KRV_Helper::GPGS_AGC_GetUserPic(std::function<void(const Sprite&)> callback)
{
    const auto show = [callback](const std::string& name) {
        Sprite picture;
        // The name serves only as a sign that the user is known. Without one the callback still
        // runs, with an empty sprite.
        if (!name.empty()) ReadValue("RewardHeroIcon/peep", picture); // the local service has one picture for everybody
        if (callback) callback(picture);
    };
    Start(TellGamesUser(30, show));
}

// The service may need so many seconds until it knows the player's name. "" when it doesn't by then.
Routine KRV_Helper::TellGamesUser(float seconds, CallBack callback)
{
    std::string name;
    // Off the phone, or without the sign-in by itself, the callback gets "" at once and no time is
    // spent waiting.
    if (IsPhone() && isLoginGPGS_AGC)
    {
        // The end is fixed once. The loop reads the name before it looks at the clock, so a name
        // that is already known is returned without waiting a frame.
        const double end = Time::Now() + seconds;
        while ((name = SignInService::Games().GetUser().name).empty() && !Time::HasCome(end)) co_await NextFrame();
    }
    if (callback) callback(name);
}

bool KRV_Helper::ReportGame(const char* what, const std::string& id, const FormatArg& value)
{
    if (!IsPhone() || !isLoginGPGS_AGC) return false;
    // The value is sent as text, so that whole numbers and fractions take the same way: a score of
    // 1500 goes out as "1500". The true that follows says only that the report was handed over.
    LocalPlatform::Report({"games", what, {{"id", id}, {"value", Format("{0}", value)}}});
    return true;
}

void KRV_Helper::GPGS_AGC_SendLeaderboardScore(int64_t score, const std::string& boardId)
{
    if (ReportGame("score", boardId, score)) LogInfo("GPGS ReportScore {0}", true);
}

bool KRV_Helper::GPGS_AGC_UnlockAchievement(const std::string& achievId, float per)
{
    // Progress is capped at 100: 130 is reported as 100, while 40 stays 40.
    return ReportGame("achievement", achievId, std::min(per, 100.0f));
}

void KRV_Helper::GPGS_AGC_ShowAchievementUI() { ReportGame("achievements shown", "", 1); }
void KRV_Helper::GPGS_AGC_ShowLeaderboardUI(const std::string& boardId) { ReportGame("board shown", boardId, 1); }

void KRV_Helper::GPGS_AddAchievement(const std::string& achievId, int increase)
{
    // Steps of zero or less are dropped without a report.
    if (increase > 0) ReportGame("achievement step", achievId, increase);
}

// ---- services of the other phone ----

void KRV_Helper::GameCenterLogin(LoginAction login, CallBack fail)
{
    LogInfo("GameCenterLogin");
    mAction_GameCenter = {std::move(login), std::move(fail)};
    mAction_GameCenter.Succeed(eKRVLogin::gamecenter, {}); // this device has no game centre whose answer could be awaited
}

void KRV_Helper::OnGCAuthCallback(bool success)
{
    LogInfo("{0}", success ? "Authentication successful" : "GameCenter Login Error");
    if (!success) return mAction_GameCenter.Refuse(KRVErrCode::ERR_SNSLOGIN);
    // Flag and kind are set before the answer, so whoever waits for it already finds the new login
    // in place.
    mIsGameCenterLogin = true;
    meCurKRVLogin = eKRVLogin::gamecenter;
    mAction_GameCenter.Succeed(eKRVLogin::gamecenter, {});
}

void KRV_Helper::AppleLogin(LoginAction login, CallBack)
{
    LogInfo("AppleLogin");
    mSNSLoginError.clear();
    if (login) login(eKRVLogin::apple, {}); // MakeLoginValue reads the user from the preferences
}

void KRV_Helper::AppleCredential(CallBack fail)
{
    LogInfo("AppleCredential");
    // There is no good outcome here: a caller that passes a callback gets the credential error
    // before the method returns.
    if (fail) fail(KRVErrCode::ERR_CREDENTIAL);
}
