/*
 * Compares the server's list of content bundles with the device's and downloads what differs, one
 * bundle after the other. Check deals with the dates first and then with the lists; PatchCompare
 * fills the queue m_ComparePatchDic, and after ASSET_WAIT a call of Download works it off.
 * m_CurState names the step under way, and RetryEvent uses it to repeat that step after an error.
 * All requests share call_. Listeners may call back into this class in the middle of a state
 * change.
 */
#include "startup/content/ContentBundleDownloaderModel.h"

#include "base/Log.h"
#include "base/storage/Files.h"
#include "base/storage/Settings.h"
#include "engine/Engine.h"
#include "foundation/storage/DebLib.h"
#include "foundation/storage/SecurityManager.h"
#include "platform/studio/KRV_Helper.h"
#include "startup/GameEnv.h"
#include "startup/NativeFunctionHelper.h"
#include "startup/Path.h"
#include "startup/content/ContentBundleManager.h"
#include "startup/tables/JsonConfigMgr.h"
#include "tables/JsonTableMgr.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <set>

COMPONENTS(ContentBundleDownloaderModel)

using namespace ContentBundleDefine;

namespace
{
// Both paths serve twice: below the server's address and below the device's folder for bundles.
constexpr char PatchDate[] = "PatchInfo/PatchDate.txt", PatchList[] = "PatchInfo/PatchList.txt";
constexpr char DateOfServer[] = "MM/dd/yy HH:mm:ss", DateOfDevice[] = "MM-dd-yy HH:mm:ss";
constexpr float AnswerSeconds = 100, SilentSeconds = 300;
constexpr int ErrorOfList = 0, ErrorOfBundle = 2; // the numbers that the player reads
constexpr int TextRetry = 245001, TextAgain = 245002, TextQuit = 245003;

std::string Sentence(int id)
{
    // An unknown number and an empty entry both give an empty text.
    const auto* text = JsonTableMgr::Instance().FindString(std::to_string(id));
    return text ? text->value_or("") : "";
}
}

std::string GetURLFromTargetServer::CDN()
{
    return Settings::Get(JsonConfigMgr::Instance().mIsDqVersion ? "content_test_url" : "content_url");
}

void ContentBundleDownloaderModel::OnCreated()
{
    // The address is put together once. Whatever decides mIsDqVersion must have run before this
    // component is created.
    m_BaseURL = GetURLFromTargetServer::CDN() + ContentBundles::Utility::GetPlatformForContentBundles();
}

std::string ContentBundleDownloaderModel::AddressOf(std::string_view file) const { return m_BaseURL + "/" + std::string(file); }
std::string ContentBundleDownloaderModel::PathOf(std::string_view file) const
{
    return PATH::Packages() + "/" + std::string(file);
}

// ---- states ------------------------------------------------------------------------------------------------------------

void ContentBundleDownloaderModel::Announce(STATE state) const
{
    // The listener is copied first: at ALL_FINISH it leads to ForgetListeners, which would
    // otherwise destroy the function while it runs.
    if (const auto listener = m_OnChangeState) listener(state);
}

void ContentBundleDownloaderModel::StateChange(STATE state)
{
    // Set before anybody hears of it, because a listener may act at once: at ASSET_WAIT the scene
    // calls Download, which starts only in that state.
    m_CurState = state;
    Announce(state);
    if (m_CurState == ASSET_DOWN && m_OldPatchDic.empty())
    {
        KRV_Helper::Instance().AppsFlyer_EventLog("af_download_start");
        isFirstDownload = true;
    }
    if (m_CurState == ALL_FINISH && isFirstDownload && GameEnv::AssetLoadType() == ASSET_LOAD_TYPE::ContentBundle)
        KRV_Helper::Instance().AppsFlyer_EventLog("af_download_finish");
}

void ContentBundleDownloaderModel::ForgetListeners()
{
    m_OnChangeState = {};
    OnUpdate = {};
}

// ---- is there anything new? --------------------------------------------------------------------------------------------

void ContentBundleDownloaderModel::Check(StateListener listener)
{
    if (m_OnChangeState) LogError("somebody else still waits for the last check of the content; he hears nothing more");
    m_OnChangeState = std::move(listener);
    // An earlier check may still be about to announce ASSET_WAIT, which would start a download
    // from the queue that is emptied here.
    waiting_.Stop();
    m_curDownload.reset();
    m_OldPatchDate.reset();
    m_OldPatchDic.clear();
    m_ComparePatchDic.clear();
    m_downloadByteInfo = {};
    DateLoad();
    DateDownload();
}

