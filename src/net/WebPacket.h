// Talks to the game server: one request at a time, in the order in which they were asked for. Every kind of packet has its
// sender, Send_<packet>(its own arguments, success, fail, error):
//
//     success  the result of a good reply, which is applied by then; "0" at once when nothing is sent: ask IsReply() first thing
//     fail     the code of a refusal, after the game has mended what it had wrong; once more "webreset" when a list came anew
//     error    a WebErrCode when the exchange has failed, or at once when it asks for what the day before had
//
// Nobody is called when a request of the kind is under way already, so ask IsSendPacket before a button or a card is locked
// for it; nor when the connection is given up, since the game then leaves the scene.
#pragma once

#include "base/Json.h"
#include "engine/system/Web.h"
#include "rules/packets/Packet.h"
#include "scene/Instance.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Image;
struct SendPacket;
struct WebErrorCode;
struct cblock;
enum class eAchievement;
enum class eDaily;
enum class eDataBuff;

class WebPacket : public GSingleton<WebPacket>
{
public:
    using CallBack = std::function<void(const std::string& result)>;

    static constexpr int RETRYMAX = 4;         // attempts, the first one included
    static constexpr float RETRYTIME = 1;      // seconds of game time before each repeat
    inline static float ANSWERTIME = 10;       // real seconds without a byte from the server that end an attempt
    static constexpr float DISCONNECTTIME = 5; // seconds without a network before the connection is given up
    static constexpr double LASTSAVETIME = 3;  // real seconds that a player who leaves waits for his last save
    static constexpr int LOGINFAILMAX = 2;     // logins that may fail before the app ends
    static constexpr float PINGTIME = 10;
    static constexpr float SAVETIME = 50; // real seconds between full saves: a crash loses no more than that
    static constexpr float LATENCYTIME = 300;

    inline static std::string WEB_URI; // of the game server; the remote configuration names it
    std::string mGSN = "0";            // the account's number; the login gives it, and the session
    std::string mSessionId = "0";

    // ---- how things stand ----

    static bool IsReply(); // false: nothing is sent, and success call-backs hear "0" without an answer
    template<class Request> static bool IsSendPacket() { return _isCreated() && Instance().IsSendPacket(KindOf<Request>()); }
    bool IsNoSend() const { return !IsRetry() && mRetryCnt == 0; } // nothing is under way, nor waits for the network
    bool IsCancelPacket() const;                                   // the request in flight may be aborted for another
    bool IsOvertaken() const; // another request went out between two attempts of the one that is being answered
    bool IsRetry() const { return meWebState != eWebState::None || IsDisconnectCheck(); } // a new request would have to wait
    bool IsRetryCnt() const { return mRetryCnt > 0 && mRetryCnt < RETRYMAX - 1; }         // a repeat, but not the last
    bool IsReSend() const { return mRetryCnt < RETRYMAX; }                                // another attempt is left
    bool IsDisconnectCheck() const { return mDisconnectTime > 0; }                        // the network is waited for

    // Connected: the player's state is loaded, and nothing was given up.
    bool ISWEBCONNECT() const { return mIsWebConnect && !mIsDisconnected; }
    bool ISDISCONNECTED() const { return mIsDisconnected; }

    void SetPingCheck() { mPingTime = PINGTIME; } // the board is there: its state can be reported
    void ClearPingCheck() { mPingTime = 0; }
    void SetDisconnect();   // gives the connection up, with all requests
    void ResetDisconnect(); // forgets account, session and requests, as before any login
    void SetSNSVerifyFail() { mSNSVerifyFail++; }
    bool IsSNSVerifyFail() const { return mSNSVerifyFail >= LOGINFAILMAX; } // true: too often to go on
    bool IsSNSVerifyFailState() const { return mSNSVerifyFail > 0; }        // true: a sign-in was refused; ask anew

    // ---- out of the scene, a moment later ----

