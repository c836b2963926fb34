// The studio's helper: all that the game asks of the phone's platform goes through this one object, from the sign-in to adverts
// and purchases. It is made when it is first asked for and outlives the scenes.
//
// What ends later answers by call-backs on a later frame:
//
//     success  the game server's word for it
//     fail     the game server has refused
//     error    the way there has failed; the text is one of KRVErrCode or of the connection
#pragma once

#include "base/Json.h"
#include "base/Text.h"
#include "engine/objects/Component.h"
#include "platform/studio/KRVLogin.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class Advert;
struct AdRequest;
class Sprite;
struct QXEventHandler;

class KRV_Helper : public Component
{
public:
    using CallBack = std::function<void(const std::string& text)>;
    using Done = std::function<void(bool isGood)>;
    using LoginAction = PendingLogin::Login;

    static KRV_Helper& Instance();

    // ---- start, in this order: analytics, InitListner, publisher, adverts, attribution; then the terms ----

    void InitHelper(Done _callback);        // without a phone it answers true at once
    void FA_Init(Done Callback_InitResult); // starts the statistics; false: there are none until the next start
    void InitListner();                     // hears what the publisher's platform tells by itself; before QXPlug_Init
    void OnDestory();                       // stops hearing it
    static void OnProfileChange(const std::string& msg); // these two only write to the log; no event calls them
    static void OnIncompletePurchase(const std::string& msg);
    void QXPlug_Init(bool useGamePlayIdLogin);
    void CheckCountryCode(CallBack handler); // mNationCode, from where the device is, else from the game's language

    // ---- who is signed in ----

    std::string QX_AC_Token; // the access token of the publisher's platform
    std::string QX_GuestID;  // the player's member id there
    std::string QX_UserNickName;
    std::string QX_Locale = "GO";                     // the country in which the player registered
    std::string mPrevQX_GuestID, mPrevQX_AC_Token;    // as they were when the last sign-in at the publisher began
    std::string mPrevQX_Locale, mPrevQX_UserNickName; // as they were before the last one that succeeded
    std::string mNationCode = "US";
    std::string mQXPlugLoginError; // what the publisher said to the last failed sign-in
    std::string mSNSLoginError;    // why the social network or the games service failed to sign in
    std::string mUserid;           // the present sign-in: the user's id, and what proves it to the game server
    std::string mToken;
    std::string mAuthcode;
    bool mIsHelperInit = false; // the publisher's platform has started
    bool ISTEST = true;         // the title signs in through this helper
    HelperInfo mHelperInfo;
    eKRVLogin meSetKRVLogin = eKRVLogin::none; // the kind asked for last
    eKRVLogin meCurKRVLogin = eKRVLogin::none; // the kind in use
    bool mIsReloadData = false;                // the next title loads another account with the sign-in at hand
    std::vector<eKRVLogin> mLstKRVLogin;       // every kind that opens the account

    // ---- signing in. `google`, `gamecenter` and `none` do nothing and answer nobody ----

    bool IsSelectLogin(); // the player has to choose how
    void Login(eKRVLogin kind, CallBack success, CallBack fail, CallBack error);
    void LocalLogin(eKRVLogin kind, CallBack success, CallBack fail, CallBack error); // with the game server alone
    void LogOut(eKRVLogin kind); // also deletes the player's settings; the next start signs in as `kind`, and with `none` it asks
    void ResetKRVLogin();        // signs out of the other services; the next start signs in as before
    void DeleteLocalData();

