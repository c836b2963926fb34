// Opens popups. An opener knows the template, how the popup comes, and how it is set up; its last argument is told how the
// popup was closed: an int hears of each eClose, a bool or a text is its answer. It stands in the source file of its popup.
//
// The openers declared here are known to half the game, which is built anew when one is added. So a new popup declares its
// own, as a static operation: PopupInspection shows how.
#pragma once

#include "collections/KeyPairOfList.h"
#include "ui/PopupBaseManager.h"
#include "ui/popups/PopupNotice.h"
#include "ui/popups/PopupNotify.h"

class CardCreateInformation;
class DataHero;
class ExplorationTable;
class PopupReward;
enum class USE_DECK;
enum class eReward;
enum class eTribeType;
struct DateTime;
struct HeroAlbum;
struct OfflineTimeReward;
struct Post;
struct QuestAchievement;
struct QuestDaily;
struct ShopBattlePass;
struct ShopProduct;
struct ShopVip;
using RewardList = KeyPairOfList<int, int64_t>;

class PopupManager : public PopupInstance<PopupManager>
{
public:
    using Closed = std::function<void(int)>;
    using Answer = std::function<void(bool)>;
    using Word = std::function<void(const std::string&)>;

    // ---- what openers use ----

    // How most popups open: on the pile, growing and shrinking, before a backdrop; closed, they are gone.
    static PopupInfo Usual();
    static PopupInfo Usual(Closed closed);
    static PopupInfo Usual(Answer closed);
    static PopupInfo Usual(Word closed);
    template<class Action> static PopupInfo Still(Action closed) // the same without a movement
    {
        PopupInfo info = Usual(std::move(closed));
        info.appear = info.disappear = APPEAR_NONE;
        return info;
    }
    static Shown LogMenu(std::string_view menu, int64_t entry); // tells analytics which entry of a menu was opened
    template<class T = PopupBehaviour>                          // `name`: the template's
    void Open(const std::string& name, PopupInfo info, std::function<void(T&)> onCreate = {}, Shown onShow = {})
    {
        AddCanvasPopup<T>("Prefabs/2_UI/Popup/" + name, std::move(info), std::move(onCreate), std::move(onShow));
    }

    // ---- dialogs. The text of `messageid` takes the message into its places; with id 0 the message is all. The same question
    // isn't asked twice at a time: then only the first one is answered ----

    void ShowPopupNotify(PopupNotify::eNotifyType type, int64_t value, int messageid, const std::vector<std::string>& lstmessage,
        const std::string& addmessage, Answer closed, const Sprite& picture = {}); // none: that of the kind
    void ShowPopupNotify(PopupNotify::eNotifyType type, int64_t value, int messageid, const std::string& message,
        const std::string& addmessage, Answer closed = {})
    {
        ShowPopupNotify(type, value, messageid, std::vector{message}, addmessage, std::move(closed));
    }
    void ShowPopupNotify(PopupNotify::eNotifyType type, int messageid, const std::string& message = "",
        const std::string& addmessage = "", Answer closed = {})
    {
        ShowPopupNotify(type, 0, messageid, std::vector{message}, addmessage, std::move(closed));
    }
    void ShowPopupNotify(PopupNotify::eNotifyType type, int messageid, const std::vector<std::string>& lstmessage,
        const std::string& addmessage = "", Answer closed = {})
    {
        ShowPopupNotify(type, 0, messageid, lstmessage, addmessage, std::move(closed));
    }
    void AskToQuit(); // and quits on yes

    void ShowPopupNotice1(PopupNotice::eNoticeTxtType type, Answer closed = {});
    void ShowPopupNotice1(PopupNotice::eNoticeTxtType type, const std::string& value, Answer closed = {});
    // `value` is the id of the text, and `stakes` are the heroes who would be given away.
    void ShowPopupNotice1(PopupNotice::eNoticeTxtType type, int value, Answer closed = {}, const std::vector<int>& stakes = {});
    void ShowPopupNotice2(PopupNotice::eNoticeType type, Answer closed = {});
    void ShowPopupHeroNotice(PopupNotice::eNoticeType type, std::shared_ptr<CardInformation> data, Answer closed = {});
    void ShowPopupTamingNotice(PopupNotice::eNoticeType type, std::shared_ptr<HeroTaming> data, Answer closed = {});
    void ShowPopupTicketNotice(int grade, Answer closed = {}); // 1 to 4

