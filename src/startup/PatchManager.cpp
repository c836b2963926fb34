/*
 * Takes the game from its first frame to the title as a chain of callbacks, where each step starts
 * the next. OnFirstFrame settles the language and the network, then goes either through the
 * phone's services and terms or through the animation; both ways meet in StartPatchJson. From
 * there configuration, tables and content bundles follow, and OnChangeState ends the chain by
 * leading to the scene "Login". OnFrame serves only the terms, steered by two flags that
 * CheckAgreement and AskForTerms set. Callbacks handed to the managers are tied to this component
 * with WhileAlive, since an answer may come when the scene has gone.
 */
#include "startup/PatchManager.h"

#include "base/Device.h"
#include "base/Log.h"
#include "base/storage/Settings.h"
#include "engine/Touches.h"
#include "foundation/ConstUtil.h"
#include "foundation/GLog.h"
#include "foundation/storage/PrefDefine.h"
#include "foundation/storage/RegistUtil.h"
#include "platform/studio/KRV_Helper.h"
#include "presentation/AudioManager.h"
#include "presentation/ClipPlayer.h"
#include "rules/DataGlobal.h"
#include "scene/GUtil.Objects.h"
#include "startup/GameEnv.h"
#include "startup/Path.h"
#include "startup/StartFailures.h"
#include "startup/content/ContentBundleManager.h"
#include "startup/content/ResourcesLoader.h"
#include "startup/loading/SceneLoader.h"
#include "startup/tables/JsonConfigMgr.h"
#include "state/DataUserMgr.h"
#include "tables/JsonTableMgr.h"
#include "tables/TableLoader.h"

COMPONENTS(PatchManager)

namespace
{
bool IsPhone() { return Device::Current().phone != Device::Phone::None; }
std::string NowText() { return Clock::UtcNow().Text("MM/dd/yyyy HH:mm:ss"); }
}

void PatchManager::OnCreated()
{
    GUtil::TrySetActive(mAnimator, false);
    GUtil::TrySetActive(loadTypeText, false);
    GUtil::TrySetActive(view, false);
}

void PatchManager::OnFirstFrame()
{
    GLog::InitGuiLog(true);
    SetLanguage();
    if (IsDisconnect()) return;
    JsonConfigMgr::Instance().CheckDqVersionDown(WhileAlive(this, [this] {
        if (IsPhone()) return StartPhone();
        SetLanguage();
        PlayAnimator([this] { StartPatchJson(); });
    }));
}

void PatchManager::SetLanguage()
{
    std::string name;
    if (RegistUtil::IsKey(PrefDefine::LANGUAGE))
    {
        RegistUtil::Read_String(PrefDefine::LANGUAGE, name);
        DataGlobal::Language = ConstUtil::ToEnum(name, ConstUtil::GetSystemLanguage());
        return;
    }
    DataGlobal::Language = ConstUtil::GetLanguage();
    // Once the choice is stored, IsKey finds it and later calls take the branch above.
    RegistUtil::Write_String(PrefDefine::LANGUAGE, NameOf(DataGlobal::Language));
}

bool PatchManager::IsDisconnect() { return StartFailures::ShowIfOffline(); }

bool PatchManager::PlayAnimator(std::function<void()> action) { return PlayAnimator("", std::move(action)); }

bool PatchManager::PlayAnimator(std::string_view clip, std::function<void()> action)
{
    // The flag goes up at the first call whether or not a clip plays, so a clip is tried once in
    // this component's life. If PlayClip answers Yes, running the action is left to it; otherwise
    // the action runs here at once, so the caller's next step is not lost.
    const bool isFirst = !std::exchange(mIsPlayAni, true);
    const bool isPlaying = isFirst && PlayClip(*this, mAnimator, clip, action) == Played::Yes;
    if (!isPlaying && action) action();
    return isPlaying;
}

// ---- the services of the phone, and the terms ---------------------------------------------------------------------------