void ContentBundleDownloaderModel::DateLoad()
{
    StateChange(DATE_LOAD);
    const auto text = ReadWholeFile(PathOf(PatchDate));
    if (!text) return;
    m_OldPatchDate = DateTime::Read(text->substr(0, text->find('\n')), DateOfDevice);
    if (!m_OldPatchDate) LogWarning("the date of the content reads \"{0}\"; all of it is compared", *text);
}

void ContentBundleDownloaderModel::Fetch(std::string_view file, std::function<void(const std::string& text)> done)
{
    const std::string address = AddressOf(file);
    const auto take = [this, address, done](const WebAnswer& answer) {
        if (answer.IsSuccess()) return done(answer.text);
        LogError(
            "{0} did not come: {1} {2}; the player is asked whether to try again", address, answer.StatusName(), answer.error);
        // The state is left as it is, DATE_DOWN or PATCH_DOWN, so that RetryEvent knows which file
        // to ask for again.
        ShowError(ErrorOfList);
    };
    call_.Abort(); // an earlier check may still wait for its own
    call_ = Web::Send({.address = address, .connectSeconds = AnswerSeconds, .silentSeconds = SilentSeconds}, take);
}

void ContentBundleDownloaderModel::DateDownload()
{
    StateChange(DATE_DOWN);
    Fetch(PatchDate, [this](const std::string& text) {
        // Only the first line counts; without a line break find_first_of gives npos and the whole
        // text is taken.
        const std::string line = text.substr(0, text.find_first_of("\r\n"));
        const auto date = DateTime::Read(line, DateOfServer);
        if (!date)
        {
            LogError("the content server's date reads \"{0}\"; the content stays as it is", line);
            // Announced without StateChange, so m_CurState stays DATE_DOWN. No list is fetched and
            // no file is touched.
            return Announce(DATE_ERROR);
        }
        m_NewPatchDate = *date;
        DateCompare();
    });
}

void ContentBundleDownloaderModel::DateCompare()
{
    StateChange(DATE_COMPARE);
    // An empty m_OldPatchDate is equal to no date, so a device without one goes on to the lists.
    if (m_OldPatchDate == m_NewPatchDate) return Finish();
    // Only tells the listener; nothing is unpacked here.
    if (!m_OldPatchDate) StateChange(DECOMPRESS_DEFAULT_ASSET);
    PatchLoad();
    PatchDownload();
}

std::vector<AssetHashInfo> ContentBundleDownloaderModel::ReadList(const std::string& text)
{
    std::vector<AssetHashInfo> list;
    // Names already taken. A bundle listed twice would otherwise be queued twice and its size
    // counted twice.
    std::set<std::string, std::less<>> names;
    for (std::string_view line : Split(text, '\n'))
    {
        // Lines may end with "\r\n"; a "\r" left in place would become part of the enciphered
        // line.
        if (line.ends_with('\r')) line.remove_suffix(1);
        if (line.empty()) continue;
        const auto info = AssetHashInfo::Read(line);
        if (!info) LogError("a content bundle is listed as \"{0}\" and is left out", line);
        else if (!names.insert(info->BundleName).second)
            LogError("the content bundle {0} is listed twice; the first line counts", info->BundleName);
        else list.push_back(*info);
    }
    return list;
}

void ContentBundleDownloaderModel::PatchLoad()
{
    StateChange(PATCH_LOAD);
    // Without a list on the device m_OldPatchDic stays empty, and each bundle offered counts as
    // new.
    for (const AssetHashInfo& info : ReadList(ReadWholeFile(PathOf(PatchList)).value_or("")))
        m_OldPatchDic.emplace(info.BundleName, info);
}

void ContentBundleDownloaderModel::PatchDownload()
{
    StateChange(PATCH_DOWN);
    Fetch(PatchList, [this](const std::string& text) {
        // A list has at least one line break, even with a single bundle. An empty answer or a bare
        // message is refused here, before PatchCompare could replace the device's list with an
        // empty one.
        if (text.find('\n') == std::string::npos) return Announce(PATCH_ERROR);
        PatchCompare(ReadList(text));
    });
}