    // ---- toasts. `playtime`: seconds; 0: until the next touch, one after the other. `args`: for the places of the text ----

    using Values = std::vector<FormatArg>;
    void ShowPopupMessage(Vector2 position, int messageid, float playtime, Closed closed = {}, const Values& args = {});
    void ShowPopupMessage(Vector2 position, int messageid, const std::string& addmessage, float playtime, Closed closed = {},
        const Values& args = {});
    void ShowPopupMessage(Vector2 position, const std::string& message, float playtime, Closed closed = {});
    void Remark(int messageid) { ShowPopupMessage({}, messageid, 0.5f); } // the usual one: short, in the middle of the screen
    // Beside an element, at that side of it; None: on it.
    void ShowPopupMessageTouch(
        ObjectOf recttransform, int messageid, eDirect edirect, float playtime, Closed closed = {}, const Values& args = {});
    void ShowPopupMessageTouch(ObjectOf recttransform, int messageid, const std::string& addmessage, eDirect edirect,
        float playtime, Closed closed = {}, const Values& args = {});

    void ShowPopupMessageUp(const std::string& message, Closed closed = {}); // rises, and is gone after half a second
    void ShowPopupMessageUp(int messageid, Closed closed = {});
    void AddMessage(const std::string& smessage); // rises when the one before it has gone
    void ClearMessage();

    // ---- the account and what the player hears from us ----

    void ShowPopupSettingLanguage(Closed closed = {});
    void ShowPopupSettingAccountLink(Word closed = {});     // "playgameslogin", "guest" ...: what was chosen
    void ShowPopupAccountSelect(int max, Word closed = {}); // "convert" or "continue"; `max`: the best stage of the other account
    void ShowPopupSecession(bool isleave, DateTime leavetime, Answer closed = {}); // `isleave`: its deletion is on the way
    void ShowPopupNotification(Answer closed = {}); // answers false at once when there is no announcement for today
    void ShowPopupReview(Answer closed = {});
    void ShowPopupProfile(Answer closed = {});        // name, rankings and settings
    void ShowPopupSettingProfile(Answer closed = {}); // the picture
    void ShowPopupChangeName(Answer closed = {});
    void ShowPopupMail(Closed closed = {});
    void ShowPopupEvent(Closed closed = {});
    void ShowPopupRanking(Closed closed = {});
    void ShowPopupFriend(Closed closed = {});

    // ---- the board. Here and below: where a template is missing, nothing opens and nobody is told ----

    using Card = std::shared_ptr<CardCreateInformation>;
    void ShowPopupPresent(Closed closed = {}); // the gift box
    void ShowPopupPresent(const Card& card, Answer closed = {});
    void ShowPopup1010SMerge(Answer closed = {});
    void ShowPopupProbabilityMerge(Answer closed = {});
    void ShowPopupProbabilityEventCard(Answer closed = {});

    // ---- stages ----

    void ShowPopupReturn(Closed closed = {});
    void ShowPopupImmediate(Closed closed = {});
    void ShowPopupEfficiency(Closed closed = {});
    void ShowPopupStage(eTribeType etribetype, Answer closed = {});
    void ShowPopupAlarm(Answer closed = {}); // after a lost stage; during a tutorial it answers false at once
    // Without a connection nothing opens and nobody is told.
    void ShowPopupOfflineReward(const std::shared_ptr<OfflineTimeReward>& offlinetimereward, Answer closed = {});

    // ---- heroes ----

    void ShowPopupHeroDetail(const Card& card, Closed closed = {});
    void ShowPopupHeroGradeInformation(Closed closed = {});
    void ShowPopupAlbumDetail(const std::shared_ptr<HeroAlbum>& _data, Answer closed = {});
    void ShowPopupProbabilityHeroTaming(Answer closed = {});

    // ---- dispatches, catacomb and raid ----

    void ShowPopupAdventureDispatch(const std::shared_ptr<ExplorationTable>& _data, Answer closed = {});
    void ShowPopupDeckTribeInfo(Closed _close = {});
    void ShowPopupCatacombEntrance(int _grade, Answer closed = {}); // 1 to 4
    void ShowPopupCatacombPause(USE_DECK _use, Answer closed = {});
    void ShowPopupCatacombResult(Answer closed = {});
    void ShowPopupWorldbossResult(Answer closed = {});
    void ShowPopupWorldbossInfo(Answer closed = {});
    void ShowPopupWorldbossRecord(Answer closed = {});
    void ShowPopupWorldbossRewardInfo(Answer closed = {});