void PatchManager::StartPhone()
{
    // This callback holds no `this`, only goOn, which is bound to the component. The bool is not
    // looked at: the start goes on whatever InitHelper answers.
    KRV_Helper::Instance().InitHelper([goOn = WhileAlive(this, &PatchManager::CheckAgreement)](bool) {
        LogInfo("KRV_Helper Init Complete!");
        KRV_Helper& helper = KRV_Helper::Instance();
        helper.InitListner();
        helper.QXPlug_Init(false);
        helper.Init_AdMobRewardAds(goOn);
    });
}

void PatchManager::CheckAgreement()
{
    KRV_Helper::Instance().AppsFlyer_SendInfo(Settings::Get("attribution_key"), Settings::Get("ios_store_id"));
    bool isAgreed = false;
    // A stored answer is enough to copy the advertising choices, even when that answer is false.
    // With nothing stored isAgreed stays false, and OnFrame brings up the terms.
    if (RegistUtil::Read_Bool(PrefDefine::PROVISIONAGREEMENT, isAgreed))
        StoreAdvertising(DataGlobal::Language == SystemLanguage::Korean);
    if (isAgreed) StartPatchJson();
    else mIsCheckPublisherPolicy = true;
}

// What the player has said to the publisher, unless he has said something else to the game since.
void PatchManager::StoreAdvertising(bool isNightAsked)
{
    const KRV_Helper& helper = KRV_Helper::Instance();
    // Each key is written only while it is missing, so the first stored value stays. With
    // isNightAsked false the night key gets false, whatever the helper says.
    if (!RegistUtil::IsKey(PrefDefine::ISADVERTISETERM))
        RegistUtil::Write_Bool(PrefDefine::ISADVERTISETERM, helper.IsAdvertiseTerm());
    if (!RegistUtil::IsKey(PrefDefine::ISADVERTISENIGHTTERM))
        RegistUtil::Write_Bool(PrefDefine::ISADVERTISENIGHTTERM, isNightAsked && helper.IsAdvertiseNightTerm());
}

void PatchManager::OnFrame()
{
    if (!IsPhone()) return;
    // The flag is lowered as it is read, so the terms are asked for once and not again in each
    // frame.
    if (std::exchange(mIsCheckPublisherPolicy, false))
    {
        KRV_Helper::Instance().FA_LogEvent("terms_popup", KRV_Helper::WhoAndWhen());
        AskForTerms(true);
    }
    const auto& touches = Touches::All();
    // Only the end of the first touch counts, so a finger held down does not ask in frame after
    // frame.
    if (!mIsCloseCheck || touches.empty() || touches.front().phase != Touch::Ended) return;
    bool isAgreed = false;
    RegistUtil::Read_Bool(PrefDefine::PROVISIONAGREEMENT, isAgreed);
    if (!isAgreed) AskForTerms(false);
}

void PatchManager::AskForTerms(bool isFirstTime)
{
    // A refusal leaves mIsCloseCheck up and mTouch shown, which lets OnFrame ask again; an
    // agreement lowers both and moves on. isFirstTime decides only whether the event is logged.
    KRV_Helper::Instance().CheckPublisherPolicy(WhileAlive(this, [this, isFirstTime](bool isAgreed) {
        mIsCloseCheck = !isAgreed;
        GUtil::TrySetActive(mTouch, !isAgreed);
        if (!isAgreed) return;
        StoreAdvertising(true);
        if (isFirstTime) KRV_Helper::Instance().AppsFlyer_EventLog("af_termspopup");
        StartPatchJson();
    }));
}

// ---- configuration and tables ------------------------------------------------------------------------------------------

void PatchManager::StartPatchJson()
{
    // Several ways lead here, and the flag lets only the first of them load. ChangeScene lowers it
    // again.
    if (!std::exchange(mIsStartJsonLoad, true)) StartGame_LoadJson();
}

void PatchManager::StartGame_LoadJson()
{
    const auto end = WhileAlive(this, &PatchManager::StartGame);
    const auto fail = WhileAlive(this, &PatchManager::OnErrorCallBack);
    JsonConfigMgr::Instance().VerCheckDownLoadConfig(
        end, [] {}, fail);
}

void PatchManager::OnErrorCallBack(const std::string& error) { StartFailures::ShowConfiguration(error); }