    void RoutineFailWebPacketPatch(std::function<void()> leaving = {}); // to the start of the game; `leaving` after a last save
    void RoutineFailWebPacketLogin();

    // The text behind an address; the error is the name of the answer's status.
    static void DownLoad(const std::string& url, CallBack response, CallBack error);
    static void DownloadingImage(const std::string& uri, Ref<Image> image); // shows it there, and keeps it as "NoticeImage"

#define CALL_BACKS CallBack success = {}, CallBack fail = {}, CallBack error = {}

    // ---- signing in, and loading the player ----

    void Send_member_brasklogin(CALL_BACKS); // with the device alone; only a server for tests lets it in
    void Send_member_brasklogin(const std::string& member_type, const std::string& member_id, const std::string& user_id,
        const std::string& brasktoken, const std::string& access_token, const std::string& auth_code, CALL_BACKS);
    void Send_member_loginbrask(const std::string& member_type, const std::string& member_id, const std::string& user_id,
        const std::string& brasktoken, const std::string& access_token, const std::string& auth_code, CALL_BACKS);
    void Send_member_login(CALL_BACKS);
    void SendGameLoad(CALL_BACKS); // fetches all that the player's state needs, list after list
    void Send_game_loadall(CALL_BACKS);
    void Send_stage_game_start(CALL_BACKS);
    void Send_Start(CALL_BACKS); // fetches the shop and the buffs anew

    // ---- what the game reports by itself ----

    void Send_End(CALL_BACKS); // saves all of the player, before the game is left
    void Send_game_ping(CALL_BACKS);
    void Send_game_pingtest(CALL_BACKS);
    void Send_check_latency(const std::string& ip, int time, CALL_BACKS);
    void Send_game_savedata(CALL_BACKS);
    void Send_game_savecheck(CALL_BACKS);
    void Send_game_saveall(CALL_BACKS);
    void Send_game_reset(CALL_BACKS);

    // ---- heroes ----

    void Send_hero_mergenormal(CALL_BACKS);
    void Send_hero_mergespecial(int heroid1, int heroid2, CALL_BACKS);
    void Send_hero_levelup(int64_t hero_inst_id, int level, CALL_BACKS);
    void Send_hero_upgrade(int64_t hero_inst_id, CALL_BACKS);
    void Sned_hero_reset(int64_t herouid, CALL_BACKS);
    void Send_hero_exchange(int64_t herouid1, int64_t herouid2, CALL_BACKS);
    void Send_hero_taminglist(int type, CALL_BACKS);
    void Send_hero_tamingrenewal(int type, CALL_BACKS); // 0 free, 2 after an advert
    void Send_hero_taming(int slot, int now_yn, CALL_BACKS);

    // ---- stages, buffs, boosts ----

    void Send_stage_bossclear(int bossstage, CALL_BACKS);
    void Send_stage_stagereturn(int type, CALL_BACKS); // 0 plain, 1 doubled for diamonds
    void Send_stage_returntribe(CALL_BACKS);
    void Send_stage_stagerush(int type, int fromstage, CALL_BACKS); // 0 free, 1 for diamonds, 2 after an advert
    void Send_stage_ranking(int tribe, CALL_BACKS);
    void Send_buff_list(CALL_BACKS);
    void Send_buff_levelup(eDataBuff edatabuff, CALL_BACKS);
    void Send_game_efficiency(int type, int usehow, CALL_BACKS); // 1 for diamonds, 2 after an advert, 5 free
    void Send_game_offreward(int type, CALL_BACKS);              // 1 plain, 2 doubled for diamonds

    // ---- gifts, quests, mail ----

