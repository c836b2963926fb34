// What the server hears of the tutorial: that one is finished, and that a free use was taken.
#include "features/tutorial/TutorialManager.h"

#include "engine/Engine.h"
#include "merge/events/EventManager.h"
#include "net/WebPacket.h"
#include "net/WebPacket_Receive.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "rules/packets/Gifts.h"
#include "state/DataUserMgr.h"
#include "ui/popups/PopupManager.h"

namespace
{
// Ids below FinishFever are logged counted from one, so an id of 4 in that range gives
// af_tutorial_5 and tutorial_5. Ids from GuideStart on are numbered by their distance from
// FinishFever, under one name for both services. From FinishFever up to GuideStart neither branch
// applies.
void LogFinished(TutorialID id)
{
    KRV_Helper& helper = KRV_Helper::Instance();
    const auto log = [&](const std::string& attribution, const std::string& analytics) {
        helper.AppsFlyer_EventLog(attribution);
        helper.FA_LogEvent(analytics, KRV_Helper::WhoWhenAndLevel());
    };
    if (id == TutorialID::MergeLev4) helper.AppsFlyer_EventLog("af_loading");
    if (id < TutorialID::FinishFever) log(Format("af_tutorial_{0}", int(id) + 1), Format("tutorial_{0}", int(id) + 1));
    else if (id >= TutorialID::GuideStart)
    {
        const std::string event = Format("af_guide_{0}", int(id) - int(TutorialID::FinishFever));
        log(event, event);
    }
}
}

// OnFrame calls this once mIsFinish is set and the line is free. The row is still the current one
// then, which is where the id comes from.
void TutorialManager::SendFinishTutorial()
{
    const TutorialID id = GetCurrentID();
    if (id == TutorialID::Invalid) return;
    if (IsUnSequenceGuide(id))
    {
        // This kind goes through its own manager: Reported and NextTutorial don't run for it, and
        // StartWhatIsDue finds what follows.
        mUnseqTypeManager->FinishTutorial(id);
        FinishCurrentTutorial();
        return;
    }
    // mIsFinish stays set until the answer, so without mWaitResponse OnFrame could send the same
    // report again. Clear resets both.
    mWaitResponse = true;
    BlockScreen(true);
    const WebPacket::CallBack failed = WhileAlive(this, [this] { NotReported(); });
    WebPacket::Instance().Send_game_tutorial(
        int(id), 0, WhileAlive(this, [this] { WebPacket::IsReply() ? Reported() : NotReported(); }), failed, failed);
}

void TutorialManager::Reported()
{
    DataUserMgr& user = DataUserMgr::Instance();
    // Both ids must be read before FinishCurrentTutorial, since its Clear drops the row and clears
    // mExceptionManager.
    const TutorialID finished = GetCurrentID(), next = mExceptionManager.GetNextID();
    user.ForceCompleteTutoriaID.erase(int(finished));
    // Progress moves only within the main sequence; any other next id leaves it where it was.
    if (next >= TutorialID::Start && next < TutorialID::UnSequenceStart) user.TutorialID = int(next);
    LogFinished(finished);
    FinishCurrentTutorial();
    AudioManager::Instance().PlayEffect("ui_tutorial_ok");
    if (ShowPopupReward()) return;
    NextTutorial();
    // This has to follow FinishCurrentTutorial, whose Clear sets mWait to true and so keeps
    // FinishFever from starting.
    if (finished == TutorialID::Make10Combo) mWait = false;
}

// The player's progress stays, so the same tutorial comes again.
void TutorialManager::NotReported()
{
    FinishCurrentTutorial();
    NextTutorial();
}

void TutorialManager::FinishCurrentTutorial()
{
    // Read before Clear, after which no tutorial counts as running.
    const bool startsFever = IsRunning(TutorialID::StartFever);
    mLastFinishTutorialTime = Time::RealNow();
    if (startsFever) EventManager::Instance().StartFever();
    Clear();
    BlockScreen(false);
}

bool TutorialManager::ShowPopupReward()
{
    const auto& reply = WebPacket_Receive::mrecv_game_tutorial;
    if (!reply || !(reply->IsAsset() || reply->IsHero())) return false;
    PopupManager::Instance().ShowPopupRewardTutorial();
    WebPacket_Receive::SetTutorialReward();
    return true;
}

void TutorialManager::NextTutorial()
{
    const auto next = TutorialID(DataUserMgr::Instance().TutorialID);
    // At GuideStart only the attendance popup is called up, after 1.5 seconds; the guide itself is
    // left to StartWhatIsDue.
    if (next != TutorialID::GuideStart) StartTutorial(next, false);
    else CallLater("attendance", 1.5f, [] { PopupManager::Instance().ShowPopupAttendance(false); });
}

void TutorialManager::TestPrintReward() const
{
    const int progress = DataUserMgr::Instance().TutorialID;
    const auto& reply = WebPacket_Receive::mrecv_game_tutorial;
    if (!reply) return LogInfo("=== no tutorial reward: WebPacket_Receive.mrecv_game_tutorial == null: {0}", progress);
    for (const auto& asset : reply->asset) LogInfo("=== {0}: tutorial reward asset: {1}", progress, asset.id);
    for (const auto& hero : reply->hero) LogInfo("=== {0}: tutorial reward hero: {1}", progress, hero.hero_id);
}

// ---- free uses ----

void TutorialManager::SendUseItem(TutorialID useItem, std::function<void()> success)
{
    // This only parks the claim, and OnFrame sends it when the line is free. There is one slot,
    // and a use that no longer remains is dropped without calling `success`.
    if (!DataUserMgr::Instance().RemainTutorialRewards.contains(int(useItem))) return;
    mUseItem = int(useItem);
    mUseItemSuccessCallback = std::move(success);
    mUseOnlyItem = true;
}

void TutorialManager::SendUseItem()
{
    mUseOnlyItem = false;
    // Emptying the members before sending lets another claim be parked while this one is under
    // way.
    const int item = std::exchange(mUseItem, 0);
    const auto claimed = [item, success = std::exchange(mUseItemSuccessCallback, {})](const std::string&) {
        // On a failed reply the use remains to the player, and `success` is not called.
        if (!WebPacket::IsReply()) return;
        DataUserMgr::Instance().RemainTutorialRewards.erase(item);
        if (success) success();
    };
    WebPacket::Instance().Send_game_tutorial(int(GetCurrentID()), item, claimed);
}