    void LoadInfo();
    void SaveInfo();
    void SetKRVLogin(eKRVLogin kind); // for the next start
    void SetCurToKRVLogin() { SetKRVLogin(meCurKRVLogin); }
    void SetSetToKRVLogin() { SetKRVLogin(meSetKRVLogin); }
    void SetPrevKRVLogin();
    void SetAutoLoginClear() { SetKRVLogin(eKRVLogin::none); }
    void SetKRVLogins(const std::vector<std::string>& types); // as the game server tells them
    void SetKRVLogins(const std::string& types);              // the same with commas between them
    bool CheckKRVLogins(eKRVLogin kind) const;                // true: the kind opens the account
    static std::string KRVToServer(eKRVLogin kind);           // the kind as the game server numbers it
    static std::string KRVToQXPlugin(eKRVLogin kind);         // and as the publisher names it
    std::string CURKRVTOSERVER() const { return KRVToServer(meCurKRVLogin); }
    bool IsDisconnect() const; // the device has no network

    void SetKRVLoginState(eKRVLoginState state) { meKRVLoginState = state; }
    bool IsKRVLoginState(eKRVLoginState state) const { return meKRVLoginState == state; }
    void SetCurKRVLogin(eKRVLogin kind) { meCurKRVLogin = kind; }
    std::vector<eKRVLogin> FindEnableLogin() const;
    void FailLogin();
    void OnTestLoginCallBack(eKRVLogin kind, const LoginValue& value); // by the game server's sign-in for tests

    // ---- with the publisher's platform alone ----

    void QXPlug_LoginGuest(Done callback);
    void QXPlugin_LoginFB(const std::string& serial, Done callback);
    void QXPlugin_LoginApple(const std::string& serial, Done callback);
    void QXPlugin_LoginPlayGames(const std::string& serial, Done callback);
    void QXPlugin_LoginGameCenter(Done callback);
    void QXPlugin_SyncLoginGamePlayIdGuest(Done callback);
    void QXPlugin_ConflictCheck(eKRVLogin kind, const std::string& serial, Done callback); // true: another player has this user
    void QXPlugin_Logout();
    void QXPlugin_AgreePolicy();

    // ---- one more sign-in for the account ----

    // Asks the game server whether the sign-in opens an account already. If not, it is linked; if so, the player chooses which of
    // the two accounts goes on.
    void LinkageLoginCheck(eKRVLogin kind, CallBack success, CallBack fail, CallBack error);
    void LinkageQXLogin(CallBack success, CallBack fail, CallBack error);
    void LinkageQXLoginAccountLinkage(CallBack success, CallBack fail, CallBack error);
    void LinkageQXLoginAccountOverwrite(const std::string& proc_type, CallBack success, CallBack fail, CallBack error);

    // ---- the other services ----

    void InitFaceBook(std::function<void()> init, CallBack fail);
    void FaceBookLogin(LoginAction login, CallBack fail);
    void FaceBookExpressLogin(LoginAction login, CallBack fail); // takes over a login that the phone has already
    void FaceBookLogOut();
    void FaceBookShareLink();
    void FaceBookLogAppEvent(const std::map<std::string, std::string>& parameters);

    void Init_PlayGames() {} // the local games service needs no configuration
    void PlayGamesLogin(LoginAction login, CallBack fail);
    void PlayGamesLogOut();
    std::string GetTokens() const;
    void Init_GPGS_AGC_WithoutBRASK(); // the games service by itself: its names, scores and achievements
    void GPGS_AGC_LogIn_WithoutBRASK();
    void GPGS_SignOut();
    void GPGS_AGC_GetUserNickName(CallBack callback);
    void GPGS_AGC_GetUserPic(std::function<void(const Sprite&)> callback);
    void GPGS_AGC_SendLeaderboardScore(int64_t score, const std::string& boardId);
    bool GPGS_AGC_UnlockAchievement(const std::string& achievId, float per);
    void GPGS_AddAchievement(const std::string& achievId, int increase);
    void GPGS_AGC_ShowAchievementUI();
    void GPGS_AGC_ShowLeaderboardUI(const std::string& boardId);

    void Init_GameCenter() {}
    void GameCenterLogin(LoginAction login, CallBack fail);
    void OnGCAuthCallback(bool success); // the game centre's answer, on a phone that has one
    void InitApple() {}
    void AppleLogin(LoginAction login, CallBack fail);
    void AppleCredential(CallBack fail);

