/*
 * Decides whether a tutorial can start, and prepares the game for it. CanStart first notes which
 * tutorial follows, then checks progress, and for the lessons on board and lane it also moves
 * cards and fighters to the places that the steps point at. So it is no mere question: a call may
 * swap cards, call fighters home or change mNextID. HasAlready and MustWait only look. The last
 * part keeps, for each guide, the windows it may lead into, and ends the guide at other window
 * messages.
 */
#include "features/tutorial/TutorialExceptionManager.h"

#include "battle/lane/UnitBaseManager.h"
#include "merge/MergeManager.h"
#include "merge/Special_Slot.h"
#include "merge/board/MergeNormalCardSlot.h"
#include "merge/board/Tab_MergePanel.h"
#include "rules/DataGlobal.h"
#include "rules/account/SaveCheck.h"
#include "rules/modes/ExplorationTable.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/MainMenuManager.h"
#include "ui/main/TabManager.h"

#include <algorithm>
#include <map>

namespace
{
// The first lessons point at the second slot of the board, whose card goes into the second place of the lane.
constexpr int Second = 1;

MergeNormalCardSlot& BoardSlot(int index) { return *TabManager::Board()->GetNormalCardSlot()[size_t(index)]; }
// Also false while there is no board, so that the merge lessons do not start without one.
bool IsBoardBelow(int level) { return TabManager::Board() && TabManager::Board()->GetMaxNormalCardLevel() < level; }

// False: there is no such card.
template<class Test> bool SwapInto(int index, Test isWanted)
{
    // A fitting card that already lies there is left alone, and no effects are cut short for it.
    if (isWanted(BoardSlot(index))) return true;
    for (const Ref<MergeNormalCardSlot>& slot : TabManager::Board()->GetNormalCardSlot()) slot->FinishEffects();
    const auto& slots = TabManager::Board()->GetNormalCardSlot();
    const auto found = std::ranges::find_if(slots, [&](const auto& slot) { return isWanted(*slot); });
    if (found == slots.end()) return false;
    MergeManager::MergeCardSwap(**found, BoardSlot(index));
    return true;
}

void CallHome(int place)
{
    MainMenuManager& lane = MainMenuManager::Instance();
    lane.SpecialSlotRemove(place);
    lane.LaneSlot(place)->ClickFrameBackground(false);
}

// The second place of the lane is free, and the second slot holds a card that can be tapped or dragged at once.
void ReadySecondCard()
{
    const auto isIdle = [](const MergeNormalCardSlot& slot) { return !slot.IsEmptyCard() && !slot.GetUseCardSlot(); };
    MainMenuManager& lane = MainMenuManager::Instance();
    // The last fighter is not called home. If he stands in the second place, he moves to the
    // first, which frees the second all the same.
    if (!lane.IsEmptySpecialSlot(Second) && UnitBaseManager::Instance().IsLastHero()) lane.SpecialSlotSwap(Second, 0);
    // Starts at the second place, so the fighter in the first stays. With fighters in places 1 and
    // 2, the first round calls home the one in place 1; the one in place 2 follows only if the
    // board still has no idle card and he is not the last.
    for (int place = Second; place < MainMenuManager::specialSlotCount_; place++)
    {
        if (UnitBaseManager::Instance().IsLastHero()) break;
        CallHome(place);
        if (std::ranges::any_of(TabManager::Board()->GetNormalCardSlot(), [&](const auto& slot) { return isIdle(*slot); })) break;
    }
    // Only now, since the idle card may be one whose fighter has just come home.
    SwapInto(Second, isIdle);
    TabManager::Board()->HeroCycleTimeReset();
}

// The reverse of ReadySecondCard: the second slot must hold a card whose hero is fighting. With
// only one fighter left the lesson is refused before a card is moved, as it would empty the lane.
bool ReadyCardToCallHome()
{
    TabManager::Board()->HeroCycleTimeReset();
    return !UnitBaseManager::Instance().IsLastHero() &&
        SwapInto(Second, [](const MergeNormalCardSlot& slot) { return slot.GetUseCardSlot(); });
}

void ReadyPair()
{
    ReadySecondCard();
    // The second slot is ruled out by its address, or the card just laid there could be taken away
    // again. Levels need no comparing, because CanStart comes here only while no card on the board
    // has reached level 2.
    SwapInto(0, [](const MergeNormalCardSlot& slot) { return !slot.IsEmptyCard() && &slot != &BoardSlot(Second); });
}

// The lesson points at the first place. Whoever fights there moves aside, and goes home only from a full lane.
bool ReadyPlaceForHero()
{
    MainMenuManager& lane = MainMenuManager::Instance();
    // Refused when a special hero is in the lane already, or when the player owns none to put
    // there.
    if (lane.IsSpecialHero() || !DataUserMgr::Instance().IsSpecialCard()) return false;
    if (!lane.IsEmptySlot()) CallHome(0);
    else if (!lane.IsEmptySpecialSlot(0)) lane.SpecialSlotSwap(0, lane.GetEmptySpecialSlot(0));
    return true;
}
}

