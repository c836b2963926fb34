// The ways that the wild player knows by heart: to what lies too many right touches deep for chance, and home again.
#include "tools/player/Wild.h"

#include "base/Text.h"
#include "engine/Engine.h"
#include "engine/Touches.h"
#include "engine/objects/Scenes.h"
#include "engine/widgets/Control.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "net/WebPacket.h"
#include "rules/DataGlobal.h"
#include "tools/player/Sight.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
// A step is a node to touch, in which {0} stands for a small number, and "a|b" for either; "a*" is touched until the next step is
// in reach. A number is so many seconds of rest, "week" lets one pass, "gift" is the gift card on the board, and "type", "home"
// and "behave" are those deeds.
const std::string ModeFight = " DeckHeroes/GridSpecialCardSlot_1 DeckHeroes/GridSpecialCardSlot_{0} gameStartButton_"
                              " pauseButton_|30|65|65|65 retryButton_|exitButton_|returnGameButton_|Btn_Ok";
// These beginnings are objects that the lists below read while they are being built, so they must
// stay above them. They end without a space and ModeFight begins with one, so that it can be
// joined on directly.
const std::string ToCatacomb = "TogBtn/Adventure btn_Contents_02", ToRaid = "TogBtn/Adventure btn_Contents_03";
const std::string ToAccount = "TopMenu/Profile Tabs/Account";
// GoOnOuting takes these one time in two on a catacomb stage, otherwise one in six. Spaces part
// the steps and | the alternatives, so no name here may hold either. A starred step needs a plain
// node name after it, since FollowWay looks for that one before {0} is filled in.
const std::vector<std::string> FarOutings = {
    // that open late, and that he seldom gets through
    ToCatacomb + " Enter* enterButton_" + ModeFight,
    ToCatacomb + " Enter* enterButton_ Btn_GetNow Btn_Dia enterButton_|Enter" + ModeFight,
    ToCatacomb + " Enter* skipButton_ Btn_Ok|Btn_GetNow Btn_Dia",
    ToRaid + " darkCrackEnter_" + ModeFight + " darkCrackRecord_|textFieldBtn_ type",
    ToRaid + " darkCrackEnter_" + ModeFight + " week home " + ToRaid + " darkCrackRewardInfo_ getRewardBtn_",
    ToRaid + " darkCrackRewardInfo_|darkCrackBossInfo_ getRewardBtn_",
    "TogBtn/Adventure btn_Contents_01 GetButton_|ClaimAll Btn_Ok",
    "TogBtn/Adventure btn_Contents_01 itemButton_|SetAll autoSetBtn_|SendAll dispatchBtn_",
    "HideButton* returnBtn_ mBtn_Return|mBtn_Return2X Btn_Dia 3 Go mBtn_Entrance",
    "HideButton* ImmediateBtn_ mBtn_Dia|mBtn_Ad Btn_Dia|Earned",
};
// A way needn't find all its nodes: after one miss the next step is tried anyway, so a step may
// name what appears only sometimes. Two such steps in a row can end the way.
const std::vector<std::string> NearOutings = {
    "HideButton* TamingBtn_ getButton_|diaButton_|resetBtn_ Skip|Btn_Dia mBtn_Retry|mBtn_Buy|mBtn_Confirm",
    "HideButton* MissionBtn Daily|Achievements Claim Btn_Ok Claim",
    "behave",
    "62 mRandomMove",
    "behave 72 home gift mProbability|mBtn_Dia|mBtn_Ad|mBtn_Cancel Btn_Dia|Earned|mBtnOk_",
    "TogBtn/Shop ToPacks|ToGoods Buy PlatformStore/Buy|Btn_Dia|Btn_Confirm Btn_Ok",
    "TogBtn/Shop ToVip Vip_{0} vipRewardButton_",
    "HotdealButton|monthBtn_ buyBtn PlatformStore/Buy",
    "mergePassBtn_ battleEnable_ buyBtn_ PlatformStore/Buy Btn_Ok Claim",
    "MailBtn_ comfirmBtn_|entireReceiveBtn_ receiveBtn_|Btn_Ok entireDeleteBtn_ Btn_Confirm",
    "HideButton* EfficiencyBtn_ mBtn_Dia|mBtn_Ad|mBtn_Free Btn_Dia|Earned",
    "HideButton* EfficiencyBtn_ mBtn_Ad 2 mBtn_Ad|Earned|Close 2|16 Leave Btn_Confirm",
    "TogBtn/Buffs Lists/Cards|Lists/Battle buffBtn_ buffBtn_",
    "TogBtn/Heroes ListTab MergeSpecialCardItem_{0} levelupBtn_|levelupMaxBtn_ upgradeBtn_|resetButton_ Btn_DiaBuy_",
    "TogBtn/Heroes ListTab cardUpArrow_ upgradeBtn_",
    "TogBtn/Heroes ExchangeTab heroInsertBtn_* exchangeButton_ Btn_Confirm",
    "TogBtn/Heroes AlbumTab Album_{0}",
    "Special_Slot_{0} mTab_NewSpecial_/GridSpecialCardSlot_{0} tribeInfoBtn_",
    "TopMenu/Profile nameBtn_ mBtnNameText type mBtnDia Btn_Dia",
    "TopMenu/Profile profileBtn_ heroSelectBtn_ Btn_Apply",
    "TopMenu/Profile Tabs/Settings languageBtn_ Korean|English|Chinese Btn_Apply",
    "TopMenu/Profile Tabs/Settings Delays/Soon 33",
    ToAccount + " Btn_FacebookLogin|Btn_GoogleLogin Maren|Otto continue|convert Btn_Confirm",
    ToAccount + " Btn_FacebookLogin Maren home " + ToAccount + " Btn_FacebookLogout Btn_Confirm 7 Screen/Touch mBtn_Guest home " +
        ToAccount + " Btn_FacebookLogin Maren continue|convert Btn_Confirm",
    ToAccount + " membershipOutBtn_ PopupSecession/Btn_Confirm Btn_Confirm",
};