void ContentBundleDownloaderModel::PatchCompare(const std::vector<AssetHashInfo>& offered)
{
    std::string kept;
    std::error_code failure;
    for (const AssetHashInfo& info : offered)
    {
        const auto old = m_OldPatchDic.find(info.BundleName);
        // A bundle is kept only if its hash is unchanged and its file is still there. Two lines
        // without a BundleHash count as equal.
        if (old != m_OldPatchDic.end() && old->second.BundleHash == info.BundleHash &&
            std::filesystem::is_regular_file(PathOf(info.BundleName), failure))
        {
            kept += info.encryptedData + "\n";
            continue;
        }
        m_ComparePatchDic.push_back(info);
        m_downloadByteInfo.m_AllDataByte += info.fileSize;
    }
    // The list now names only the bundles that are kept, and EndBundle adds each other one when it
    // has arrived. If the game ends halfway, the next comparison still finds the finished ones.
    // Bundles that are no longer offered drop out of the list, but their files stay.
    ReplaceFile(PathOf(PatchList), kept);
    LogInfo("{0} content bundles are here, {1} are offered, {2} are to be downloaded", m_OldPatchDic.size(), offered.size(),
        m_ComparePatchDic.size());
    if (m_ComparePatchDic.empty()) return Finish();
    // The handle is kept so that Check can stop the wait and RetryEvent can see that it is
    // running.
    waiting_ = Start(WaitForDownload());
}

Routine ContentBundleDownloaderModel::WaitForDownload()
{
    co_await Frames(3);
    StateChange(ASSET_WAIT);
}

// ---- the download, one bundle after the other --------------------------------------------------------------------------

void ContentBundleDownloaderModel::Download(ProgressListener listener)
{
    OnUpdate = std::move(listener);
    // In any other state only the progress listener changes, so a second call starts no second
    // download.
    if (m_CurState == ASSET_WAIT) AssetDownload();
}

void ContentBundleDownloaderModel::AssetDownload()
{
    // The total is counted anew from what is still queued. If bundles of 1200, 800 and 500 bytes
    // were queued and the first has arrived, a retry starts at 0 of 1300 with two bundles.
    m_downloadByteInfo = {.m_allCount = int(m_ComparePatchDic.size())};
    for (const AssetHashInfo& info : m_ComparePatchDic) m_downloadByteInfo.m_AllDataByte += info.fileSize;
    StateChange(ASSET_DOWN);
    StartDownloadRecursionCall();
}

void ContentBundleDownloaderModel::StartDownloadRecursionCall()
{
    // While the player is being asked, nothing new starts; his answer leads back here through
    // RetryEvent.
    if (isShowingPopup) return;
    if (m_ComparePatchDic.empty()) return Finish();
    m_curDownload = m_ComparePatchDic.front();
    m_ComparePatchDic.pop_front();
    const std::string path = PathOf(m_curDownload->BundleName);
    // The file is emptied first, since the parts are appended and would otherwise follow the
    // remains of an earlier try. The flag is shared by both callbacks below, so a failed write
    // counts against the whole bundle even if the request succeeds.
    const auto isWritten = std::make_shared<bool>(isDeletingCash || ReplaceFile(path, ""));
    m_downloadByteInfo.m_CurByte = 0;

    const auto keep = [this, path, isWritten](const WebPart& part) {
        if (!isDeletingCash && !AppendToFile(path, part.bytes)) *isWritten = false;
        // The figures do not change with a part; they move when the bundle is finished.
        if (OnUpdate) OnUpdate(m_downloadByteInfo);
    };
    const auto end = [this, isWritten](const WebAnswer& answer) {
        // Taken out before anything else, because both ways below may start the next bundle, which
        // fills m_curDownload again.
        const AssetHashInfo info = *std::exchange(m_curDownload, std::nullopt);
        if (answer.IsSuccess() && *isWritten) return EndBundle(info);
        if (!*isWritten) LogWarning("the content bundle {0} can't be written", info.BundleName);
        else LogWarning("the content bundle {0} did not come: {1} {2}", info.BundleName, answer.StatusName(), answer.error);
        RetryBundle(info);
    };
    call_ = Web::Send({.address = AddressOf(m_curDownload->BundleName),
                          .connectSeconds = AnswerSeconds,
                          .silentSeconds = SilentSeconds,
                          .onPart = keep},
        end);
}

