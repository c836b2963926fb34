// Brings the content bundles on the device up to date: looks whether the content server has a newer list, and downloads what
// the device lacks. The scene "Patch" hears each step, and starts the download itself.
//
//     ContentBundleDownloaderViewModel::Instance().SetView(view).DataCheck([](ContentBundleDefine::STATE state) { ... });
#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Text.h"
#include "scene/Instance.h"

#include <functional>
#include <utility>

class ContentBundleDownloaderModel;

namespace ContentBundleDefine
{
constexpr char key[] = "moorland";

enum STATE
{
    NONE,
    DATE_LOAD, // when the device's list of bundles was made,
    DATE_DOWN, // and when the server's was
    DATE_COMPARE,
    DATE_ERROR,
    PATCH_LOAD, // the two lists themselves
    PATCH_DOWN,
    PATCH_COMPARE,
    PATCH_ERROR,
    DECOMPRESS_DEFAULT_ASSET, // the device has no bundles yet
    ASSET_WAIT,               // until Download() is called
    ASSET_DOWN,
    ASSET_ERROR, // a bundle did not come; the player is asked whether to try again
    ASSET_ABORT,
    ASSET_FINISH,
    ALL_FINISH,
    MAX
};
}

struct DownloadByteInfo // how far the download is, by the sizes that the list gives
{
    double m_AllDataByte = 0;
    double m_downloadedByte = 0;
    double m_CurByte = 0; // of the bundle that has just been finished
    int m_allCount = 0;
    int m_downloadedCount = 0;
};

class ContentBundleDownloaderView : public Component
{
public:
    Ref<Text> m_lbText;
    Ref<Image> m_pbGuage; // a bar that grows up to the width that its template gives it

    void Init(); // empties text and bar
    void OnUpdateDownload(const DownloadByteInfo& info);
    FIELDS(m_lbText, m_pbGuage)

private:
    void SetWidth(float width);

    float m_maxSize = 0;
    bool m_isInit = false;
};

class ContentBundleDownloaderViewModel : public Singleton<ContentBundleDownloaderViewModel>
{
public:
    using StateListener = std::function<void(ContentBundleDefine::STATE)>;

    ContentBundleDownloaderViewModel& SetView(const Ref<ContentBundleDownloaderView>& view);
    void DataCheck(StateListener listener);
    void Download();
    double GetPatchLength() const;                      // bytes still to download
    std::pair<DateTime, DateTime> GetPatchTime() const; // of the old list and of the new one
    void DeleteCacheFolder();                           // deletes all bundles; then the game ends
    void ResumeDownload();
    void PauseDownload() {} // does nothing: a download goes on to its end

    void Init() override;

private:
    void OnChangeState(ContentBundleDefine::STATE state);

    Ref<ContentBundleDownloaderModel> m_model;
    Ref<ContentBundleDownloaderView> m_view;
    StateListener m_OnChangeState;
};
