/*
 * Leads the player through two modes, catacomb and dark crack: deck, fight, result and back to the
 * mode's page. OpenDeck shows the deck panel, StartFight swaps it for the mode's display, and
 * SendEnd reports the end to the server; from there the closed result, a refusal or a declined
 * retry leads to BackToPage. The modes share these steps and differ by the USE_DECK that is passed
 * along. isResultAtStake_ is up from StartFight until the result is shown or the scene is left,
 * and OnFrame watches the connection meanwhile.
 */
#include "modes/AdventureManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "battle/screen/BattleUIManager.h"
#include "battle/view/EffectManager.h"
#include "net/Screens.h"
#include "net/WebPacket.h"
#include "presentation/AudioManager.h"
#include "presentation/effects/DirectionManager.h"
#include "rules/DataGlobal.h"
#include "rules/modes/DarkCrackRanking.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(AdventureManager)

namespace
{
bool IsCatacomb(USE_DECK use) { return use == USE_DECK::CATACOMB; }
eBattleType BattleOf(USE_DECK use) { return IsCatacomb(use) ? eBattleType::ZOrna_Catacomb : eBattleType::ZOrna_DarkCrack; }
Lane& ModeField() { return UnitBaseManager::Instance().ShownLane(); }

void ClearField()
{
    EffectManager::Instance().ClearSkillEffect();
    BattleUIManager::Instance().ClearBattleUIManager();
}
}

void AdventureManager::OnFirstUse()
{
    ShowOnly(nullptr);
    Owner()->SetActive(false);
}

void AdventureManager::ShowOnly(ObjectOf panel)
{
    // A null panel hides every child; otherwise that panel and the deck slots stay, in the deck
    // setting and in the fight alike. The test of panel comes first because operator-> is used
    // after it.
    for (SceneObject* child : Owner()->Children())
        child->SetActive(panel && (child == panel.operator->() || child == deckSlotParent_.Get()));
}

void AdventureManager::Show()
{
    // Choosing a deck puts no result at risk yet, even when the player comes here from a fight.
    isResultAtStake_ = false;
    TabManager::Instance().Hide();
    Owner()->SetActive(true);
    mGameScene->SetActive(true);
    ShowOnly(mDeckSetting);
    ClearField();
}

void AdventureManager::Hide()
{
    // The player is leaving, so OnFrame must not report a lost result afterwards.
    isResultAtStake_ = false;
    ShowOnly(nullptr);
    Owner()->SetActive(false);
    DirectionManager::Instance().ClearMove();
    TabManager::Instance().Show(); // at the board: with the field, and the music at full volume
    BattleUIManager::Instance().HideDeckSetting();
    UnitBaseData::Instance().PlayBGMSound();
}

// ---- the deck ----

void AdventureManager::SetCatacombDeckSetting(int grade)
{
    UnitBaseData::Instance().SetCatacombGrade(grade);
    OpenDeck(USE_DECK::CATACOMB);
}

// A ranking grade of 0 counts as unknown and leaves the grade that was set before.
void AdventureManager::SetDarkCrackDeckSetting()
{
    // The week may have changed while a fight that is now retried kept its boss. Without a server the game counts weeks itself.
    if (const int grade = DataGlobal::mMyDarkCrackRanking.Grade) UnitBaseData::Instance().SetDarkCrackGrade(grade);
    OpenDeck(USE_DECK::DARKCRACK);
}

void AdventureManager::OpenDeck(USE_DECK use)
{
    const UnitBaseData& data = UnitBaseData::Instance();
    BattleUIManager& screen = BattleUIManager::Instance();
    // Show makes the deck panel active and clears the field, so it comes before the panel is
    // opened and filled.
    Show();
    UnitBaseManager::Instance().SetDeckSettingManagerType(BattleOf(use));
    screen.ChangeBG(IsCatacomb(use) ? data.CatacombStageBG() : data.DarkCrackStageBG());
    // Passes the type of the lane that is shown after SetDeckSettingManagerType, so that call has
    // to come first.
    screen.ShowDeckSetting(ModeField().Type());
    mDeckSetting->Open(use);
    AudioManager::Instance().PlayBGM(IsCatacomb(use) ? "bgm_catacom" : "bgm_dake");
    AudioManager::Instance().ClearHalfBGM();
}