void ContentBundleDownloaderModel::EndBundle(const AssetHashInfo& info)
{
    m_downloadByteInfo.m_CurByte = info.fileSize;
    // The listed size is added, not the bytes received, so the sum fits the total, which is made
    // of the same sizes.
    m_downloadByteInfo.m_downloadedByte += info.fileSize;
    m_downloadByteInfo.m_downloadedCount++;
    if (OnUpdate) OnUpdate(m_downloadByteInfo);
    // Written only now, so that the list does not name a bundle that is still incomplete.
    WritePatchList(info.encryptedData);
    StartDownloadRecursionCall();
}

void ContentBundleDownloaderModel::WritePatchList(const std::string& line) const
{
    // The stream is a temporary and closes at the end of the statement, so the line is handed over
    // before the next bundle starts.
    if (!isDeletingCash) std::ofstream(PathOf(PatchList), std::ios::binary | std::ios::app) << line << "\n";
}

// The bundle is downloaded anew, after the others.
void ContentBundleDownloaderModel::RetryBundle(AssetHashInfo info)
{
    // Two counts run: the bundle's own failures and those of all bundles since the player was last
    // asked. If RETRYMAX were 3, one failure each of three bundles would be enough to ask him.
    const bool isEnough = std::max(++info.retryCnt, ++retryCnt) >= RETRYMAX;
    if (isEnough) info.retryCnt = retryCnt = 0;
    // Queued again before the question, so that a retry finds it and counts its size.
    m_ComparePatchDic.push_back(info);
    if (isEnough) ShowError(ErrorOfBundle);
    else StartDownloadRecursionCall();
}

void ContentBundleDownloaderModel::Finish()
{
    // Shows a full bar even when nothing had to be downloaded.
    m_downloadByteInfo.m_downloadedByte = m_downloadByteInfo.m_AllDataByte;
    m_downloadByteInfo.m_CurByte = 0;
    if (OnUpdate) OnUpdate(m_downloadByteInfo);
    if (!isDeletingCash) ReplaceFile(PathOf(PatchDate), SecurityManager::Encrypt(key, m_NewPatchDate.Text(DateOfDevice)));
    StateChange(ALL_FINISH);
    m_OnChangeState = {};
}

// ---- when something does not come --------------------------------------------------------------------------------------

void ContentBundleDownloaderModel::ShowError(int number)
{
    // One question at a time: a further error is dropped while the popup is open.
    if (std::exchange(isShowingPopup, true)) return;
    // Announced only, so m_CurState stays ASSET_DOWN and the retry goes on with the queue.
    if (number == ErrorOfBundle) Announce(ASSET_ERROR);
    const auto retry = WhileAlive(this, [this] {
        isShowingPopup = false;
        RetryEvent();
    });
    NativeFunctionHelper::sharedInstance().ShowPopup(
        Format("error : {0}", number), Sentence(TextRetry), Sentence(TextAgain), retry, Sentence(TextQuit), Engine::Quit);
}

void ContentBundleDownloaderModel::RetryEvent()
{
    if (m_CurState == DATE_DOWN) DateDownload();
    else if (m_CurState == PATCH_DOWN && !waiting_.IsRunning()) PatchDownload(); // else the list has come already
    else if (m_CurState == ASSET_DOWN) AssetDownload();
}

void ContentBundleDownloaderModel::ResumeDownload()
{
    // The request is aborted before m_curDownload is emptied, as its end callback relies on that
    // value. The interrupted bundle goes to the end of the queue and starts from its first byte.
    call_.Abort();
    if (m_curDownload) m_ComparePatchDic.push_back(*std::exchange(m_curDownload, std::nullopt));
    isShowingPopup = false;
    RetryEvent();
}

void ContentBundleDownloaderModel::DeleteCacheFolder() { Start(DeleteAll()); }

Routine ContentBundleDownloaderModel::DeleteAll()
{
    // Raised before the wait, so that parts still arriving are no longer written into the folder
    // that is about to go. It is not lowered again, as the game ends after the popup.
    isDeletingCash = true;
    co_await Frames(3);
    DebLib::DebUtil::DeleteDirectory(PATH::Packages());
    NativeFunctionHelper::sharedInstance().ShowPopup("notice", "remove cache folder. exit game", Engine::Quit);
}

std::string ContentBundleDownloaderModel::encryptHashInfoToString(const AssetHashInfo* entry)
{
    // Gives a line in the form that AssetHashInfo::Read deciphers with the same key; null gives an
    // empty text.
    return entry ? SecurityManager::Encrypt(key, entry->ToString()) : "";
}