void PatchManager::StartGame()
{
    // A table that can't be read arrives as a TableError. The return in the handler keeps the game
    // from going on to the content with tables half loaded. DataUserMgr is first reached for here
    // after the tables, and inside the same try.
    try
    {
        JsonTableMgr::Instance().LoadAll();
        DataUserMgr::Instance();
    }
    catch (const TableError& broken)
    {
        return StartFailures::ShowBrokenTable(broken.table);
    }
    StartPatch();
    AudioManager::Instance().PlayBGM("bgm_intro");
}

void PatchManager::StartPatch()
{
    if (IsPhone()) ReportFirstOpen();
    if (loadTypeText) loadTypeText->SetText(NameOf(GameEnv::AssetLoadType()));
    StartDataCheck();
}

void PatchManager::ReportFirstOpen()
{
    int isOpened = 0;
    RegistUtil::Read_Int(PrefDefine::APP_START, isOpened);
    // APP_START counts as 0 until 1 is stored below, so the events go out at the first start only.
    // `now` is taken once, so the event and the stored text agree.
    if (isOpened != 0) return;
    LogInfo("app first open");
    const std::string now = NowText();
    KRV_Helper& helper = KRV_Helper::Instance();
    helper.FA_LogEvent("first_open", {{"userID", ""}, {"Timestamp", now}});
    helper.AppsFlyer_EventLog("af_app_start");
    RegistUtil::Write_Int(PrefDefine::APP_START, 1);
    helper.AppsFlyer_EventLog("af_d1_play");
    RegistUtil::Write_String(PrefDefine::APP_START_DATETIME, now);
}

// ---- content bundles ---------------------------------------------------------------------------------------------------

void PatchManager::StartDataCheck()
{
    // SetView calls Init on the view again, which then does nothing.
    if (view) view->Init();
    // Without content bundles the downloader is not asked at all. Passing ALL_FINISH by hand leads
    // to the title by the same way as a finished download.
    if (GameEnv::AssetLoadType() != ASSET_LOAD_TYPE::ContentBundle) return OnChangeState(ContentBundleDefine::ALL_FINISH);
    const auto listener = WhileAlive(this, &PatchManager::OnChangeState);
    ContentBundleDownloaderViewModel::Instance().SetView(view).DataCheck(listener);
}

void PatchManager::OnChangeState(ContentBundleDefine::STATE state)
{
    switch (state)
    {
    // When the server's date or list can't be used, the game still goes on, with the content that
    // the device has.
    case ContentBundleDefine::DATE_ERROR:
    case ContentBundleDefine::PATCH_ERROR:
    case ContentBundleDefine::ALL_FINISH: MoveToLoginScene(); return;
    case ContentBundleDefine::ASSET_WAIT:
        // 1 << 20 is 1048576 bytes, so 3145728 bytes are logged as 3.00 MB.
        LogInfo("{0:n2} MB of content are to be downloaded",
            ContentBundleDownloaderViewModel::Instance().GetPatchLength() / (1 << 20));
        return ContentBundleDownloaderViewModel::Instance().Download();
    case ContentBundleDefine::ASSET_DOWN: return GUtil::TrySetActive(view, true);
    default: return; // after an error the downloader asks whether to try again
    }
}

Routine PatchManager::LoadingLoginScene()
{
    // When the manager is initialised already, as it can be on a later pass, the wait falls away.
    if (GameEnv::AssetLoadType() != ASSET_LOAD_TYPE::resources && !ContentBundles::ContentBundleManager::isInit())
    {
        ContentBundles::ContentBundleManager::SetSourceContentBundleURL("file://" + PATH::Packages());
        const auto loading = ContentBundles::ContentBundleManager::Initialize();
        const auto isDone = [loading] { return loading->IsDone(); };
        co_await Until(isDone);
    }
    CallLater("ChangeScene", 1, [this] { ChangeScene(); });
}

void PatchManager::ChangeScene()
{
    ImportAtlas();
    // Lowered before the scene changes, so that StartPatchJson works again when the game starts
    // over.
    mIsStartJsonLoad = false;
    SceneLoader::Instance().LoadScene("Login");
}
