/*
 * Plays through the tutorials by looking at the screen and touching it through player_.
 * FollowUntil repeats Follow until its condition holds or the time is up. In each turn Follow
 * gives a new step time to be read, or else tries the dialog, pointer or words on show, then the
 * quests, and at last the board. The helpers return true when the turn is spent, which keeps the
 * later ones from acting; a false lets the next one try.
 */
#include "tools/player/Pupil.h"

#include "battle/lane/UnitBaseManager.h"
#include "engine/Engine.h"
#include "features/tutorial/TutorialManager.h"
#include "merge/board/CardCreateTimer.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "merge/events/EventManager.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "tables/stages/GuideTables.h"
#include "tools/player/Sight.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/PageManager.h"
#include "ui/main/TabManager.h"
#include "ui/popups/PopupManager.h"

namespace
{
const std::vector<Ref<MergeNormalCardSlot>>& BoardSlots()
{
    return TabManager::Instance().GetTabMergePannel()->GetNormalCardSlot();
}

// Callers rely on this before they ask for the card or its level. A card that is held, resting or
// merging is left for a later turn.
bool IsAtHand(const MergeNormalCardSlot& slot)
{
    return slot.IsCardShown() && !slot.IsEventCard() && !slot.IsHeld() && !slot.IsResting() && !slot.IsMergeEffect();
}

void Slide(Player& player, Vector2 from, Vector2 to)
{
    player.Press(from);
    player.MoveTo(to);
    player.Release();
}
}

// Names the step as id and number, such as "12.3", so that LookAtStep can tell a new one by
// comparing texts. Empty means that there is nothing to follow.
std::string Pupil::Lesson()
{
    if (!TutorialManager::IsTutorial()) return "";
    const TutorialManager& tutorial = TutorialManager::Instance();
    return tutorial.Finish() ? "" : Format("{0}.{1}", int(TutorialManager::GetCurrentID()), tutorial.Step());
}

void Pupil::FollowUntil(TutorialID reached, double seconds)
{
    FollowUntil([=] { return TutorialManager::IsPassed(reached, true); }, seconds);
}

void Pupil::FollowUntil(const std::function<bool()>& isThere, double seconds)
{
    // The condition is tested before the first turn, so a goal already reached costs nothing. The
    // limit is in real seconds and is looked at between turns; a turn under way is not cut short.
    for (const double end = Time::RealNow() + seconds; !isThere(); Follow())
        if (Time::RealNow() > end)
            throw std::runtime_error(Format("the pupil is stuck before tutorial {0}, at step \"{1}\"; the screen says: {2}",
                DataUserMgr::Instance().TutorialID, Lesson(), player_.TextOf("")));
}

void Pupil::Follow()
{
    Read();
    const bool isBusy = player_.Sees("mBlockScreen");
    // A new step is looked at even while the screen is blocked; touches wait until the block is
    // gone.
    if (!LookAtStep() && !isBusy && !DoWhatIsShown() && !ClaimQuests()) PlayBoard();
    player_.Wait(Glance);
}

bool Pupil::IsTakenByTheHand() const
{
    if (!TutorialManager::IsTutorial()) return false;
    const auto* lesson = DataGlobal::GetTutorialInfo(int(TutorialManager::GetCurrentID()));
    return TutorialType(lesson->type_) != TutorialType::Free || player_.Sees("mDialogNoticeRoot");
}

// Merging comes before summoning because it frees a slot for the new card.
bool Pupil::PlayBoard() { return TapThrough() || Merge() || FillLane() || Summon(); }

void Pupil::Read()
{
    if (reading <= 0) return;
    const bool isRevealing = TabManager::Instance().IsShowUIEffect() || player_.Sees("FirstCard");
    const int open = PopupManager::Instance().PopupCount() + PageManager::Instance().PopupCount() + isRevealing;
    // Only a growing count costs reading time: from 1 to 2 waits, from 2 to 1 just lowers the
    // mark, so that the next window counts as new.
    if (open > std::exchange(open_, open)) player_.Wait(reading);
}

bool Pupil::LookAtStep()
{
    const std::string lesson = Lesson();
    if (lesson.empty() || lesson == seen_) return false;
    seen_ = lesson;
    player_.Wait(std::max(0.7, reading));
    // The step may have changed during the wait; then onStep is not called for the old one, and
    // the new one gets its own look in the next turn.
    if (onStep && Lesson() == lesson) onStep(lesson);
    return true;
}

bool Pupil::DoWhatIsShown()
{
    if (!player_.Sees("mDialogNoticeRoot")) return FollowPointer() || FollowWords();
    player_.Tap(Sight::Middle(player_.Find("mDialogNoticeRoot")));
    return true;
}

bool Pupil::FollowPointer()
{
    if (player_.Sees("TutorialManager/Dragging"))
    {
        const SceneObject& card = player_.Find("TutorialManager/Dragging");
        // The card is drawn one width to the left: with its middle at x 500 and a width of 120 it
        // is let go at 380.
        Slide(player_, Sight::Middle(card), Sight::Middle(card) - Vector2{card.WorldRect().width, 0});
        return true;
    }
    for (const char* pointer : {"TutorialManager/FromAbove", "TutorialManager/FromBelow"})
    {
        if (!player_.Sees(pointer)) continue;
        player_.Tap(Sight::Middle(player_.Find(pointer)));
        // This can be false although the tap was made; Follow may then go on to the board, where a
        // merge frees a slot.
        return TabManager::Instance().IsRegistNormalCardSlot() || TutorialManager::IsGuideTutorial() ||
            !TutorialManager::CanUseBackButton(); // else the pupil makes room for a summon
    }
    return false;
}