// More than a test: on failure it sends the player back to the first tutorial by way of mNextID.
bool TutorialExceptionManager::HasTwoCards()
{
    if (TabManager::Instance().TotalNormalCardSlot() >= 2) return true;
    mNextID = TutorialID::Start;
    return false;
}

bool TutorialExceptionManager::CanStart(TutorialID id)
{
    using enum TutorialID;
    const DataUserMgr& user = DataUserMgr::Instance();
    // Tutorials follow each other by number. This must be set before the switch, since HasTwoCards
    // may replace it with Start.
    mNextID = TutorialID(int(id) + 1);
    switch (id)
    {
    case RegistBattle:
        if (!HasTwoCards()) return false;
        ReadySecondCard();
        return true;
    case UnregistBattle: return HasTwoCards() && ReadyCardToCallHome();
    case MergeCard:
        // The board's level is asked first. A player who already has a level 2 card goes on to the
        // next tutorial, even with a single card, instead of back to the start.
        if (!IsBoardBelow(2) || !HasTwoCards()) return false;
        ReadyPair();
        return true;
    // From here on the merge lessons start only while the best card is below the level they teach:
    // with a level 5 card, MergeLev4 and MergeLev5 are refused and MergeLev6 can start.
    case MergeLev4: return IsBoardBelow(4);
    case MergeLev5: return IsBoardBelow(5);
    case MergeLev6: return IsBoardBelow(6);
    case MergeLev7: return IsBoardBelow(7);
    case MergeLev8: return IsBoardBelow(8);
    case MergeLev9: return IsBoardBelow(9);
    case MergeLev10: return IsBoardBelow(10);
    case MergeSpecialHero: return !user.IsSpecialCard();
    case RegistSpecialHero: return ReadyPlaceForHero();
    case LevelupSpecialHero: return user.IsSpecialCard() && user.GetHighestSpecialCardLevel() < 10;
    case UnlockReturn: return UnitBaseData::Instance().CurStage() > 10;
    case LevelupBuff: return user.IsEnableBuff();
    case UseGiftCard: return TabManager::Instance().IsEventCard();
    case UnlockBattleSpeed: return DataGlobal::IsBattleSpeedStage();
    case TamingHero: return DataGlobal::IsCheckHeroTamingStage();
    case UnlockAutoPlay: return DataGlobal::IsAutoPlayStage();
    case UnlockExploration: return DataGlobal::IsCheckExplorationStage();
    case UnlockCataComb: return DataGlobal::IsCatacombStage();
    case UnlockDarkCrack: return DataGlobal::IsDarkCrackStage();
    case GradeupSpecialHero: return user.IsSpecialUpgradeCardCountAndGrade();
    default: return true;
    }
}

