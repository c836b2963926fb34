/*
 * Links the scene to the download: the view model passes calls to the model, and passes the
 * model's states and progress to the scene's listener and the view. The view stays hidden until
 * ASSET_DOWN and is hidden again at ALL_FINISH.
 */
#include "startup/content/ContentBundleDownloader.h"

#include "scene/GUtil.Objects.h"
#include "startup/content/ContentBundleDownloaderModel.h"

COMPONENTS(ContentBundleDownloaderView, ContentBundleDownloaderViewModel)

using namespace ContentBundleDefine;

// ---- what the player sees ----------------------------------------------------------------------------------------------

void ContentBundleDownloaderView::Init()
{
    // The full width is taken once, before SetWidth(0); a second reading would find the shrunken
    // bar.
    if (std::exchange(m_isInit, true)) return;
    if (m_lbText) m_lbText->SetText("");
    if (m_pbGuage) m_maxSize = m_pbGuage->Owner()->Size().x;
    SetWidth(0);
}

void ContentBundleDownloaderView::SetWidth(float width)
{
    if (m_pbGuage) m_pbGuage->Owner()->SetSize({width, m_pbGuage->Owner()->Size().y});
}

void ContentBundleDownloaderView::OnUpdateDownload(const DownloadByteInfo& info)
{
    // A total of 0 counts as done, which also avoids dividing by it. 300 of 1200 bytes give 0.25,
    // so a bar 400 wide becomes 100.
    const double share = info.m_AllDataByte > 0 ? info.m_downloadedByte / info.m_AllDataByte : 1;
    SetWidth(m_maxSize * float(share));
    if (m_lbText) m_lbText->SetText(Format("{0:p1} [{1:n1}/{2:n1}]", share, info.m_downloadedByte, info.m_AllDataByte));
}

// ---- between the scene and the download --------------------------------------------------------------------------------

void ContentBundleDownloaderViewModel::Init() { m_model = Owner()->Add<ContentBundleDownloaderModel>(); }

ContentBundleDownloaderViewModel& ContentBundleDownloaderViewModel::SetView(const Ref<ContentBundleDownloaderView>& view)
{
    // Without a view the earlier one is kept, and the chained call still works.
    if (!view) return *this;
    m_view = view;
    view->Init();
    view->Owner()->SetActive(false);
    return *this;
}

void ContentBundleDownloaderViewModel::DataCheck(StateListener listener)
{
    // Stored before Check starts, because Check announces its first state before it returns.
    m_OnChangeState = std::move(listener);
    m_model->Check([this](STATE state) { OnChangeState(state); });
}

void ContentBundleDownloaderViewModel::OnChangeState(STATE state)
{
    // The listener may call Download() from here at ASSET_WAIT, and ASSET_DOWN then passes through
    // this method before the outer call goes on. The tests below use the parameter, so the outer
    // call is not misled.
    if (m_OnChangeState) m_OnChangeState(state);
    if (state == ASSET_DOWN) GUtil::TrySetActive(m_view, true);
    if (state != ALL_FINISH) return;
    GUtil::TrySetActive(m_view, false);
    m_model->ForgetListeners();
}

void ContentBundleDownloaderViewModel::Download()
{
    m_model->Download([this](const DownloadByteInfo& info) {
        // The view is looked up anew at each report, as it may have gone in the meantime.
        if (m_view) m_view->OnUpdateDownload(info);
    });
}

double ContentBundleDownloaderViewModel::GetPatchLength() const { return m_model->GetPatchLength(); }
std::pair<DateTime, DateTime> ContentBundleDownloaderViewModel::GetPatchTime() const { return m_model->GetPatchTime(); }
void ContentBundleDownloaderViewModel::DeleteCacheFolder() { m_model->DeleteCacheFolder(); }
void ContentBundleDownloaderViewModel::ResumeDownload() { m_model->ResumeDownload(); }