    // ---- adverts for a reward ----

    void Init_AdMobRewardAds(std::function<void()> action); // runs when adverts can be loaded
    bool isVideoAdsAble() const;
    // In the scene "Battle" it answers once, true when the reward was earned. Elsewhere it may not answer at all.
    void ShowRewardedAds(Done _callBack);

    void Init_AdMobInterstitialAds(const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS);
    bool isViewInterAdsAble() const;
    void ShowInterAds();
    void Init_AdMobBannerAds(
        const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS, Vector2 _adSize, Vector2 _adPosition); // pixels
    void SetVisibleBannerAds(bool _setActive); // does nothing before the banner has loaded
    bool isBannerLoaded() const { return bool(bannerView); }

    using MediationExtra = std::pair<std::string, std::string>; // a name and a value for those who supply the adverts
    bool UseVungleMediation = false;                  // a wish for one more supplier; the local service has none to choose from
    void Add_AdsTestDeviceIDs(const std::string& id); // of a device that gets adverts for tests; once only
    void Add_AdsTestDeviceIDs(const std::vector<std::string>& ids);
    void ADMobTestDeivce(); // adds the studio's own devices, unless the advert service has started
    void Add_AdMobMediationExtra(const MediationExtra& extra) { AdsMediationExtras.push_back(extra); }
    void Add_InterAdMobMediationExtra(const MediationExtra& extra) { InterAdsMediationExtras.push_back(extra); }

    // ---- what the game tells of its players ----

    // A parameter is a text, a whole number or a fraction. Most events have those of WhoAndWhen, then what is their own.
    using Parameters = std::vector<std::pair<std::string_view, FormatArg>>;
    static Parameters WhoAndWhen();      // userID, Timestamp
    static Parameters WhoWhenAndLevel(); // and Level

    void FA_SetUserId(const std::string& _uid);
    void FA_SetUserProperty(const std::string& _property, const std::string& _value);
    void FA_LogEvent(std::string_view _eventName, const Parameters& parameters = {});
    void FA_LogEvent(std::string_view _eventName, std::string_view _paramKey, const FormatArg& _paramValue)
    {
        FA_LogEvent(_eventName, {{_paramKey, _paramValue}});
    }
    void FA_LogMenu(std::string_view menu, int64_t entry); // which entry of a menu was opened
    void FA_LogHero(int grade, int64_t source);            // a card has come: 1 by a merge, 3 for a new level, 4 as a gift
    void FA_LogEventPurchase(const std::string& _usdPrice);

    // To the service that knows which advert brought a player.
    void AppsFlyer_SendInfo(const std::string& _devKey, const std::string& _iosAppID); // starts it, once
    void AppsFlyer_Stop(bool _stop);
    void AppsFlyer_EventLog(const std::string& _eventName, const std::map<std::string, std::string>& _eventValue = {});

    // ---- consent, notifications, help ----

    void CheckPublisherPolicy(Done action); // false: the player has not accepted the terms
    void SetAdvertisePolicy(bool adTermsAgree, bool adNightAgree);
    void SetAdvertisePolicyLocal(bool TermsAgree, bool NightAgree);
    bool IsAdvertiseTerm() const;
    bool IsAdvertiseNightTerm() const;
    void SetLocalPush_Allow(bool _isAllow);
    void SetLocalPush(
        int64_t _afterMilliSec, const std::string& _title, const std::string& _msg, int _alarmId); // 0: the app's own id
    void CancelLocalPush(int _alarmId);
    void OpenCustomerCenter(bool IsBoardOrMailSend); // true: the support board; false: a letter
    void OpenPrivacy(bool isprivacy);                // true: the privacy page; false: the terms
    bool IsAgree_PolicyKRV() const;                  // KRV_Policy was agreed to