// A tutorial for what the player already has would end at a button that isn't there, and hold up all that come after it.
bool TutorialExceptionManager::HasAlready(TutorialID id)
{
    using enum TutorialID;
    const DataUserMgr& user = DataUserMgr::Instance();
    // The free use counts as gone once the tutorial's number is no longer among the rewards that
    // remain.
    const bool isFreeUseGone = !user.RemainTutorialRewards.contains(int(id));
    const auto& dispatches = DataGlobal::LstMakeExploration;
    const auto isWaiting = [](const auto& dispatch) { return dispatch.value->eFind == eFind::none; };
    // The check for an empty list is needed, as none_of is true for one, and a player without any
    // dispatches would seem to have sent them all.
    const bool areAllSent = !dispatches.empty() && std::ranges::none_of(dispatches, isWaiting);
    switch (id)
    {
    case UnlockCardCharge: return DataGlobal::SaveCheck.IsFreeCharging;
    case UseGiftCard:
    case UnlockBattleSpeed: return isFreeUseGone;
    case UnlockAutoPlay: return isFreeUseGone || user.DataTime.IsAutoPlay;
    case TamingHero: return DataGlobal::SaveCheck.IsHeroTaming;
    case UnlockExploration: return DataGlobal::IsExplorationUnderWay() || areAllSent;
    case GradeupSpecialHero: return user.HaveUpgradeCard();
    default: return false;
    }
}

bool TutorialExceptionManager::MustWait(TutorialID id)
{
    const UnitBaseManager& lane = UnitBaseManager::Instance();
    return id == TutorialID::RegistSpecialHero && (lane.IsSetZOrnaHeroData() || !lane.mIsPlay);
}

bool TutorialExceptionManager::CanStartCanStartUnlockImmediate() { return DataGlobal::IsEnableImmediate(); }

// ---- windows ----

std::span<const std::string_view> TutorialExceptionManager::GetAllowUINames(TutorialID id)
{
    using enum TutorialID;
    // Static, because callers get a view into these lists and not a copy. Names are compared
    // exactly, capitals included, and both "Prefabs" and "prefabs" occur.
    static const std::map<TutorialID, std::vector<std::string_view>> mUINames = {
        {UseGiftCard, {"Prefabs/2_UI/Popup/PopupPresent"}},
        {GradeupSpecialHero, {"Prefabs/2_UI/Popup/PopupHeroDetail"}},
        {TamingHero, {"prefabs/2_UI/Page/PageHeroExploration"}},
        {UnlockExploration, {"prefabs/2_UI/Page/AdventureListPanel", "Prefabs/2_UI/Popup/PopupDispatch"}},
        {UnlockBattleSpeed, {"Prefabs/2_UI/Popup/PopupEfficiency"}},
        {UnlockAutoPlay, {"Prefabs/2_UI/Popup/PopupEfficiency"}},
        {UnlockCataComb, {"prefabs/2_UI/Page/PageCatacomb", "Prefabs/2_UI/Popup/PopupCatacombEntrance"}},
        {UnlockDarkCrack, {"prefabs/2_UI/Page/PageWorldBoss"}},
    };
    const auto found = mUINames.find(id);
    return found == mUINames.end() ? std::span<const std::string_view>() : found->second;
}

bool TutorialExceptionManager::IsAllowWindow(TutorialID id, std::string_view windowName)
{
    return std::ranges::count(GetAllowUINames(id), windowName) > 0;
}

bool TutorialExceptionManager::IsForceFinish(TutorialID id, MessageID msgID, std::string_view windowName)
{
    // A tutorial without a list is never ended here. One with a list goes on only when an allowed
    // window opens: for UnlockDarkCrack, opening PageWorldBoss gives false, while closing it or
    // opening another window gives true.
    return !GetAllowUINames(id).empty() && !(msgID == MessageID::OpenWindow && IsAllowWindow(id, windowName));
}
