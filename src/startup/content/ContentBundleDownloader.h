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
    DATE_LOAD,
    DATE_DOWN,
    DATE_COMPARE,
    DATE_ERROR, // when the list was made
    PATCH_LOAD,
    PATCH_DOWN,
    PATCH_COMPARE,
    PATCH_ERROR,              // the list
    DECOMPRESS_DEFAULT_ASSET, // the device has no bundles yet
    ASSET_WAIT,               // for Download
    ASSET_DOWN,
    ASSET_ERROR, // the player is asked whether to try again
    ASSET_ABORT,
    ASSET_FINISH,
    ALL_FINISH,
    MAX
};
}

struct DownloadByteInfo // how far a download is; bytes by the sizes in the list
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
    Ref<Image> m_pbGuage; // grows to its full width

    void Init(); // empties it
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
    void DeleteCacheFolder();                           // all bundles; the game ends after that
    void ResumeDownload();
    void PauseDownload() {}

    void Init() override;

private:
    void OnChangeState(ContentBundleDefine::STATE state);

    Ref<ContentBundleDownloaderModel> m_model;
    Ref<ContentBundleDownloaderView> m_view;
    StateListener m_OnChangeState;
};
