/*
 * Signs a player in with a fixed account and leads it through a table of screens, saving a picture
 * of each and printing the flaws found on it. A row of the table is plain data: a name, the nodes
 * to touch and, for some screens, a function that opens them. GoTo carries out one row, and Survey
 * runs through the rows in order, keeping one set of the flaws already printed. The order of the
 * rows matters, because a row without an opener starts from whatever the row before it left on the
 * screen.
 */
#include "tools/show/Survey.h"

#include "base/DateTime.h"
#include "base/Text.h"
#include "battle/lane/UnitBaseManager.h"
#include "engine/objects/SceneObject.h"
#include "tools/show/Flaws.h"
#include "ui/main/PageManager.h"
#include "ui/popups/PopupManager.h"

#include <cstdio>
#include <set>

namespace
{
// A stop goes on from the one before it. One with an opener begins with all windows closed.
struct Stop
{
    const char* name;
    const char* touches; // nodes, with spaces between them; "back" is the key, "close" closes all windows
    // Runs after the windows are closed and before the touches. It is a plain function pointer, so
    // the lambdas in the table can't capture anything.
    void (*open)(PopupManager& popups) = nullptr;
};

// Moving or removing a row can break those after it: "shop-vip-level" touches Vip_1, which
// "shop-vip" brings up. A leading "close" clears the windows but chooses no tab, so "raid" and
// "catacomb" still build on the tab that "adventure" touched.
const Stop Stops[] = {
    {"main", ""},
    {"shop-packs", "TogBtn/Shop"},
    {"shop-goods", "ToGoods"},
    {"shop-vip", "ToVip"},
    {"shop-vip-level", "Vip_1"},
    {"buffs-cards", "TogBtn/Buffs"},
    {"buffs-battle", "Lists/Battle"},
    {"heroes", "TogBtn/Heroes"},
    {"hero", "MergeSpecialCardItem_0"},
    {"hero-story", "PopupHeroDetail/StoryTab"},
    {"albums", "close AlbumTab"},
    {"album", "Album_1"},
    {"album-story", "PopupHeroAlbum/StoryTab"},
    {"exchange", "close ExchangeTab"},
    {"adventure", "close TogBtn/Adventure"},
    {"dispatches", "btn_Contents_01"},
    {"dispatch", "itemButton_"},
    {"raid", "close btn_Contents_03"},
    {"raid-rewards", "darkCrackRewardInfo_"},
    {"catacomb", "close btn_Contents_02"},
    {"catacomb-entrance", "Grade3/Enter"},
    {"deck", "enterButton_"},
    {"merge-pass", "back close back mergePassBtn_"},
    {"mail", "close MailBtn_"},
    {"attendance", "close AttendanceBtn_"},
    {"profile", "close TopMenu/Profile"},
    {"settings", "PopupSetting_Update/Tabs/Settings"},
    {"account", "PopupSetting_Update/Tabs/Account"},
    {"profile-pictures", "profileBtn_"},
    {"menu", "close HideButton"},
    {"taming", "TamingBtn_"},
    {"quests", "", [](PopupManager& popups) { popups.ShowPopupQuest(); }},
    {"quests-daily", "PopupQuest/Tabs/Daily"},
    {"return", "", [](PopupManager& popups) { popups.ShowPopupReturn(); }},
    {"rush", "", [](PopupManager& popups) { popups.ShowPopupImmediate(); }},
    {"boosts", "", [](PopupManager& popups) { popups.ShowPopupEfficiency(); }},
    {"advice", "", [](PopupManager& popups) { popups.ShowPopupAlarm(); }},
    {"grades", "", [](PopupManager& popups) { popups.ShowPopupHeroGradeInformation(); }},
    {"tribes", "", [](PopupManager& popups) { popups.ShowPopupDeckTribeInfo(); }},
    {"last-merge", "", [](PopupManager& popups) { popups.ShowPopup1010SMerge(); }},
    {"odds-merge", "", [](PopupManager& popups) { popups.ShowPopupProbabilityMerge(); }},
    {"odds-gift", "", [](PopupManager& popups) { popups.ShowPopupProbabilityEventCard(); }},
    {"odds-taming", "", [](PopupManager& popups) { popups.ShowPopupProbabilityHeroTaming(); }},
    {"ticket", "", [](PopupManager& popups) { popups.ShowPopupTicketNotice(2); }},
    {"raid-boss", "", [](PopupManager& popups) { popups.ShowPopupWorldbossInfo(); }},
    {"raid-record", "", [](PopupManager& popups) { popups.ShowPopupWorldbossRecord(); }},
    {"guide", "", [](PopupManager& popups) { popups.ShowPopupGameGuide(); }},
    {"guide-notice", "", [](PopupManager& popups) { popups.ShowGuideNotice("210124", "220047"); }},
    {"start-pack", "", [](PopupManager& popups) { popups.ShowPopupStartPack(); }},
    {"epic-pass", "", [](PopupManager& popups) { popups.ShowPopupEpicpassPurchease([] {}); }},
    {"subscriptions", "", [](PopupManager& popups) { popups.ShowPopupDailyState(); }},
    {"language", "", [](PopupManager& popups) { popups.ShowPopupSettingLanguage(); }},
    {"name", "", [](PopupManager& popups) { popups.ShowPopupChangeName(); }},
    {"link", "", [](PopupManager& popups) { popups.ShowPopupSettingAccountLink(); }},
    {"other-account", "", [](PopupManager& popups) { popups.ShowPopupAccountSelect(120); }},
    {"leave", "", [](PopupManager& popups) { popups.ShowPopupSecession(false, DateTime{}); }},
    {"review", "", [](PopupManager& popups) { popups.ShowPopupReview(); }},
    {"quit", "", [](PopupManager& popups) { popups.AskToQuit(); }},
    {"no-advert", "", [](PopupManager& popups) { popups.ShowPageNothingAds(); }},
    {"lands", "", [](PopupManager&) { PageManager::Instance().ShowPageStageSelect(); }}, // last: it has no way back
    {"land", "StageSelectListItem_1/Door"},
};

void GoTo(Player& player, const Stop& stop)
{
    if (stop.open)
    {
        PopupManager::Instance().RemoveAllCanvasPopup(); // some ignore the back key
        player.Wait(0.7);
        player.CloseWindows();
        // The advice comes when a stage is lost, so it isn't there in every run and has to be
        // looked for first.
        if (player.CanTouch("PopupAlarm/mBtn_Cancel")) player.Touch("PopupAlarm/mBtn_Cancel"); // the lane has its own
        // Only now, since the closing above would take away a popup opened earlier.
        stop.open(PopupManager::Instance());
    }
    for (const std::string_view touch : Split(stop.touches, ' '))
    {
        // The two words are tested before any node, so a node of exactly that name can't be
        // touched from the table. An empty piece, from a row that touches nothing, is passed over.
        if (touch == "close") player.CloseWindows();
        else if (touch == "back") player.Back();
        else if (!touch.empty()) player.Touch(std::string(touch));
        // After each step, so that the next touch finds what this one opened. The four words of
        // "merge-pass" take 4 x 0.5 + 1 = 3 seconds in all.
        player.Wait(0.5);
    }
    player.Wait(1);
}
}

