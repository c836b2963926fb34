// Where the tour goes. What a finger can bring about is touched; the rest is opened as the game would open it.
#include "tools/show/Tour.h"

#include "base/Json.h"
#include "base/Text.h"
#include "base/storage/Files.h"
#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "features/news/PopupInspection.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/special/Popup1010SMerge.h"
#include "platform/local/PlatformSheet.h"
#include "platform/studio/KRV_Helper.h"
#include "rules/DataGlobal.h"
#include "startup/NativeFunctionHelper.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

#include <nlohmann/json.hpp>

namespace
{
// The account's monthly pack ends soon after it was shown: its automatic merging would change the board. The letters bring what
// the shop sells, and are named after that.
GivenAccount WellGrown()
{
    // Keys of the text table, which must be loaded before this is called.
    constexpr int TextOffYouGoPack = 731001, TextPouchOfDiamonds = 731022;
    JsonTableMgr& texts = JsonTableMgr::Instance();
    // The other methods lean on these values. The doubled 5 and 10 stand fifth and sixth, tenth
    // and eleventh among the cards, and Board drags just those slots onto each other. mail_seq is
    // the seq of the last letter, so a letter added here should raise it too.
    return {.stage = 521,
        .gold = 12345678,
        .dia = 54321,
        .cards = {1, 2, 3, 4, 5, 5, 7, 8, 9, 10, 10},
        .lane = {2105011, 2104005, 2204015, 2304028, 2404041},
        .heroes = {{2105011, 800}, {2104005, 380, 7}, {2204015, 400}, {2304028, 360, 2}, {2404041, 350}, {2101001, 50, 4},
            {2101003, 12, 3}, {2102007, 64, 1}, {2201014, 20, 2}, {2301027, 31}, {2302033, 77}, {2401040, 8}, {2303037, 150}},
        .more = R"({'nickname':'Russet', 'best':[640,230,45,0], 'first_join':false, 'attendance_taken':false,
            'offline_second':20000, 'monthly_until':'2035-01-03 10:00:33', 'battle_point':480, 'vip_point':1650,
            'savedata':{'profileindex':'44'},
            'return_point':148, 'tribe_stone':[900,420,77,5], 'enhance_stone':[900,420,77,5], 'cata_ticket':[2,0,0,1],
            'mail_seq':2, 'mail':[{'seq':1, 'item':'10002=650,10005=100', 'expire':'2035-01-30 00:00:00', 'title':')" +
            texts.GetString(TextPouchOfDiamonds) + R"('}, {'seq':2, 'item':'10002=1000,10022=200,10005=100,2303037=1',
                'expire':'2035-01-09 00:00:00', 'title':')" +
            texts.GetString(TextOffYouGoPack) + "'}]}"};
}
}

// Walks through the terms, the title and the choice of sign-in by touch, then cancels and signs in
// with the account from WellGrown. What greets that account follows, one popup after another.
void Tour::Arrival()
{
    // First of all, because it stops the server and starts it again.
    AddRivals();
    // Off before the first stop, so that the terms stay on the screen until the tour itself
    // touches Agree.
    player_.isAgreeing = false;
    Stop("terms", "until PlatformTerms wait 1");
    Stop("title", "touch PlatformTerms/Agree until Login/Touch wait 4");
    Stop("sign-in", "touch 540 960 until mBtn_Guest");
    Stop("sign-in-service", "touch mBtn_GamesService until PlatformSignIn");
    // Steps that need no stop of their own go straight to commands_. This one clears away the
    // sign-in sheet before SignIn.
    commands_("touch PlatformSignIn/Cancel wait 1 close");
    // The account decides what comes next: offline_second of 20000, which is 5 hours, 33 minutes
    // and 20 seconds, is there for the offline rewards, and attendance_taken is false for the
    // attendance.
    player_.SignIn(WellGrown());
    DataUserMgr::Instance().DataTime.MaxNormalCardMergeLevel = 5; // so that these cards are not shown off as new
    Stop("offline", "until PopupOfflineReword");
    Stop("offline-rewards", "touch Btn_Claim wait 2");
    // From here to the monthly reward, each stop presses the button that ends one popup and waits
    // for the next, so these stops can't change places.
    Stop("attendance", "touch PopupRewards/Btn_Ok until PopupAttendanceRewards");
    Stop("attendance-reward", "touch attenButton_ wait 2");
    Stop("welcome", "touch PopupRewards/Btn_Ok until PopupFirstReward");
    Stop("welcome-rewards", "touch mOKButton wait 2");
    Stop("monthly-reward", "touch PopupRewards/Btn_Ok until PopupDailyPackage wait 2");
    CloseAllWindows().ShowPopupStartPack();
    Stop("start-pack");
    CloseAllWindows().ShowPopupDailyState();
    // A reference, so that the assignments below change the game's own data and not a copy.
    DateTime& until = DataUserMgr::Instance().DataTime.MonthlyUtcTime;
    // Puts in the later date and keeps the former one: an end on 3 January becomes 29 January
    // while the popup is shown.
    const DateTime soon = std::exchange(until, until.AddDays(26));
    Stop("monthly-pack", "wait 0.4"); // before the server says again when it ends
    // Without this the pack would seem to run for 26 days more, and its automatic merging could
    // change the cards that Board counts on.
    until = soon;
}

// Writes one account file for each rival into the server's folder, to give the raid's ranking
// other names beside the player's.
void Tour::AddRivals()
{
    constexpr int ThisWeek = 3391; // of the raid, on the day when every Player begins
    constexpr struct
    {
        const char *name, *picture, *deck, *comment;
    } rivals[] = {{"Goldmane", "47", "2304028,2104005,2204015", "The rent is too high."},
        {"Lullaby", "31", "2204015,2404041", "Zzz…"}, {"Bamboo", "46", "2303037,2304028", "No hurry. More tea?"},
        {"GrandmasMustache", "7", "2104005", "Home by supper!"}, // no name can be longer
        {"Teapot", "30", "2204015", "Tea first."}, {"Lantern", "59", "2404041,2303037", "Who turned the lights off?"}};
    // The files are replaced while the server is down, and it starts again only when all are
    // written.
    player_.StopServer();
    // The number is file name, gsn and divisor in one. Six rivals get 2 to 7, so the files are
    // 2.json to 7.json.
    for (int number = 2; const auto& [name, picture, deck, comment] : rivals)
    {
        // The division makes the totals fall in the order of the list: Goldmane with number 2 gets
        // 48210400, Lantern with number 7 gets 13774400. The period must be the current week for
        // the totals to belong to this raid.
        const Json raid = {{"period", ThisWeek}, {"total", 96420800 / number}, {"deck", deck}, {"comment", comment}};
        const Json rival = {{"gsn", number}, {"nickname", name}, {"savedata", {{"profileindex", picture}}},
            {"best", {1900 / number, 300, 0, 0}}, {"raid", raid}};
        // The number may go up only here, after raid and rival have used it; otherwise the file
        // name and the gsn inside would differ.
        ReplaceFile(sandbox_.Folder() / Format("user/server/accounts/{0}.json", number++), rival.dump());
    }
    player_.StartServer();
}

// Shows the main screen and merges cards, then waits for a gift card, and ends with popups and the
// screen saver that are brought about by calls.
void Tour::Board()
{
    CloseAllWindows();
    Stop("main", "wait 5 touch 540 960 wait 2"); // the first owl card is shown off before it
    Stop("currencies", "touch cashPannel_/openHideBtn_");
    // The same button that opened the currencies is touched again to shut them, before the slot is
    // touched.
    Stop("line-up", "touch cashPannel_/openHideBtn_ touch Special_Slot_1");
    Stop("tribes", "touch tribeInfoBtn_");
    // Slots count from 1, so these are the two cards of level 5 from WellGrown.
    Stop("first-card", "close touch mTab_NewSpecial_/Close wait 1 drag GridCardSlot_5 GridCardSlot_6 wait 1");
    // The two cards of 10 from WellGrown. If its list of cards changes, these slot numbers must
    // change with it.
    Stop("closed-card", "wait 4 close drag GridCardSlot_10 GridCardSlot_11 until Ask");
    Stop("new-hero", "touch 540 960 wait 3");
    Stop("hot-deal", "touch 540 960 until PopupHotdeal");
    CloseAllWindows();
    const Tab_MergePanel& board = *TabManager::Instance().GetTabMergePannel();
    // The game puts the gift card on the board in its own time, so its place can be asked for only
    // after this wait.
    player_.WaitFor([&] { return board.IsEventCard(); }, 200);
    // The index counts from 0 and the slots from 1: index 7 is GridCardSlot_8.
    Stop("gift", Format("touch GridCardSlot_{0}", board.GetEventCardIndex() + 1));
    Stop("gift-odds", "touch mProbability");
    Stop("gift-reward", "back touch mBtn_Dia touch Btn_Dia wait 2");
    CloseAllWindows().ShowPopup1010SMerge();
    Stop("last-merge");
    // The same popup class as above, but built from another prefab.
    CloseAllWindows().AddCanvasPopup<Popup1010SMerge>(
        "Prefabs/2_UI/Popup/Popup_tuto_Smerge", PopupManager::Usual(), &Popup1010SMerge::SetProbabilityText);
    Stop("last-merge-taught");
    CloseAllWindows().ShowGuideNotice("210124", "220047");
    Stop("shining-card");
    CloseAllWindows();
    // Lowered so that the screen saver comes soon. The higher value below keeps it from covering
    // the stops that follow.
    BattleUIManager::Instance().SavingTimeSet(30);
    Stop("screen-saver", "until ScreenSaver");
    player_.Drag("ScreenSaver/handle", Vector2{900, 0});
    BattleUIManager::Instance().SavingTimeSet(3600);
}

// Goes down the shop's three lists, buying one pack and one product on the way, then on to the
// buffs and the passes.
void Tour::Shop()
{
    CloseAllWindows();
    Stop("shop-packs", "touch TogBtn/Shop");
    Stop("shop-packs-more", "scroll Package_501/Buy");
    // Scrolled to first, because an entry further down the list has to be in view to be touched.
    Stop("store", "scroll Package_1101/Buy touch Package_1101/Buy");
    Stop("daily-pack", "touch PlatformStore/Buy wait 2");
    Stop("shop-goods", "close touch ToGoods");
    Stop("shop-goods-more", "scroll Product_904/Buy");
    Stop("pay", "touch Product_904/Buy");
    Stop("bought", "touch Btn_Dia wait 2");
    Stop("merge-odds", "close touch probabilityBtn_");
    Stop("shop-vip", "close touch ToVip");
    // Levels 1 to 11. Level 12 is left out of the loop because it gets a stop of its own below.
    for (int level = 1; level < 12; level++) Glance(Format("shop-vip-{0}", level), Format("touch Vip_{0}", level));
    Stop("shop-vip-12", "touch Vip_12");
    Stop("buffs-cards", "touch TogBtn/Buffs");
    Stop("buffs-battle", "touch Lists/Battle");
    Stop("merge-pass", "back touch mergePassBtn_");
    // Nothing has to happen after a purchase here, hence the empty function.
    CloseAllWindows().ShowPopupEpicpassPurchease([] {});
    Stop("premium-pass");
    CloseAllWindows().ShowPopupPay();
    Stop("pay-without-server");
}

// Looks at a few heroes closely, then leafs through as many as there are, then does the same with
// the albums and ends with an exchange.
void Tour::Heroes()
{
    const int allHeroes = int(DataUserMgr::Instance().GetSpecialCardInfomationNoGrade().size());
    CloseAllWindows();
    Stop("heroes", "touch TogBtn/Heroes");
    Stop("grades", "touch GradeInfo");
    Stop("hero-at-the-top", "close touch MergeSpecialCardItem_0");
    Stop("hero", "touch Next touch Next");
    Stop("hero-values", "touch detailButton_");
    Stop("hero-story", "touch PopupHeroDetail/StoryTab");
    Stop("hero-start-over", "touch resetButton_");
    Glance("heroes-own", "back touch HeroTab");
    // Each pass goes on to the next hero, shows the story first and then the hero tab, so the next
    // pass starts from the hero tab again.
    for (int hero = 0; hero < allHeroes; hero++)
    {
        Glance("any-hero-story", "touch Next touch PopupHeroDetail/StoryTab wait 0.2");
        // One hero from the middle gets a full stop: with 40 heroes it is the pass with hero ==
        // 20. It is meant to be one the account lacks, so check it when the 13 heroes in WellGrown
        // or the list of all heroes change.
        if (hero == allHeroes / 2) Stop("hero-unmet", "touch HeroTab");
        else Glance("any-hero", "touch HeroTab wait 0.2");
    }
    Stop("albums", "close touch AlbumTab");
    Stop("album", "touch Album_1");
    Stop("album-story", "touch PopupHeroAlbum/StoryTab");
    // Album_1 has had its stop already. The loop asks for the album after the current one, so the
    // last is never opened: with Album_1 to Album_5 it opens 2, 3 and 4.
    for (int album = 2; player_.Sees(Format("Album_{0}", album + 1)); album++) // the last is still to come
    {
        // The wait after the scroll lets the list come to rest before the touch.
        Glance("any-album", Format("close scroll Album_{0} wait 1 touch Album_{0} wait 1", album));
        Glance("any-album-story", "touch PopupHeroAlbum/StoryTab");
    }
    Stop("exchange", "close touch ExchangeTab");
    // Two cards are chosen here. The question and the result below belong to this choice, so the
    // three stops stay together.
    Stop("exchange-chosen", "touch ExchangePannel/MergeSpecialCardItem_3 touch ExchangePannel/MergeSpecialCardItem_4");
    Stop("exchange-question", "touch exchangeButton_");
    Stop("exchange-result", "touch PopupNotice1/Btn_Confirm wait 2");
}

// Follows one dispatch from the choice of heroes to its rewards.
void Tour::Dispatches()
{
    CloseAllWindows();
    Stop("adventure", "touch TogBtn/Adventure");
    Stop("dispatches", "touch btn_Contents_01");
    Stop("dispatch", "touch itemButton_");
    Stop("dispatch-chosen", "touch autoSetBtn_");
    Stop("dispatches-under-way", "touch dispatchBtn_");
    // The clock is put forward instead of waiting for the heroes in real time, and the button for
    // the rewards shows that they are back.
    Stop("dispatches-home", "clock 1900 until GetButton_");
    Stop("dispatch-rewards", "touch GetButton_ wait 2");
}

// Begins with a "close" but touches no tab, so it counts on the adventure tab that Dispatches left
// open. Raid touches that tab itself.
void Tour::Catacomb()
{
    Stop("catacomb", "close touch btn_Contents_02");
    Stop("catacomb-entrance", "touch Grade3/Enter");
    Stop("deck",
        "touch enterButton_ until DeckHeroes touch DeckHeroes/GridSpecialCardSlot_1 touch DeckHeroes/GridSpecialCardSlot_2");
    // The wait lets the fight get going before the picture.
    Stop("catacomb-fight", "touch gameStartButton_ until pauseButton_ wait 15");
    Stop("catacomb-pause", "touch pauseButton_");
    // The fight is left through the pause window, not fought to its end.
    Stop("catacomb-result", "touch returnGameButton_ until PopupCatacombRewards wait 2");
    Stop("catacomb-entrance-again", "touch Btn_Ok until PageCatacomb touch Grade3/Enter");
    CloseAllWindows().ShowPopupTicketNotice(3);
    Stop("catacomb-ticket");
}

void Tour::Raid()
{
    CloseAllWindows();
    Stop("raid", "touch TogBtn/Adventure touch btn_Contents_03");
    Stop("raid-boss", "touch darkCrackBossInfo_");
    Stop("raid-rewards-last", "back touch darkCrackRewardInfo_");
    // The window opened by the stop before shows the last raid, and This switches it to the
    // present one.
    Stop("raid-rewards", "touch PopupWorldBossRewardInfo/This");
    Stop("raid-deck", "back touch darkCrackEnter_ until DeckHeroes touch DeckHeroes/GridSpecialCardSlot_1");
    Stop("raid-fight", "touch gameStartButton_ until pauseButton_ wait 10");
    // Nothing is touched here: the fight runs to its own end, and the popup with the rewards tells
    // when.
    Stop("raid-result", "until PopupWorldBossRewards wait 2");
    // The rivals written by AddRivals are there for this page.
    Stop("raid-ranking", "touch Btn_Ok until PageWorldBoss touch PageWorldBoss/Deck");
    Stop("raid-record", "touch darkCrackRecord_");
}

// Empties the mailbox, tries the taming with both outcomes, then opens the remaining popups by
// call.
void Tour::Menus()
{
    CloseAllWindows();
    Stop("mail", "back touch MailBtn_");
    Stop("letter", "touch comfirmBtn_");
    // Rewards are taken before the letters are deleted, and only then can the empty mailbox be
    // shown. A second run on the same account would find no letters.
    Stop("mail-rewards", "touch Shut touch entireReceiveBtn_ wait 2");
    Stop("mail-delete", "touch PopupRewards/Btn_Ok touch entireDeleteBtn_");
    Stop("mail-empty", "touch PopupNotice1/Btn_Confirm");
    Stop("menu", "close touch HideButton");
    Stop("taming", "touch TamingBtn_");
    Stop("taming-odds", "touch mProbability");
    Stop("taming-won", "back touch ExplorationItem0/getButton_ until mBtn_Confirm");
    // Goes right before the try it is meant for, since another roll in between would use up the
    // dice.
    player_.Order("{'seed':1}"); // dice with which the taming fails
    Stop("taming-lost", "touch mBtn_Confirm touch ExplorationItem1/getButton_ until mBtn_Retry");
    commands_("touch mBtn_Cancel");
    CloseAllWindows().ShowPopupQuest();
    Stop("quests");
    Stop("quests-daily", "touch PopupQuest/Tabs/Daily");
    CloseAllWindows().ShowPopupImmediate();
    Stop("rush");
    CloseAllWindows().ShowPopupEfficiency();
    Stop("boosts");
    CloseAllWindows().ShowPopupAd();
    // The advert is shown twice, once while it runs and once when the reward is earned.
    Stop("advert", "wait 3");
    Stop("advert-watched", "until PlatformAdvert/Earned");
    // Ends the advert by its own button, so that it doesn't lie over the next stop.
    commands_("touch PlatformAdvert/Earned");
    CloseAllWindows().ShowPageNothingAds();
    Stop("no-advert");
    CloseAllWindows().ShowPopupEvent();
    Stop("events");
    CloseAllWindows().ShowPopupFriend();
    Stop("friends");
    CloseAllWindows().ShowPopupRanking();
    Stop("ranking");
}

// Touches its way through the profile window and opens by call what belongs to the account:
// language, link, change of account and leaving.
void Tour::Profile()
{
    CloseAllWindows();
    Stop("profile", "touch TopMenu/Profile");
    Stop("account", "touch PopupSetting_Update/Tabs/Account");
    Stop("settings", "touch PopupSetting_Update/Tabs/Settings");
    Stop("profile-pictures", "touch profileBtn_");
    Stop("name", "back touch nameBtn_");
    CloseAllWindows().ShowPopupSettingLanguage();
    Stop("language");
    CloseAllWindows().ShowPopupSettingAccountLink();
    Stop("link");
    // Set before the popup is opened, so that it finds this kind of sign-in.
    KRV_Helper::Instance().meCurKRVLogin = eKRVLogin::playgames; // the sign-in of the other account
    CloseAllWindows().ShowPopupAccountSelect(120);
    Stop("other-account");
    // Shows the window both ways, first for an account that stays and then for one about to leave,
    // with a date 7 days from now.
    for (const bool isLeaving : {false, true})
    {
        CloseAllWindows().ShowPopupSecession(isLeaving, Clock::UtcNow().AddDays(7));
        Stop(isLeaving ? "leaving" : "leave");
    }
}

// Shows two pages for each topic of the guide.
void Tour::Guide()
{
    CloseAllWindows().ShowPopupGameGuide();
    Stop("guide");
    // The topic is the key of the table and names the pictures, as in topic-1 and topic-2. The row
    // itself isn't needed.
    for (const auto& [topic, row] : DataGlobal::LstGameGuide)
    {
        // Opened anew for each topic, so that one touch on the arrow leads to its second page.
        CloseAllWindows().ShowPopupGameGuideInfo(topic);
        Stop(topic + "-1");
        Stop(topic + "-2", "touch mBtnArrowR");
    }
}

// Opens the messages and questions that would otherwise need special circumstances, each on a
// cleared screen.
void Tour::Dialogs()
{
    // Keys of the text table, not texts.
    constexpr int TextNoDiamonds = 700017, TextToTheShop = 700119, TextOk = 602023;
    CloseAllWindows().ShowPopupReview();
    Stop("review");
    Stop("review-store", "touch Answers/Yes");
    // The first answer has used up the question, so it is opened again for the other one.
    CloseAllWindows().ShowPopupReview();
    Stop("review-letter", "touch Answers/No");
    CloseAllWindows().AskToQuit();
    Stop("quit");
    CloseAllWindows().ShowPopupNotify(PopupNotify::dialack, 60000, TextToTheShop, "", "");
    Stop("no-diamonds");
    CloseAllWindows();
    PopupInspection::ShowPopupInspection(true, "2035-01-03 10:00", "2035-01-03 14:00");
    Stop("maintenance");
    CloseAllWindows().AddCanvasPopup("Prefabs/2_UI/Popup/PopupNotification", PopupManager::Usual());
    Stop("announcement");
    CloseAllWindows().ShowPopupMessage({}, TextNoDiamonds, 1);
    Stop("toast", "wait 0.5");
    CloseAllWindows();
    Stop("tip", "touch cashPannel_/openHideBtn_ touch anStoneText_ wait 0.5");
    // Shuts the currencies again, as the same button opened them for the tip.
    commands_("touch cashPannel_/openHideBtn_");
    CloseAllWindows().ShowPopupMessageUp(TextNoDiamonds);
    Stop("rising-message", "wait 0.2");
    CloseAllWindows();
    PlatformSheet::Show("PlatformLoss", [](const auto&, const auto&) {});
    Stop("sign-in-lost");
    // The sheet is sent away by its own button before the alert is opened.
    commands_("touch PlatformLoss/Go");
    JsonTableMgr& texts = JsonTableMgr::Instance();
    NativeFunctionHelper::sharedInstance().ShowPopup("Brindlemoor", texts.GetString(TextToTheShop), texts.GetString(TextOk), {});
    Stop("alert");
    // Leaves the screen free for Return.
    commands_("touch PlatformAlert/First");
}

// Loses the stage on purpose to bring up the advice, and follows it to the choice of lands. It
// suits the end of a tour, because the lands have no way back.
void Tour::Return()
{
    CloseAllWindows();
    // The lane has to run at its usual speed again for the loss to take its course.
    UnitBaseManager::Instance().ResetSpeed();
    player_.Wait(3);
    // After three seconds of fighting, the shown lane's units are struck down, which is what makes
    // the advice come.
    UnitBaseManager::Instance().ShownLane().SetAllDead(0);
    Stop("advice", "until PopupAlarm");
    Stop("return", "touch PopupAlarm/Return");
    Stop("lands", "touch mBtn_Return until PageStageSelect wait 2");
    Stop("land", "touch StageSelectListItem_1/Door");
}
