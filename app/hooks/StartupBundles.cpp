/*
 * Fills the bundle cache in two passes: bundles that come with the game are copied first, then
 * whatever is still missing is fetched through a popup. Each pass asks the manager anew which rows
 * are missing, so a copy that failed is picked up by the download. Before writing, each waits
 * until the disk has room, asking the player as often as needed. The copy has to run first, or
 * bundles that are already on the phone would be downloaded.
 */
#include "app/hooks/StartupBundles.h"

#include "app/hooks/Never.h"
#include "app/navigation/AppManager.h"
#include "assets/bundles/AssetBundleManager.h"
#include "assets/download/PopupDownloader.h"
#include "framework/core/log/TimeDiffLogger.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/waits/Answer.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/scene/World.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
using platform::Format;
using platform::Task;
using Rows = PopupDownloader::Rows;

namespace
{
// None if the phone doesn't tell.
Task<std::optional<int64_t>> GetFreeSpaceKBToCopyAssetBundle()
{
    constexpr int64_t KILO = 1024;
    const Answer<std::optional<int>> megabytes;
    MorvelantNativeExtension::Instance().GetFreeSpaceMb(
        [megabytes](bool success, int free) { megabytes(success ? std::optional(free) : std::nullopt); });
    // A phone that doesn't answer in time counts like one that reports a failure, so the start-up
    // doesn't hang here.
    const std::optional<int> free = co_await megabytes.Wait(MorvelantNativeExtension::PATIENCE, std::nullopt);
    if (!free)
        co_return std::nullopt;
    // KILO is 64 bits wide, and so is the product. With 100 MB free this gives 100 * 1024 + 51200
    // = 153600.
    co_return free.value() * KILO + StartupBundles::ADDITIONAL_FREE_SPACE_KB;
}

// The rows are taken by value because they must outlast each wait; the stage is only a view, for
// which both callers pass a literal.
Task<> WaitForRoom(Rows rows, std::string_view stage)
{
    int64_t needed = 0;
    for (const auto& row : rows)
        needed += row->file_size;
    TimeDiffLogger::Instance().Log(Format("NeedSpace: {0}", needed));

    for (;;)
    {
        const std::optional<int64_t> free = co_await GetFreeSpaceKBToCopyAssetBundle();
        TimeDiffLogger::Instance().Log(Format("FreeSapce: {0}", free.value_or(-1)));
        if (!free || *free >= needed) // A disk that is full after all shows when the first bundle is written.
            co_return;

        platform::Log::Error(
            Format("[QelApplicationExtensionProc::{0}] Not enough device free size.", stage));
        Answer<> retry;
        // Retry fills the answer, and the loop then measures again instead of trusting that room
        // was made. The other callback ends the program.
        PopupSimple::ConfirmOneButton(
            {ProjectExtensions::Locale("ERROR_NOT_ENOUGH_FREE_SPACE"), EAlertPicture::Trouble}, retry,
            [] { platform::World::Current().Quit(); }, {}, false, "BT_RETRY");
        co_await retry.WaitForPlayer();
    }
}
}

Task<> StartupBundles::CopyAssets()
{
    TimeDiffLogger::Instance().Init("CopyAssets");
    Rows rows = AssetBundleManager::MissingRows();
    // What stays is in the game's resources under the same name and the same version. One that was
    // shipped in an older version is left to the download.
    std::erase_if(rows,
                  [](const auto& row)
                  {
                      return !AssetBundleManager::HasAssetBundle(row->file_name, row->cdn_version,
                                                                 platform::Paths::Resources());
                  });
    if (rows.empty())
        co_return;

    co_await WaitForRoom(rows, "CopyAssets");
    for (const auto& row : rows)
    {
        // Caught inside the loop, so that one unreadable file doesn't keep the others from being
        // copied.
        try
        {
            co_await AssetBundleManager::CopyStreamingAssetBundleToLocalCachingPath(*row);
        }
        catch (const platform::FileError& error) // The bundle stays missing, and is downloaded.
        {
            platform::Log::Error(error.what());
        }
        TimeDiffLogger::Instance().Log("Copy Streaming -> LocalCache : " + row->file_name);
    }
}

Task<> StartupBundles::DownloadAssets()
{
    const Rows rows = AssetBundleManager::MissingRows();
    if (rows.empty())
        co_return;
    co_await WaitForRoom(rows, "DownloadAssets");

    Answer<HashtablePtr> closed;
    PopupManager::Instance().Show<PopupDownloader>([rows](PopupDownloader& popup) { popup.Download(rows); },
                                                   closed);
    const HashtablePtr result = co_await closed.WaitForPlayer();
    if (!result->IsTrue(PopupDownloader::IS_FORCE_QUIT))
        co_return;
    AppManager::GotoTitle();
    // GotoTitle only starts the change of scene and returns. Without this wait the later steps of
    // the start-up would run on meanwhile.
    co_await Never();
}
}