void AdventureManager::SetDeckSetting(int pos, const Card& card)
{
    ModeField().SetZOrnaDeckHeroData(pos, card);
    ShowDeck();
}

void AdventureManager::AddDeckSetting(const Card& card)
{
    ModeField().AddZOrnaDeckHeroData(card);
    ShowDeck();
}

void AdventureManager::ChangeDeckSetting(int pos, const Card& card)
{
    ModeField().ChangeZOrnaDeckHeroData(pos, card);
    ShowDeck();
}

void AdventureManager::RemoveDeckSetting(const Card& card)
{
    ModeField().RemoveZOrnaDeckHeroData(card);
    ShowDeck();
}

void AdventureManager::RemoveDeckSetting()
{
    ModeField().RemoveZOrnaDeckHeroData();
    ShowDeck();
}

// Each deck edit above ends here, so the deck panel and the battle screen are both refreshed after
// it.
void AdventureManager::ShowDeck()
{
    mDeckSetting->Reset();
    BattleUIManager::Instance().ResetDeckSetting();
}

// ---- the fight ----

bool AdventureManager::SetCatacombGameStart()
{
    // An empty deck starts nothing, and false tells the caller so.
    if (UnitBaseData::Instance().IsEmptyMDeck()) return false;
    StartFight(USE_DECK::CATACOMB);
    return true;
}

bool AdventureManager::SetDarkCrackGameStart()
{
    if (UnitBaseData::Instance().IsEmptyMDeck()) return false;
    // Catacomb starts at once, but this fight waits for the server: true means that the request
    // was made, not that the fight runs.
    WebPacket::Instance().Send_worldboss_start(WhileAlive(this, [this](const std::string&) {
        // By the time of the answer the player may have left the deck panel or opened the other
        // mode, and then the fight must not start over what he sees.
        const bool isStillWanted = GUtil::IsActiveInHierarchy(mDeckSetting) && UnitBaseManager::Instance().IsZOrna_DarkCrack();
        if (WebPacket::IsReply() && isStillWanted) StartFight(USE_DECK::DARKCRACK);
    }));
    return true;
}

const Ref<ModeDisplay>& AdventureManager::DisplayOf(USE_DECK use) const { return IsCatacomb(use) ? mCatacomb : mDarkCrack; }

void AdventureManager::StartFight(USE_DECK use)
{
    // Also hides the deck panel, and so an answer that comes after the start finds the fight no
    // longer wanted.
    ShowOnly(DisplayOf(use));
    DisplayOf(use)->Reset();
    // From here until ShowResult or Hide, a lost connection costs the player a result.
    isResultAtStake_ = true;
    UnitBaseManager::Instance().SetStartManagerType(BattleOf(use));
    BattleUIManager::Instance().HideDeckSetting();
    ClearField();
}

// The numbers passed in are ignored; the background is read from UnitBaseData, which must already
// be at the new stage.
void AdventureManager::SetCatacombStageInfo(int, int)
{
    BattleUIManager::Instance().ChangeBG(UnitBaseData::Instance().CatacombStageBG());
    mCatacomb->RewardUpdate();
}

void AdventureManager::SetDarkCrackStageInfo(int, int)
{
    BattleUIManager::Instance().ChangeBG(UnitBaseData::Instance().DarkCrackStageBG());
}

// ---- the result ----

void AdventureManager::SetCatacombGameEnd()
{
    mCatacomb->RewardUpdate();
    SendEnd(USE_DECK::CATACOMB);
}

void AdventureManager::SetDarkCrackGameEnd() { SendEnd(USE_DECK::DARKCRACK); }