    void Send_combo_reward(int combo, CALL_BACKS);
    void Send_gift_card(int how, CALL_BACKS);
    void Send_gift_box(CALL_BACKS);
    void Send_game_tutorial(int currentID, int useItem, CALL_BACKS);
    void Send_first_joingift(CALL_BACKS);
    void Send_attendance_day(CALL_BACKS);
    void Send_attendance_reward(CALL_BACKS);
    void Send_quest_list(CALL_BACKS);
    void Send_quest_dailylist(CALL_BACKS);
    void Send_quest_achivelist(CALL_BACKS);
    void Send_quest_dailyreward(eDaily edaily, CALL_BACKS);
    void Send_quest_achivereward(eAchievement eachievement, CALL_BACKS);
    void Send_quest_save(CALL_BACKS);
    void Send_quest_dailysave(CALL_BACKS);
    void Send_quest_achivesave(CALL_BACKS);
    void Send_post_list(int type, int seq, CALL_BACKS); // 0 from the start, 1 after that mail; success comes with the last page
    void Send_post_read(int seq, CALL_BACKS);
    void Send_post_readall(CALL_BACKS);
    void Send_post_delall(CALL_BACKS);

    // ---- shop, pass, VIP ----

    void Send_shop_info(CALL_BACKS);
    void Send_shop_buyitem(int id, CALL_BACKS);
    void Send_shop_buycashcheck(int id, CALL_BACKS);
    void Send_shop_buycash(
        int id, const std::string& payload, const std::string& payid, const std::string& purchase_token, CALL_BACKS);
    void Send_shop_retrypurchase(
        int id, const std::string& payload, const std::string& payid, const std::string& purchase_token, CALL_BACKS);
    void Send_shop_battlepass(CALL_BACKS);
    void Send_shop_battlepassreward(int id, int type, CALL_BACKS); // 0 free, 1 paid
    void Send_shop_vip(CALL_BACKS);
    void Send_shop_vipreward(int id, CALL_BACKS);

    // ---- explorations, catacomb, raid ----

    void Send_explore_list(CALL_BACKS);
    void Send_explore_dispatch(const std::vector<int>& lstid, CALL_BACKS);
    void Send_explore_reward(int explore_id, CALL_BACKS); // 0: every finished one
    void Send_catacomb_list(CALL_BACKS);
    void Send_catacomb_start(int grade, CALL_BACKS);
    void Send_catacomb_end(int grade, CALL_BACKS);
    void Send_catacomb_sweep(int grade, CALL_BACKS);
    void Send_catacomb_buyticket(int grade, CALL_BACKS);
    void Send_worldboss_ranking(CALL_BACKS);
    void Send_worldboss_start(CALL_BACKS);
    void Send_worldboss_end(CALL_BACKS);
    void Send_worldboss_rewardinfo(CALL_BACKS);
    void Send_worldboss_rewardget(CALL_BACKS);
    void Send_worldboss_comment(const std::string& comment, CALL_BACKS);

    // ---- the account ----

    void Send_member_profile(CALL_BACKS);
    void Send_member_changenick(const std::string& nickname, CALL_BACKS);
    void Send_member_changelanguage(CALL_BACKS);
    void Send_member_changeicon(const std::string& icon, CALL_BACKS);
    void Send_membership_switching(int proctype, int member_type, CALL_BACKS);
    void Send_member_leave(int leave, CALL_BACKS); // 1 asks for the deletion, 0 takes that back
    void Send_member_accountCheck(const std::string& member_type, const std::string& user_id, const std::string& access_token,
        const std::string& auth_code, CALL_BACKS);
    void Send_member_accountlinkage(const std::string& member_type, const std::string& member_id, const std::string& user_id,
        const std::string& brasktoken, const std::string& access_token, const std::string& auth_code, CALL_BACKS);
    void Send_member_accountoverwrite(const std::string& proc_type, CALL_BACKS);

#undef CALL_BACKS

    void AwakeSelf() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    using Exchange = std::shared_ptr<SendPacket>;
    enum class eWebState
    {
        None,
        Send,
        Receive // an answer is being read and applied
    };
    using Sender = void (WebPacket::*)(CallBack success, CallBack fail, CallBack error);
    struct Answers
    {
        CallBack success, fail, error;
    };

