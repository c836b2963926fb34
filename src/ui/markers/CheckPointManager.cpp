/*
 * Keeps a table of the enabled markers and sets their dots from one shared snapshot of what is
 * waiting; it also gives the advice after a lost stage and presents features that open. A marker
 * is answered as soon as AddTable enters it. After that OnFrame renews the snapshot and the dots
 * at a fixed interval, and updates the pointer every frame. Features go through Present, which
 * blocks the screen until UnlockBtns calls back.
 */
#include "ui/markers/CheckPointManager.h"

#include "battle/screen/BattleUIManager.h"
#include "features/tutorial/TutorialManager.h"
#include "rules/DataGlobal.h"
#include "state/DataUserMgr.h"
#include "state/UnitBaseData.h"
#include "ui/main/TabManager.h"

#include <algorithm>

COMPONENTS(CheckPointManager)

void CheckPointManager::OnFirstUse()
{
    // The image has to exist before ResetCheckPoint, whose call to Block uses it without a test.
    mImg_Touch = Owner()->GetOrAdd<Image>();
    mImg_Touch->color = {0, 0, 0, 0.5f};
    ResetCheckPoint();
}

void CheckPointManager::ResetCheckPoint()
{
    for (const auto& [checkpoint, type] : mDicCheckPoint)
        if (checkpoint) checkpoint->SetCheck(false);
    ClearCheck();
    // ClearCheck restarts a timer only if its hint was set, so both are zeroed here in any case.
    mUpdateCheckNormalTime = mUpdateCheckSpecialTime = 0;
    if (mUnlockBtns) mUnlockBtns->HideAll();
    Block(false);
}

void CheckPointManager::OnFrame()
{
    mUpdateFixedTime += Time::Delta();
    if (mUpdateFixedTime >= DataGlobal::FixedUpdateTime)
    {
        mUpdateFixedTime = 0;
        RefreshAnswers();
        // Goes by index and reads the size anew each time, because a marker enabled by SetCheck
        // adds itself to this vector and could invalidate iterators. The entry is copied for the
        // same reason.
        for (size_t i = 0; i < mDicCheckPoint.size(); i++) // a dot that appears may enable further markers
            if (const auto [checkpoint, type] = mDicCheckPoint[i]; checkpoint) ShowDot(type, *checkpoint);
    }
    UpdatePointer();
}

// ---- dots --------------------------------------------------------------------------------------------------------------

void CheckPointManager::AddTable(CheckPoint* checkpoint, eCheckType type)
{
    const auto isIt = [&](const auto& entry) { return entry.first.Get() == checkpoint; };
    // A marker that is already listed isn't entered twice and keeps its first type, but it is
    // still answered below.
    if (checkpoint && std::ranges::none_of(mDicCheckPoint, isIt)) mDicCheckPoint.emplace_back(checkpoint, type);
    CheckBuff(type, checkpoint);
}

void CheckPointManager::DelTable(CheckPoint* checkpoint)
{
    // Entries whose marker no longer exists are swept out along with the one asked for.
    std::erase_if(mDicCheckPoint, [&](const auto& entry) { return !entry.first || entry.first.Get() == checkpoint; });
}

void CheckPointManager::CheckBuff(eCheckType type, CheckPoint* checkpoint)
{
    RefreshAnswers();
    if (checkpoint) ShowDot(type, *checkpoint);
}

// Once for all dots of a screen that opens.
void CheckPointManager::RefreshAnswers()
{
    // The exchange stamps the current frame and yields the previous stamp. If ten markers are
    // enabled in frame 500, the first finds an older stamp and looks everything up, and the other
    // nine find 500 and reuse the answers.
    if (std::exchange(mCheckedIn, Time::Frame()) != Time::Frame()) mCheckValue.SetCheck();
}

void CheckPointManager::ShowDot(eCheckType type, CheckPoint& checkpoint) const
{
    // A waiting feature isn't enough: the control must also be visible and interactable, or the
    // dot goes off. Without an answer SetCheck isn't called at all.
    if (const auto isWaiting = IsWaiting(type, checkpoint.mValue)) checkpoint.SetCheck(*isWaiting && checkpoint.IsActive());
}

