#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/statics/table/Rows.h"

namespace platform
{
class Label;
}

namespace game
{
class Gauge;
namespace ServerStatics
{
struct AssetbundleUrl;
}

// Asks the player, and then fetches bundles into the cache one by one:
//
//     PopupManager::Instance().Show<PopupDownloader>([&](auto& popup) { popup.Download(missing); }, closed);
//
// It outwaits the network. Any other failure, also a server that keeps refusing, ends in an alert that leads
// to the title.
class PopupDownloader final : public QelPopup
{
public:
    using Rows = ServerStatics::RowList<ServerStatics::AssetbundleUrl>;
    // A result of the popup: the player has refused.
    static constexpr std::string_view IS_FORCE_QUIT = "isForceQuit";

    void Download(Rows downloadList);
    void OnClickDownload();
    void OnExit();

    void OnCreated() override;
    void OnDestroyed() override;
    void PrevOpen() override;
    void PressDimmedExit() override {}
    bool OnAndroidBackbutton() override { return false; }

private:
    platform::Routine Co_CheckNetwork();
    platform::Routine CO_Download(Rows downloadList);
    platform::Routine Co_Fetch(const ServerStatics::AssetbundleUrl& row, bool& isFetched);
    void OnProgress(int64_t bytes);
    void Fail(const ServerStatics::AssetbundleUrl& row);
    void DownloadEnd();

    platform::Ref<Gauge> _gauge;
    platform::Ref<platform::Button> _btnExit;
    platform::Ref<platform::Button> _btnStartDownload;
    platform::Ref<platform::Label> _MBTexts;
    platform::Ref<platform::Label> _txtContents;
    platform::Ref<platform::Label> _txtWifi;
    platform::Ref<platform::Label> _txtDownloading;

    std::string downloadingLocale;
    float _maxMB = 0;
    int64_t _finishedBytes = 0; // The size of the bundles that are there.
    int64_t _shownBytes = 0;
    bool isDownloadStart = false;
    platform::RoutineHandle _networkCheck;
};
}