// Goes on after a flaw, so that one run tells about all the stops.
bool Survey(Player& player, const std::string& prefix)
{
    player.SignIn({.stage = 521,
        .gold = 12345678,
        .dia = 4321,
        .cards = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10},
        .lane = {2105011, 2104005, 2204015, 2103005, 9},
        .heroes = {{2105011, 800}, {2104005, 400}, {2204015, 400}},
        .more =
            "{'battle_point':480,'mail':[{'seq':1,'title':'Brindlemoor','item':'10002=50','expire':'2099-01-01 00:00:00'}]}"});
    // The first stop touches nothing and closes nothing, so an offer that opened after
    // CloseWindows would still cover it.
    player.Wait(3); // for the offers that greet him
    player.CloseWindows();

    // The text of the flaw is the key. It is printed with the name of the first stop that showed
    // it, and the same text at a later stop stays silent.
    std::set<std::string> told; // what lies behind a popup is seen again and again
    for (const Stop& stop : Stops)
    {
        UnitBaseManager::Instance().SetSpeed(0); // a lost stage would open its advice over any screen
        GoTo(player, stop);
        // The prefix is put before the name as it stands, so a folder needs its slash: "out/"
        // gives out/main.png, "out" gives outmain.png. With "-" the walk and the search for flaws
        // still take place.
        if (prefix != "-") player.Save(prefix + stop.name + ".png");
        for (SceneObject* top : SceneObject::Top()->Children())
            for (const std::string& flaw : FlawsOf(*top))
                if (told.insert(flaw).second) std::printf("%s: %s\n", stop.name, flaw.c_str());
    }
    // Nothing is ever taken out of the set, so it is empty only if no stop had a flaw.
    return told.empty();
}
