// The check and the download behind ContentBundleDownloaderViewModel, with the files that they keep: below "Packages" in the
// user's folder lie the bundles by name, and in "PatchInfo" the date and the list of those that are complete.
#pragma once

#include "startup/content/AssetHashInfo.h"
#include "startup/content/ContentBundleDownloader.h"

#include "base/DateTime.h"
#include "engine/system/Web.h"

#include <deque>
#include <map>
#include <optional>
#include <vector>

namespace GetURLFromTargetServer
{
std::string CDN(); // the content server's address; an app that plays on the test servers has another one
}

class ContentBundleDownloaderModel : public Component
{
public:
    using StateListener = ContentBundleDownloaderViewModel::StateListener;
    using ProgressListener = std::function<void(const DownloadByteInfo&)>;
    // After so many failures, of one bundle or of all together, the player is asked whether to try again.
    static constexpr int RETRYMAX = 6;

    void Check(StateListener listener);       // up to ASSET_WAIT, or to the end when nothing is new
    void Download(ProgressListener listener); // from ASSET_WAIT to the end
    void ForgetListeners();

    void PauseDownload() { isShowingPopup = true; } // the bundle under way is still finished
    void ResumeDownload();
    void DeleteCacheFolder();
    void AssetDownloadWait() const { Announce(ContentBundleDefine::ASSET_WAIT); }
    static std::string encryptHashInfoToString(const AssetHashInfo* entry); // its line in the list; "" for none

    const std::string& BaseURL() const { return m_BaseURL; } // of this phone's bundles on the content server
    double GetPatchLength() const { return m_downloadByteInfo.m_AllDataByte; }
    std::pair<DateTime, DateTime> GetPatchTime() const { return {m_OldPatchDate.value_or(DateTime{}), m_NewPatchDate}; }

    void OnCreated() override;

private:
    using STATE = ContentBundleDefine::STATE;
    using Bundles = std::map<std::string, AssetHashInfo, std::less<>>; // by name

    void StateChange(STATE state);
    void Announce(STATE state) const; // tells the listener of a state, but does not change to it
    void DateLoad();
    void DateDownload();
    void DateCompare();
    void PatchLoad();
    void PatchDownload();
    void PatchCompare(const std::vector<AssetHashInfo>& offered);
    Routine WaitForDownload();
    static std::vector<AssetHashInfo> ReadList(const std::string& text);
    void AssetDownload();
    void StartDownloadRecursionCall(); // the next bundle, whose end starts the one after it
    void EndBundle(const AssetHashInfo& info);
    void RetryBundle(AssetHashInfo info);
    void WritePatchList(const std::string& line) const;
    void Finish();
    void ShowError(int number);
    void RetryEvent();
    Routine DeleteAll();

    std::string AddressOf(std::string_view file) const;
    std::string PathOf(std::string_view file) const;
    void Fetch(std::string_view file, std::function<void(const std::string& text)> done);

    std::string m_BaseURL;
    std::optional<DateTime> m_OldPatchDate;
    DateTime m_NewPatchDate;
    Bundles m_OldPatchDic;                       // complete on the device
    std::deque<AssetHashInfo> m_ComparePatchDic; // still to download
    std::optional<AssetHashInfo> m_curDownload;
    WebCall call_;
    RoutineHandle waiting_;
    DownloadByteInfo m_downloadByteInfo;
    STATE m_CurState = ContentBundleDefine::NONE;
    StateListener m_OnChangeState;
    ProgressListener OnUpdate;
    int retryCnt = 0;            // failures since the player was asked last
    bool isShowingPopup = false; // no further download starts meanwhile
    bool isDeletingCash = false; // nothing is written to the device any more
    bool isFirstDownload = false;
};