// The pixels at which the given nodes can be touched now; empty when none can. A control that is
// switched off is left out, while a node without a control needs only a free pixel. A node that
// two alternatives match is listed twice and so drawn more often.
std::vector<Vector2> PlacesOf(std::string_view nodes)
{
    std::vector<Vector2> places;
    for (const std::string_view node : Split(nodes, '|'))
        for (const SceneObject* shown : Sight::Shown(node))
        {
            const Control* control = shown->Get<Control>();
            const auto pixel = Sight::ReachOf(*shown).pixel;
            if (pixel && (!control || control->IsInteractable())) places.push_back(*pixel);
        }
    return places;
}

std::string GiftSlot()
{
    if (TabManager::_isCreated() && TabManager::Instance().GetTabMergePannel())
        for (const auto& slot : TabManager::Instance().GetTabMergePannel()->GetNormalCardSlot())
            if (slot->IsEventCard()) return slot->Owner()->Name();
    return "mBtn_Reward"; // where a gift card waits that was declined
}
}

void Wild::GoOnOuting()
{
    // The flag keeps one outing from starting within another, should a deed on the way come back
    // here.
    if (isOnOuting_ || Scenes::ActiveName() != "Battle") return;
    isOnOuting_ = true;
    const auto& outings = OneIn(DataGlobal::IsCatacombStage() ? 2 : 6) ? FarOutings : NearOutings;
    const std::string& way = outings[size_t(dice_.Below(int(outings.size())))];
    trail_.Did(Format("sets out for {0}", way));
    // Ways begin at the main screen, so if it isn't reached in about 8 seconds there is no outing.
    // Two times in three he is distracted.
    if (GoHome(8)) FollowWay(way, !OneIn(3));
    isOnOuting_ = false;
}