    // ---- the store ----

    // A purchase as the store tells it.
    struct Value
    {
        std::string purchase_id, user_payload, purchase_token, transaction_id, developer_payload, pay_id;
        std::string store_product_type, store_product_id;
        bool is_already_purchased = false;
        int32_t purchased_time = 0;
        std::string order_id;

        std::string Payload(int productId) const; // the text that the game sent with the purchase, else the product's number
        FIELDS(purchase_id, user_payload, purchase_token, transaction_id, developer_payload, pay_id, store_product_type,
            store_product_id, is_already_purchased, purchased_time, order_id)
    };
    struct Verify // as the platform sends it
    {
        Value value;
        int32_t response_code = 0;
        FIELDS(value, response_code)
    };

    // Pays for one product. The game server credits it next; only then is it finished, by its own ids. What is paid and not
    // finished comes back in each main scene.
    void IAP_PurchaseItem(const std::string& _product, const std::string& _userPayload,
        std::function<void(bool isPaid, const Value& purchase)> _callBack);
    void IAP_FinishPurchase(const std::string& _transactionId, const std::string& _payId);
    void IAP_Consume_NowPurchase(); // the last one paid for
    void IAP_RetryPurchase(std::function<void(bool isGood, const std::vector<Value>& unfinished)> _callBack);
    void IAP_RetryUnfinishedPurchase(bool _ckResult, const std::vector<Value>& _listUnFinish); // takes them to the game server
    void GetPriceLocal(); // of all products; the store answers later

    // ---- a popup with a picture of one of the publisher's other games ----

    void Init_MoreGame(float _moreGameImage_Width); // fetches the list of games and their pictures
    bool isLoadedMoreGame() const;
    bool isShowMoreGame() const;
    void ShowPopup_MoreGame();
    void ClickOpen_MoreGame(); // the store's page of the game that is shown
    void Close_MoreGame();
    void Retry_MoreGameRequest();

    // ---- requests to the web, one after the other. One that fails stops the queue until NetRequestRetry ----

    using FormFields = std::vector<std::pair<std::string, std::string>>;
    using NetCallBack = std::function<void(bool isGood, const Json& replyOrError)>;
    void NetRequestUrl(const std::string& _url, FormFields _sendData, NetCallBack _callBack); // without fields a GET
    void NetRequestRetry(bool _allow); // true: the failed request is sent again; false: all are dropped
    static std::string EscapeURL(std::string_view _url);
    void KRV_MailCS(const std::string& _gameTitle, const std::string& _uid, const std::string& _appVer); // a letter to support

    // ---- files in the user's folder; the two templates stand in KRV_Helper.Files.h ----

    template<class T> static void SaveBinaryFile(const T& _dataObj, const std::string& _filePath);
    template<class T> static std::optional<T> LoadBinaryData(const std::string& _path);
    static bool ExistBinaryFile(const std::string& _filePath);
    static void DeleteBinaryFile(const std::string& _path);
    static void SaveFilePersistentDataPath(std::string_view _fileBytes, const std::string& _fileName);
    static void DeletePersistentDataPathFile(const std::string& _fileName);

    // ---- life ----

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    struct LinkAnswers
    {
        CallBack success, fail, error;
    };

    static bool IsPhone();
    void BeginSignIn(eKRVLogin kind);
    void SignInWith(eKRVLogin kind, bool isAnew, const LoginAction& login, const CallBack& fail);
    void MakeLoginValue(eKRVLogin kind, const LoginValue& value); // mUserid, mToken and mAuthcode
    void SignInAtPublisher(eKRVLogin kind, Done callback);
    void SignInAtPublisher(const char* provider, const std::string& serial, Done callback);
    QXEventHandler AnswerOfPublisher(Done callback, bool hasNation = true);
    void OnLoginCallBack(eKRVLogin kind, const LoginValue& value, CallBack success, CallBack fail, CallBack error);
    void EnterGame(eKRVLogin kind, bool isCounted, CallBack success, CallBack fail, CallBack error);
    void OnLinkageCheckLoginCallBack(eKRVLogin kind, const CallBack& success, const CallBack& fail, const CallBack& error);
    LinkAnswers AnswersOfLink(eKRVLogin kind, const CallBack& success, const CallBack& fail, const CallBack& error);
    void CountLink(eKRVLogin kind);
    void End(const CallBack& answer, const std::string& text);

