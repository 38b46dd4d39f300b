/*
 * Two routines meet in isDownloadStart. Download starts CO_Download, which waits for that flag,
 * and a tap on the start button starts Co_CheckNetwork, which sets it once the network is there.
 * CO_Download then passes the rows to Co_Fetch in turn, while OnProgress turns byte counts into
 * the gauge, the label and the title screen's display. DownloadEnd and OnExit store IS_FORCE_QUIT
 * before they close the popup, so its result is there for whoever opened it.
 */
#include "assets/download/PopupDownloader.h"

#include "analytics/AnalyticsHelper.h"
#include "assets/bundles/AssetBundleManager.h"
#include "assets/download/DownloadManager.h"
#include "assets/download/ResumableDownloader.h"
#include "assets/download/TitlePort.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/popups/PopupSimple.h"
#include "native/NetworkHelper.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/ServerAppPort.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
using platform::Format;
using platform::Log;
using platform::Routine;
using ProjectExtensions::Locale;
using ServerStatics::AssetbundleUrl;

FIELDS(PopupDownloader, _gauge, _btnExit, _btnStartDownload, _MBTexts, _txtContents, _txtWifi,
       _txtDownloading)
TEMPLATE(PopupDownloader, "Prefab/Popup/PopupDownloader")

namespace
{
constexpr float KILO = 1024;
// The first fetch and one more, if what came turns out to be damaged.
constexpr int FETCHES_OF_A_DAMAGED_BUNDLE = 2;
}

void PopupDownloader::OnCreated()
{
    QelPopup::OnCreated();
    _btnStartDownload->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickDownload(); });
    _btnExit->Clicks().Subscribe(*this, [this](platform::Button*) { OnExit(); });
}

// The download manager is shared and outlives the popup, so a download that has started must be
// cleared there if the popup goes without having been closed.
void PopupDownloader::OnDestroyed()
{
    if (isDownloadStart && !isClosed())
        DownloadManager::Instance().Clear();
    QelPopup::OnDestroyed();
}

void PopupDownloader::PrevOpen()
{
    if (!EScene::IsTestIGScene())
        AnalyticsHelper::InitFunnel("download");
    _gauge->SetGauge(0);
    _txtContents->text = Locale("POPUP_DOWNLOADER_CONTENTS_1");
    _txtWifi->text = Locale("POPUP_DOWNLOADER_WIFI");
    // Kept in a field because OnProgress puts it in front of the figures at each update.
    downloadingLocale = Locale("POPUP_DOWNLOADER_DOWNLOADING");
}

// The rows give sizes in KB, so one division makes MB: rows of 2048 and 512 show as (2.5MB). The
// routine starts at once but fetches nothing before isDownloadStart is set, which is why the flag
// is reset first.
void PopupDownloader::Download(Rows downloadList)
{
    _maxMB = 0;
    for (const auto& row : downloadList)
        _maxMB += static_cast<float>(row->file_size) / KILO;
    _MBTexts->text = Format("({0:N1}MB)", _maxMB);
    _gauge->SetGauge(0);
    _txtDownloading->GetObject().SetActive(false);
    isDownloadStart = false;
    StartRoutine(CO_Download(std::move(downloadList)));
}

// ---- The player's answer

void PopupDownloader::OnClickDownload()
{
    if (!EScene::IsTestIGScene())
        AnalyticsHelper::SendDownloadStart();
    // A second tap while the network is still awaited replaces the earlier check, so two of them
    // never run side by side.
    _networkCheck.Stop();
    _networkCheck = StartRoutine(Co_CheckNetwork());
}

void PopupDownloader::OnExit()
{
    // Both routines have to end first, or a network check still under way could start the download
    // after the player has refused.
    StopRoutines();
    SetParam(IS_FORCE_QUIT, true);
    Exit();
}

Routine PopupDownloader::Co_CheckNetwork()
{
    if (EScene::IsTestIGScene())
        co_await platform::NextFrame();
    else
        co_await NetworkHelper::Co_WaitForOnline();
    // This releases CO_Download from its wait.
    isDownloadStart = true;
    _btnStartDownload->GetObject().SetActive(false);
    if (!EScene::IsTestIGScene() && !UserConfig::Instance().GetKey(UserConfig::HAS_SEEN_INTRO))
        TitlePort::Current().ShowIntroWithDownload();
}

// ---- Fetching