    // What all senders share; see Ask.h.
    template<class Request, class Reply, class Fill, class Succeed>
    void Ask(const Answers& answers, bool (*take)(const Reply&), Fill fill, Succeed succeed);
    template<class Request, class Reply, class Fill> void Ask(const Answers& answers, bool (*take)(const Reply&), Fill fill);
    template<class Request, class Reply> void Ask(const Answers& answers, bool (*take)(const Reply&));
    bool MaySend(const PacketKind& kind, const Answers& answers);
    void Reset(SendPacket& exchange) const;

    bool IsSendPacket(const PacketKind& kind) const;
    bool IsBehindRepeat(const SendPacket& exchange) const;
    bool IsRetryCheck(const SendPacket& exchange);
    bool IsReady(const Exchange& exchange);
    void Send(const Exchange& exchange);
    Routine SendLater(Exchange exchange);
    void Post(const Exchange& exchange);
    void Receive(const Exchange& exchange, const WebAnswer& answer);
    void TakeReply(const Exchange& exchange, const recverror& reply);
    void MakePacketTime(const sendseq& request, const Json& reply);
    void OnFail(const Exchange& exchange, const WebAnswer& answer);
    void OnError(const Exchange& exchange, const char* kind);
    void GiveBack(const Exchange& exchange, const char* kind);
    void OnRetry(const Exchange& exchange);
    void OnDisconnect(const Exchange& exchange);
    void CancelPacketRetry();
    void SendNext();

    void SetWebState(eWebState state);
    void SetWebConnect();
    void InitPacekt();
    void ClearState();
    void ClearSend();
    bool IsNetworkBack();
    bool IsDue(float& counted, float period, float passed = Engine::FixedStepSeconds); // usually counts steps, not time

    void OnErrorReturnCallBack(const PacketKind& kind, std::string_view errortype, const std::string& error);
    void PacketError();
    void ShowError(const WebErrorCode& row);
    void LeaveBlocked(const cblock& block);
    void PacketCorrect(const PacketKind& kind, const recverror& reply, const CallBack& fail);
    Routine MoveScene(std::string scene);

    void SendInTurn(
        std::vector<Sender> senders, CallBack success, CallBack fail, CallBack error); // each after the success before
    void SendFirstLanguage(CallBack success, CallBack fail, CallBack error);           // of a player who has not begun yet
    void AskToStay();

    void CheckPing();
    Routine StartPing(std::string address);

    eWebState meWebState = eWebState::None;
    int mRetryCnt = 0; // failures of the present request
    int mSequence = 0;
    std::string mPrevPacketTime; // how the exchange before went; the next request tells it
    std::string mResponseData;   // the last answer
    std::vector<Exchange> mLstSendPacket;
    Exchange mCurSendPacket;
    std::vector<std::weak_ptr<SendPacket>> mHeldUp; // between two attempts, behind a repeated report, or without a network
    WebCall call_;
    std::weak_ptr<std::string> mShownAnswer; // one that could not be read, as long as a message shows it to the player

    bool mIsWebConnect = false;
    bool mIsDisconnected = false;
    float mDisconnectTime = 0; // seconds for which the network is waited for; 0 while it is there
    float mUpdateDisconnectTime = 0;
    int mLoginFailCnt = 0;
    int mSNSVerifyFail = 0;
    std::string mLoadedGSN; // the account whose state the game holds, or held last

    float mPingTime = 0; // seconds between two pings; 0: none is sent
    float mUpdatePingTime = 0;
    float mUpdateSaveTime = 0;
    float mUpdatePingLatency = LATENCYTIME;
    std::vector<std::string> mHostEntry; // addresses of the game server
    size_t mCurHostEntry = 0;
    RoutineHandle mHostCoroutine;
    RoutineHandle mMove; // to another scene
    // Runs before the scene changes. SetDisconnect may stop that change; then the next one does it.
    std::function<void()> mLeaving;
};