    // ---- quests and guides ----

    void ShowPopupQuest(Closed closed = {});
    // Early in the tutorial it answers false at once; for those who want no answer it always opens.
    void ShowPopupAttendance(bool clickOpen, Answer closed = {});
    void ShowPopupFirstReward(Answer closed = {}); // once in a player's life; after that it answers false
    void ShowPopupGameGuide(Answer closed = {});
    void ShowPopupGameGuideInfo(const std::string& guideID, Answer closed = {});
    void ShowGuideNotice(const std::string& _titleIndex, const std::string& _contentIndex, Answer closed = {});

    // ---- the shop, offers and adverts ----

    void ShowPopupPay(Answer closed = {});
    void ShowPopupBattlePass(Closed closed = {});
    void ShowPopupEpicpassPurchease(std::function<void()> _action, Answer closed = {}); // `_action`: after the purchase
    void ShowPopupHotDeal(int _hotdeal, DateTime _startTime, Answer closed = {});
    void ShowPopupStartPack(Answer closed = {});
    void ShowPopupDailyState(Answer closed = {});
    void ShowPopupDailyPackage(const ShopProduct& shopproduct, Answer closed = {});
    void ShowPopupDailyPackageMonthly(bool isStart, Answer closed = {}); // `isStart`: the greeting goes on afterwards
    void ShowPopupAd(Answer closed = {});        // plays an advert, and answers true when it was watched to its end
    void ShowPageNothingAds(Answer closed = {}); // in place of an advert; true when the player has looked at all of it

    // ---- what the player has got, by where it came from. Those without a source show the server's last answer ----

    void ShowPopupReward(eReward _eRewardType, Answer closed = {});
    void ShowPopupReward(const QuestDaily& questdaily, Answer closed = {});
    void ShowPopupReward(const QuestAchievement& questachievement, Answer closed = {});
    void ShowPopupReward(const ShopProduct& shopproduct, Answer closed = {});
    void ShowPopupReward(const ShopBattlePass& shopbattlepass, bool isFree, Answer closed = {});
    void ShowPopupReward(const ShopVip& shopvip, Answer closed = {});
    void ShowPopupReward(const Post& post, Answer closed = {});
    void ShowPopupReward(const DataHero& datahero, Answer closed = {});
    void ShowPopupReward(ExplorationTable& explorationtable, Answer closed = {});
    void ShowPopupReward(const std::vector<std::shared_ptr<ExplorationTable>>& _lst, const RewardList& _item,
        const RewardList& _hero, Answer closed = {});
    void ShowPopupReward(const RewardList& _item, const RewardList& _hero, Answer closed = {});
    void ShowPopupRewardPostAll(Answer closed = {});
    void ShowPopupRewardOffline(Answer closed = {});
    void ShowPopupRewardAttendance(Answer closed = {});
    void ShowPopupRewardPresentCard(Answer closed = {});
    void ShowPopupRewardTutorial(Answer closed = {});
    void ShowPopupRewardGiftFirstJoin(Answer closed = {});
    void ShowPopupRewardExploration(Answer closed = {});
    void ShowPopupRewardCatacomb(bool IsSweep, Answer closed = {});
    void ShowPopupWorldBoss_RewardGet(Answer closed = {});

    using PopupBaseManager::AddCanvasPopup;
    SceneObject* AddCanvasPopup(std::string_view path, PopupInfo info, Created onCreate = {}, Shown onShow = {}) override;
    void AwakeSelf() override { Reset(); }

private:
    static PopupInfo Notice(const std::string& question, Answer closed);
    void OpenReward(Answer closed, std::function<void(PopupReward&)> fill);
    void ShowToast(const FormatArg& message, const std::string& addmessage, const Values& args, float playtime, Closed closed,
        Vector2 position, ObjectOf target = nullptr, eDirect edirect = eDirect::None);
    template<class Message> void ShowRising(const Message& message, Closed closed);
    Routine TimerMessage(float seconds);

    std::vector<std::string> mLstMessage;
    float mMessageTimer = 0.5f;
    RoutineHandle mRoutine;
};