    void InitCallback(bool isStarted); // these hear the social network
    static void OnHideApp(bool isGameShown);
    void OnFaceBookAuthCallback(int error);
    static void OnFaceBookShareCallback(const std::string& error);
    Routine WaitForAuthenticationRoutine(int error);
    Routine PlayGamesIdToken();
    void AuthenticationFailed(int error);
    Routine TellGamesUser(float seconds, CallBack callback);
    bool ReportGame(const char* what, const std::string& id, const FormatArg& value);

    eKRVLoginState meKRVLoginState = eKRVLoginState::none;
    eKRVLogin mePrevKRVLogin = eKRVLogin::none;
    int mEntries = 0; // sign-ins that have reached the game server

    static constexpr double mAuthenticationWaitTimeSeconds = 1;
    PendingLogin mAction_FacebookInit, mAction_Facebook, mAction_PlayGames, mAction_GameCenter;
    bool mIsFacebookLogin = false, mIsPlayGamesLogin = false, mIsGameCenterLogin = false; // signed in through this helper
    bool isLoginGPGS_AGC = false;
    RoutineHandle mPlayGamesRoutine;

    void InitializeFirebase();
    bool mIsfirebaseInitialized = false; // statistics are taken
    bool mIsAppsFlyerInit = false, mIsAppsFlyerStopped = false;
    Done mAction; // waits for the terms

    void RequestRewarded();
    Routine RewardedDone(bool isEarned);
    void CountReward();
    void InterAdNew();
    void RequestBannerAds(Vector2 _adSize, Vector2 _adPosition);
    AdRequest RequestFor(const std::string& _adsUnitID_AOS, const std::string& _adsUnitID_IOS) const;
    std::string InterAdUnitId_AOS, InterAdUnitId_IOS, bannerAdUnitId_AOS, bannerAdUnitId_IOS;
    std::vector<std::string> AdsTestDeviceIDs;
    std::vector<MediationExtra> AdsMediationExtras, InterAdsMediationExtras; // only the latter go into a request
    std::shared_ptr<Advert> rewardVideo, interstitial, banner;
    Ref<SceneObject> bannerView; // none until it has loaded
    Done RewardAdsCompleted_;    // waits for the advert on the screen
    bool mIsAdmobInit = false;
    bool isRewardComplete_ = false;
    bool interstitialClosed = false; // the advert has just been closed; the next frame sees to it
    int RewardedRequestsTry = 0;     // failures in a row
    double fAdsTime_ = 0;            // game time of the first refusal; 0: none

    Routine IAP_RetryUnfinishedPurchase_Consume(std::vector<Value> _listUnFinish);
    void Deliver(const Value& purchase);
    std::shared_ptr<const Value> Dic_nowPurchase; // the last one paid for; none while the next is under way
    RoutineHandle mUnfinishedRoutine;
    bool isPacket = false; // one of them is at the game server

    struct MoreGames;
    Routine LoadImage_MoreGame();
    std::shared_ptr<MoreGames> mMoreGames; // none until Init_MoreGame

    struct NetRequestUrlData
    {
        std::string tag; // the address
        FormFields sendData;
        NetCallBack callBack;
    };
    Routine NetRequestUrlAccess();
    std::vector<NetRequestUrlData> NetRequestUrlList; // the first is under way, or has failed
    RoutineHandle mNetRoutine;
};