// There are three ways out: answered shows the result, refused goes back to the page, and failed
// asks whether to send again. The server calls take them in that order, not in the order in which
// they are written here.
void AdventureManager::SendEnd(USE_DECK use)
{
    const auto failed = WhileAlive(this, [this, use](const std::string&) { AskToSendAgain(use); });
    const auto answered = WhileAlive(this, [this, use](const std::string&) {
        if (WebPacket::IsReply()) ShowResult(use);
    });
    const auto refused = WhileAlive(this, [this, use](const std::string&) { // the player has been told why
        // If the scene is already hidden the player has left it, and going back once more would
        // pull him away from where he is now.
        if (Owner()->IsActive()) BackToPage(use);
    });
    WebPacket& server = WebPacket::Instance();
    if (!IsCatacomb(use)) return server.Send_worldboss_end(answered, refused, failed);
    // The grade is read at each sending, so a repeat takes the value that UnitBaseData holds by
    // then.
    server.Send_catacomb_end(UnitBaseData::Instance().mZOrnaCatacombMgr.mCatacombGrade, answered, refused, failed);
}

void AdventureManager::ShowResult(USE_DECK use)
{
    // The popup's answer is ignored: yes or no, it leads to the mode's page.
    const auto closed = WhileAlive(this, [this, use](bool) { BackToPage(use); });
    // The answer is in, so a connection that breaks while the popup is open must not be reported
    // as a lost result.
    isResultAtStake_ = false;
    DisplayOf(use)->sheet_->SetActive(false);
    AudioManager::Instance().PlayEffect("ui_battle_success");
    if (IsCatacomb(use)) PopupManager::Instance().ShowPopupCatacombResult(closed);
    else PopupManager::Instance().ShowPopupWorldbossResult(closed);
}

// The server takes one end for each start, so sending it again can't pay twice.
void AdventureManager::AskToSendAgain(USE_DECK use)
{
    constexpr int TextSendAgain = 244040;
    PopupManager::Instance().ShowPopupNotice1(
        PopupNotice::ConfirmCancel, TextSendAgain, WhileAlive(this, [this, use](bool isYes) {
            // Yes runs the whole of SendEnd again, so another failure brings the same question; no
            // gives the result up, and Hide clears the flag on the way to the page.
            if (isYes) SendEnd(use);
            else BackToPage(use);
        }));
}

// When the connection is given up, no request is answered any more, and a message about that leads out of the scene. This one
// lies on top of it.
void AdventureManager::OnFrame()
{
    constexpr int TextResultLost = 244048;
    // The order of the tests matters: the flag is taken down only once the connection is gone, and
    // since it is false from then on, the message appears once and not on each frame.
    if (!WebPacket::IsReply() && std::exchange(isResultAtStake_, false)) Screens::ShowMessage({.text = TextResultLost});
}

// ---- leaving ----

void AdventureManager::SetExitAdventure()
{
    UnitBaseManager::Instance().SetStartManagerType(eBattleType::ZOrna); // first: the menus show the deck in hand
    Hide();
    BattleUIManager::Instance().ChangeBG(UnitBaseData::Instance().ChapterStageBG());
    MainMenuManager::Instance().ResetMainMenuManager(false);
}

void AdventureManager::SetBackAdventure()
{
    // Hide, which runs within this, brings the tabs back, so the tab is clicked only afterwards.
    SetExitAdventure();
    TabManager::Instance().ClickTab(TabManager::Adventure);
}

void AdventureManager::BackToPage(USE_DECK use)
{
    // Leaves the mode and opens the adventure tab before the page is shown, so the page is not
    // opened while the mode still covers the menus.
    SetBackAdventure();
    if (IsCatacomb(use)) PageManager::Instance().ShowPageCatacom();
    else PageManager::Instance().ShowPageRaidBoss();
}

bool AdventureManager::BackButton()
{
    // In the deck panel the back button leaves the mode; in a fight it acts as the pause button,
    // and the fight is not left. False means that none of the three was open, so the caller still
    // has the press to handle.
    if (GUtil::IsActiveInHierarchy(mDeckSetting)) SetBackAdventure();
    else if (GUtil::IsActiveInHierarchy(mCatacomb)) mCatacomb->OnClickPauseButton();
    else if (GUtil::IsActiveInHierarchy(mDarkCrack)) mDarkCrack->OnClickPauseButton();
    else return false;
    return true;
}