// A distracted player does anything between two steps, and above all spoils the line. After two misses in a row he gives up the
// way.
void Wild::FollowWay(std::string_view way, bool isDistracted)
{
    const auto steps = Split(way, ' ');
    for (size_t at = 0, misses = 0, repeats = 0; at < steps.size() && !Engine::IsQuitting();)
    {
        // With `HideButton* MissionBtn`, HideButton is touched until MissionBtn is in reach, but
        // at most nine times, while repeats runs from 0 to 8; then this turn goes straight on to
        // MissionBtn. The count is for the whole way and doesn't begin again at a second star. A
        // starred step must not be the last, for steps[at + 1] is read.
        if (steps[at].ends_with('*') && (repeats++ > 8 || !PlacesOf(steps[at + 1]).empty())) at++;
        std::string_view step = steps[at];
        if (step.ends_with('*')) step.remove_suffix(1);
        else at++;
        if (isDistracted && OneIn(4))
        {
            const auto distraction = OneOf({&Wild::DoSomething, &Wild::DoSomething, &Wild::SpoilAnswers, &Wild::DelayAnswers,
                &Wild::DelayAnswers, &Wild::Minimise, &Wild::ChangeClock});
            (this->*distraction)();
        }
        // One number from 0 to 5 fills each {0} of a step, and the next step draws its own.
        misses = TakeStep(Format(step, dice_.Below(6))) ? 0 : misses + 1;
        if (misses == 2) return;
        Pass(isDistracted ? OneOf({0.1, 0.4, 0.7}) : 0.7);
        LookAround();
    }
}

bool Wild::TakeStep(const std::string& step)
{
    const auto choices = Split(step, '|');
    // Only the drawn alternative decides whether to rest: of `pauseButton_|30|65|65|65`, four
    // draws in five rest, three of them for 65 seconds. If a name is drawn, the whole step is
    // looked up below, and any alternative in reach may be touched.
    if (const auto seconds = ReadInt(choices[size_t(dice_.Below(int(choices.size())))])) Pass(*seconds);
    else if (step == "behave") Behave();
    else if (step == "week") player_.MoveClock(7 * 86'400);
    else if (step == "home") return GoHome(20);
    else if (step == "gift") return TakeStep(GiftSlot());
    else if (step == "type" && TouchKeyboard::GetStatus() == TouchKeyboard::Open) Type();
    else
    {
        // Gives a window time to open: up to four waits of 0.3 seconds, so a miss costs 1.2.
        for (int looks = 0; looks < 4 && PlacesOf(step).empty(); looks++) Pass(0.3);
        const std::vector<Vector2> places = PlacesOf(step);
        trail_.Did((places.empty() ? "misses " : "touches ") + step);
        if (places.empty()) return false;
        player_.Tap(places[size_t(dice_.Below(int(places.size())))]);
    }
    return true;
}

// ---- home --------------------------------------------------------------------------------------------------------------

bool Wild::IsAtHome() const
{
    return Scenes::ActiveName() == "Battle" && WebPacket::Instance().ISWEBCONNECT() && !PageManager::Instance().IsShowPage() &&
        !PopupManager::Instance().IsShowStackPopup() && TutorialManager::CanUseBackButton() &&
        player_.CanTouch("MergeCreateBtn") && player_.CanTouch("TopMenu/Profile") && !TabManager::Instance().IsShowUIEffect();
}

bool Wild::GoHome(double seconds)
{
    // The time is looked at only between tries, so a long step can overrun it.
    const double end = Time::RealNow() + seconds;
    for (int tries = 1; !Engine::IsQuitting() && Time::RealNow() < end; tries++)
    {
        if (IsAtHome()) return true;
        LookAround();
        StepHome(tries);
        Pass(0.6);
    }
    return false;
}

void Wild::StepHome(int tries)
{
    // One case is taken in each try, the most special first. Each fifth try that gets past the
    // first two calls Touch, for screens on which the last case leads nowhere. DoWhatIsShown acts
    // while it is being asked, so Back comes only when it has returned false. The way followed
    // here must not hold a `home` step, or GoHome could call itself again and again.
    if (player_.CanTouch("ScreenSaver/handle")) player_.Drag("ScreenSaver/handle", Vector2{750, 0});
    else if (player_.CanTouch("PageStageSelect/Go")) FollowWay("Go mBtn_Entrance", false); // there is no way back from a return
    else if (Scenes::ActiveName() != "Battle" || tries % 5 == 0) Touch();
    else if (!pupil_.DoWhatIsShown() && TutorialManager::CanUseBackButton() && !player_.Sees("_Temp_SceneLoader/mImgBg")) Back();
}