std::optional<bool> CheckPointManager::IsWaiting(eCheckType type, int value) const
{
    const CheckValue& now = mCheckValue;
    const DataUserMgr& user = DataUserMgr::Instance();
    // Until the lesson is passed there is no answer, which differs from false: the dot is left
    // alone rather than switched off.
    const auto once = [](TutorialID lesson, bool isWaiting) {
        return TutorialManager::IsPassed(lesson, true) ? std::optional(isWaiting) : std::nullopt;
    };
    switch (type)
    {
    case eCheckType::none: return false;
    case eCheckType::guestbtn: return now.isquestdaily || now.isquestachievment;
    case eCheckType::questdaily: return now.isquestdaily;
    case eCheckType::questachivement: return now.isquestachievment;
    case eCheckType::herotog: return now.ishero;
    // This and the other cases that take `value` ask about one hero, level or dispatch, so they
    // are looked up per marker and not in the snapshot.
    case eCheckType::heroid: return user.IsCheckSpecialHeroID(value);
    case eCheckType::heroupgradeid: return user.IsSpecialUpgrade(value);
    case eCheckType::herolevelupid: return user.IsSpecialLevelUp(value);
    case eCheckType::immediatebtn: return now.isimmediate;
    case eCheckType::returnbtn: return once(TutorialID::UnlockReturn, now.isreturn);
    case eCheckType::efficiencybtn: return once(TutorialID::UnlockCardCharge, now.isefficiency);
    case eCheckType::bufftog: return now.isenablebuff;
    case eCheckType::buffcard: return now.isenablebuffcard;
    case eCheckType::buffbattle: return now.isenablebuffbattle;
    case eCheckType::adventure: return now.isadventure;
    case eCheckType::exploration: return now.isexploration;
    case eCheckType::herotaming: return now.isherotaming;
    case eCheckType::mainbtn: return now.ismainbtn;
    case eCheckType::catacomb: return now.iscatacomb;
    case eCheckType::darkcrack: return now.isdarkcrack;
    case eCheckType::arena: return now.isarena;
    case eCheckType::attendance: return now.isattendance;
    case eCheckType::mail: return now.ismail;
    case eCheckType::shopvip: return now.isshopvip;
    case eCheckType::shopvipreward: return DataGlobal::IsShopVipReward(value);
    case eCheckType::explorationdispatch: return DataGlobal::IsExplorationDispatch(value);
    case eCheckType::battlepass: return now.isbattlepass;
    case eCheckType::max: break;
    }
    return std::nullopt;
}

// ---- the advice after a lost stage -------------------------------------------------------------------------------------

void CheckPointManager::CheckReturnHero()
{
    if (!BattleUIManager::_isCreated()) return;
    const DataUserMgr& user = DataUserMgr::Instance();
    // A possible return takes precedence. If its lesson isn't passed yet, nothing is shown, not
    // even the advice about heroes, because the `else` belongs to this outer test.
    if (DataGlobal::IsEnableAlarmReturn())
    {
        if (TutorialManager::IsPassed(TutorialID::UnlockReturn, true)) BattleUIManager::Instance().ShowPopupAlarm({});
    }
    else if (user.IsSpecialLevelUp() || user.IsSpecialUpgrade())
        BattleUIManager::Instance().ShowPopupAlarm([](bool isFollowed) {
            if (isFollowed && TabManager::_isCreated()) TabManager::Instance().ClickTab(TabManager::HeroList);
        });
}

// ---- features that open ------------------------------------------------------------------------------------------------

bool CheckPointManager::IsUnlock(eUnlockBtn eunlock)
{
    switch (eunlock)
    {
    case UnlockBtns::returnstage: return DataGlobal::IsOpenReturnStage();
    case UnlockBtns::autocharge: return DataGlobal::IsOpenChargeSpeedStage();
    case UnlockBtns::immediatly: return DataGlobal::IsOpenImmediateStage();
    case UnlockBtns::herotaming: return DataGlobal::IsOpenHeroTamingStage();
    case UnlockBtns::battlespeed: return DataGlobal::IsOpenBattleSpeedStage();
    case UnlockBtns::autoplay: return DataGlobal::IsOpenAutoPlayStage();
    default: return false;
    }
}

bool CheckPointManager::UnlockBtnCheck(UnlockBtns::Action action)
{
    if (!mUnlockBtns) return false;
    using enum UnlockBtns::eUnlockBtn;
    // The order here is the priority, not that of the enum: if returnstage and herotaming open at
    // the same stage, only returnstage is presented by this call.
    for (eUnlockBtn feature : {returnstage, immediatly, autoplay, battlespeed, autocharge, herotaming})
        if (IsUnlock(feature)) return Present(feature, std::move(action));
    if (action) action();
    return false;
}

bool CheckPointManager::CheckUnlockBtnCheck(eUnlockBtn eunlock, UnlockBtns::Action action)
{
    // If the feature doesn't open at this stage, the answer is false and `action` isn't run.
    return IsUnlock(eunlock) && ShowUnlockBtnCheck(eunlock, std::move(action));
}

bool CheckPointManager::ShowUnlockBtnCheck(eUnlockBtn eunlock, UnlockBtns::Action action)
{
    // Doesn't ask IsUnlock, so the caller decides that the feature is due. With mIsSkipTutoiral
    // set nothing is presented, and `action` isn't run.
    return mUnlockBtns && !UnitBaseData::Instance().mIsSkipTutoiral && Present(eunlock, std::move(action));
}

bool CheckPointManager::Present(eUnlockBtn eunlock, UnlockBtns::Action action)
{
    // Blocks before calling Unlock, because Unlock may run the callback before it returns.
    // Blocking afterwards would then undo the callback's Block(false) and leave the screen
    // blocked.
    Block(true);
    const bool isPresented = mUnlockBtns->Unlock(eunlock, [this, action] {
        // Unblocks before `action`, so that an action which presents another feature keeps its own
        // block.
        Block(false);
        if (action) action();
    });
    // On false the callback doesn't run, so the block has to be lifted here.
    if (!isPresented) Block(false);
    return isPresented;
}

void CheckPointManager::Block(bool isPresenting)
{
    // The image that catches touches and the unlock buttons' object are switched together, so
    // neither is left on without the other.
    mImg_Touch->SetEnabled(isPresenting);
    mImg_Touch->catchesTouches = isPresenting;
    GUtil::TrySetActive(mUnlockBtns, isPresenting);
}