// When the pupil is on another screen the owl has no pointer, but the words name what earlier steps have pointed at.
bool Pupil::FollowWords()
{
    if (Lesson().empty() || !player_.Sees("mCommonNoticeRoot")) return false;
    const bool canBuyTen = player_.Sees("PopupHeroDetail/levelup10Btn_");
    if (TutorialManager::GetCurrentID() == TutorialID::LevelupSpecialHero && !canBuyTen && player_.TapIfThere("levelupBtn_"))
        return true; // the gold may not do for the ten levels at which the owl points
    // From the present step back to the first, so the latest target that can be tapped wins.
    for (int step = TutorialManager::Instance().Step(); step >= 0; step--)
    {
        const auto& row = *DataGlobal::GetTutorialViewInfo(int(TutorialManager::GetCurrentID()), step);
        if (row.action_token_.empty() && !row.action_target_node_.empty() && row.repeat_ < 2 &&
            player_.TapIfThere(row.action_target_node_))
        {
            player_.Wait(Glance);
            return true;
        }
    }
    return false;
}

// While the owl waits for a card, the game's guide hand points at quests whose reward is ready.
bool Pupil::ClaimQuests()
{
    // False here lets Follow go on to PlayBoard, which deals with the open window. The same
    // happens in the quest window once there is nothing left to claim on either side.
    if (player_.Sees("PopupRewards")) return false;
    if (player_.Sees("PopupQuest"))
        return player_.TapIfThere("PopupQuest/Claim") ||
            (!player_.Sees("Achievements/On") && player_.TapIfThere("PopupQuest/Achievements"));
    const bool isLed = TutorialManager::IsShowLowLevelQuestGuide() && player_.Sees("mRTTouch");
    // PlayBoard leaves the quest window again, so without the 20 seconds between visits a hand
    // that keeps pointing would hold the pupil in a circle and away from the board.
    if (!isLed || Time::RealNow() < nextVisit_) return false;
    // When the button is not there, HideButton is tapped and nextVisit_ stays as it is, so the
    // next turn can try again at once.
    if (!player_.TapIfThere("MissionBtn")) return player_.TapIfThere("HideButton");
    nextVisit_ = Time::RealNow() + 20;
    return true;
}

bool Pupil::IsAway() const
{
    const TabManager& tabs = TabManager::Instance();
    return PopupManager::Instance().IsShowStackPopup() || PageManager::Instance().IsShowPage() || !tabs.IsActiveMerge() ||
        tabs.IsActiveNewSpecial() || player_.Sees("PopupAlarm");
}

bool Pupil::TapThrough()
{
    Read();
    if (player_.TapIfThere("PopupPresent/mBtn_Free") || player_.TapIfThere("PopupAttendanceRewards/Btn_Close") ||
        player_.TapIfThere("PopupFirstReward/mOKButton"))
        return true;                                         // they ignore the back key
    if (player_.TapIfThere("Question/mBtn_Ok")) return true; // whether a shining card is to be merged with a plain one
    if (IsAway())
    {
        player_.Wait(0.5); // what was opened may be the next step
        // Asked once more, because the window may have closed by itself during the wait, and the
        // back key would then hit the board.
        if (!DoWhatIsShown() && IsAway()) player_.Back();
    }
    else if (TabManager::Instance().IsShowUIEffect()) player_.TouchScreen();
    else return player_.Sees("FirstCard");
    // While FirstCard is on show this is reached or answered with true even without a touch, which
    // keeps PlayBoard from merging or summoning beneath it.
    return true;
}

bool Pupil::FillLane()
{
    if (!TutorialManager::IsPassed(TutorialID::MergeLev5, true) || !MainMenuManager::Instance().IsEmptySlot()) return false;
    const MergeNormalCardSlot* best = nullptr;
    for (const Ref<MergeNormalCardSlot>& slot : BoardSlots())
    {
        if (!IsAtHand(*slot) || slot->GetUseCardSlot() || slot->GetCard()->IsDeathHero()) continue;
        // Of levels 3, 5 and 5 the first 5 is taken, as an equal level does not replace it.
        if (!best || slot->Level() > best->Level()) best = slot.Get();
    }
    if (!best) return false;
    player_.Tap(Sight::Middle(*best->Owner()));
    return true;
}

bool Pupil::Merge()
{
    for (const Ref<MergeNormalCardSlot>& source : BoardSlots())
        for (const Ref<MergeNormalCardSlot>& target : BoardSlots())
        {
            if (source == target || !IsAtHand(*source) || !IsAtHand(*target) || source->Level() != target->Level()) continue;
            const bool isLastHero = target->GetUseCardSlot() && UnitBaseManager::Instance().IsLastHero();
            if (isLastHero && target->Level() == CardInformation::HighLightLevel) continue;
            // Both orders of a pair come up, so a card on the board is slid onto its equal in the
            // lane. If both are in the lane, this turn only taps one out and a later turn merges
            // them.
            if (source->GetUseCardSlot() && !target->GetUseCardSlot()) continue;        // the other way round
            if (source->GetUseCardSlot()) player_.Tap(Sight::Middle(*source->Owner())); // one of them has to leave the lane first
            else Slide(player_, Sight::Middle(*source->Owner()), Sight::Middle(*target->Owner()));
            return true;
        }
    return false;
}

bool Pupil::Summon()
{
    if (!CardCreateTimer::IsCreate() && !EventManager::Instance().mFeverMode) return false;
    // A ready card is not enough: the board needs room for it, and the button must be within reach
    // of a touch.
    if (!TabManager::Instance().IsRegistNormalCardSlot() || !player_.CanTouch("MergeCreateBtn")) return false;
    player_.Tap(Sight::Middle(player_.Find("MergeCreateBtn")));
    return true;
}
