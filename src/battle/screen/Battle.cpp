#include "battle/screen/Battle.h"

#include "battle/screen/BattleUIManager.h"
#include "engine/Touches.h"
#include "features/tutorial/TutorialManager.h"
#include "modes/AdventureManager.h"
#include "net/NetworkDongle.h"
#include "presentation/AudioManager.h"
#include "presentation/SkeletonViewers.h"
#include "startup/loading/SceneLoader.h"
#include "state/DataUserMgr.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

COMPONENTS(Battle)

namespace
{
// What shuts out the finger shuts out the back key too: it would act on screens that the player doesn't see.
bool IsScreenCovered()
{
    if (SceneLoader::_isCreated() && SceneLoader::Instance().IsCovering()) return true;
    if (NetworkDongle::_isCreated() && NetworkDongle::Instance().IsCovering()) return true;
    return BattleUIManager::_isCreated() &&
        (BattleUIManager::Instance().IsScreenSaver || BattleUIManager::Instance().IsOpening());
}
}

void Battle::OnFirstFrame() { DataUserMgr::Instance().DataTime.ResetCheck(); }
void Battle::OnFixedStep() { DataUserMgr::Instance().Update(); }

void Battle::OnFrame()
{
    constexpr int TextFollowTheTutorial = 700082;
    if (!Keyboard::WentDown("Escape") || IsScreenCovered()) return;
    if (!TutorialManager::CanUseBackButton()) return TutorialManager::Instance().ShowToast(TextFollowTheTutorial);
    if (PopupManager::Instance().PopupBackButton()) return;
    if (PageManager::_isCreated() && PageManager::Instance().PageBackButton()) return;
    if (AdventureManager::_isCreated() && AdventureManager::Instance().BackButton()) return;
    if (TabManager::_isCreated() && TabManager::Instance().BackButton()) return;
    if (BattleUIManager::_isCreated() && BattleUIManager::Instance().BackButton()) return;
    PopupManager::Instance().AskToQuit();
}

// The sound outlives the scene, and a lost connection ends the scene while a tab, a page or a fever still keeps the music low.
void Battle::OnDestroyed()
{
    if (!AudioManager::_isCreated()) return;
    AudioManager& audio = AudioManager::Instance();
    audio.SetPlayAudio(true);
    audio.SetPlayEffect(true);
    audio.ClearHalfBGM();
}

void Battle::Btn_Test_01() { PlaySkeletonManager::Instance().PlayNext(); }
void Battle::Btn_Test_02() { PlayUISkeletonManager::Instance().PlayNext(); }
void Battle::Btn_Test_03() { PlaySkeletonManager::Instance().PlayRandom(); }
void Battle::Btn_Test_04() { PlayUISkeletonManager::Instance().PlayRandom(); }