Routine PopupDownloader::CO_Download(Rows downloadList)
{
    // The list is a parameter by value, so the rows live in this routine's own frame for as long
    // as it waits and fetches.
    co_await platform::Until([this] { return isDownloadStart; });
    // From here on the player can't refuse any more; the back button and a tap beside the popup do
    // nothing either.
    _btnExit->GetObject().SetActive(false);
    _txtDownloading->GetObject().SetActive(true);
    _txtDownloading->text = downloadingLocale;
    _gauge->GetObject().SetActive(true);
    _gauge->SetGauge(0);

    for (const auto& row : downloadList)
    {
        bool isFetched = false;
        co_await Co_Fetch(*row, isFetched);
        // The first bundle that can't be had ends the whole run, and DownloadEnd isn't reached.
        // The popup stays open beneath the alert.
        if (!isFetched)
            co_return Fail(*row);
        // The manager's count is read before the next fetch begins and joins the finished bytes,
        // on which the next bundle's progress builds.
        const int64_t bytes = DownloadManager::Instance().DownloadedBytes();
        _finishedBytes += bytes;
        OnProgress(_finishedBytes);
        Log::Info(Format(" download bytes: {0} : {1}", row->path, bytes));
    }
    DownloadEnd();
}

// Fetches one bundle and checks it. isFetched stays false if there is no room, if the download
// fails or if both copies are damaged. Only damage leads to a second round; a failed download
// returns at once. Both references point into CO_Download's frame, which waits for this routine.
Routine PopupDownloader::Co_Fetch(const AssetbundleUrl& row, bool& isFetched)
{
    DownloadManager& downloads = DownloadManager::Instance();
    const auto showProgress = [&] { OnProgress(_finishedBytes + downloads.DownloadedBytes()); };
    const std::string file = AssetBundleManager::GetFileName(row.file_name, row.cdn_version);
    for (int i = 0; i < FETCHES_OF_A_DAMAGED_BUNDLE && !isFetched; ++i)
    {
        // What a download has brought before it was given up is of use for this one.
        if (!AssetBundleManager::MakeRoomFor(row.file_name,
                                             file + std::string(ResumableDownloader::TEMPORARY_NAME)))
            co_return;
        co_await downloads.Co_Download(row.full_url(), AssetBundleManager::GetFolderPath(), file,
                                       showProgress);
        if (!downloads.IsSuccess())
            co_return;
        isFetched = co_await AssetBundleManager::KeepIfIntact(
            AssetBundleManager::GetFilePath(row.file_name, row.cdn_version));
    }
}

// Each attempt counts from 0 until its first piece is there; what is shown never goes back.
void PopupDownloader::OnProgress(int64_t bytes)
{
    // With 3000000 bytes shown, a new attempt that reports 0 leaves the display at 3000000.
    _shownBytes = std::max(_shownBytes, bytes);
    // The listed sizes may differ from what really comes, so the figure is capped at the total.
    // With 10 MB in all, 5242880 bytes make 5.0 MB and a ratio of 0.5. A total of 0 gives the
    // ratio 0 instead of a division by zero.
    const float mb = std::min(_maxMB, static_cast<float>(_shownBytes) / (KILO * KILO));
    const float ratio = _maxMB > 0 ? mb / _maxMB : 0;
    const std::string text = downloadingLocale + Format("({0:N1} MB / {1:N1} MB)", mb, _maxMB);
    _gauge->SetGauge(ratio);
    _txtDownloading->text = text;
    if (!EScene::IsTestIGScene())
        TitlePort::Current().ShowDownloadProgress(ratio, text);
}

// The log names the bundle, while the player sees just the general text. Closing the alert leads
// to the title.
void PopupDownloader::Fail(const AssetbundleUrl& row)
{
    const std::string text = Locale("FAILED_TO_DOWNLOAD_CONTENTS");
    Log::Error(Format("[{0}]{1}", row.file_name, text));
    PopupSimple::Alert(text, {}, [](const HashtablePtr&) { ServerAppPort::Current().GotoTitle(); });
}

void PopupDownloader::DownloadEnd()
{
    // The listed sizes may add up to more than was fetched, so the gauge is filled explicitly.
    _gauge->SetGauge(1);
    SetParam(IS_FORCE_QUIT, false);
    if (!EScene::IsTestIGScene())
    {
        AnalyticsHelper::SendDownloadEnd();
        TitlePort::Current().HideDownloadPanel();
    }
    Exit();
}
}
