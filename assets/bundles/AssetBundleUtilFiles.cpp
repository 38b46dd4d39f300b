/*
 * Turns addresses into files of the cache, and fills, replaces and removes those files. Whatever
 * writes a file first goes through MakeRoomFor, which clears the old ones and makes the folder; an
 * address without a valid path stops there. A download then takes its bytes from the game's own
 * bundles or from the content server, and counts as successful only once the finished file has
 * been read and found intact. File errors met while clearing, copying or saving are logged and
 * become false.
 */
#include "assets/bundles/AssetBundleManager.h"
#include "assets/bundles/AssetBundleUtil.h"
#include "assets/bundles/BundleReader.h"
#include "assets/download/DownloadManager.h"
#include "assets/download/FileNames.h"
#include "framework/core/bytes/Bytes.h"
#include "framework/core/files/FileManager.h"
#include "framework/core/text/QELCommon.h"
#include "native/NetworkHelper.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/data/Paths.h"
#include "platform/net/Url.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
using platform::Format;
using platform::Log;
namespace Files = platform::Files;

namespace
{
std::string FolderOf(const std::string& file)
{
    return file.substr(0, file.rfind('/'));
}

std::string Escaped(std::string_view url)
{
    // The slash is among the letters passed along, so that folders stay folders in the request.
    // Only requests use the escaped form; the file in the cache has the plain name.
    return platform::Url::Escape(url, "-_.~/");
}

// Gives the address an empty folder; false if it can't.
bool MakeRoomFor(std::string_view url)
{
    const std::string file = AssetBundleUtil::GetFilePath(url);
    if (file.empty())
        return false;
    try
    {
        // Clears more than the one name: for "events/spring/4/banner" everything below
        // "events/spring/" goes, so also "events/spring/3/poster". The folder has to be made
        // afterwards, as it goes with the rest.
        AssetBundleUtil::RemoveFiles(url);
        Files::MakeFolder(FolderOf(file));
        return true;
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
        return false;
    }
}

platform::Task<bool> CopyBuiltIn(std::string url)
{
    const std::string source = QELCommon::streamingAssetBundlePath() + '/' + Escaped(url);
    try
    {
        co_return co_await BundleReader::CopyPackaged(source, AssetBundleUtil::GetFilePath(url));
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
        co_return false;
    }
}
}

AssetBundleUtil::Address AssetBundleUtil::GetAssetBundleData(std::string_view url)
{
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole address is the name.
    // For "events/spring/3/banner" it is 16, and the name is "banner".
    const size_t name = url.rfind('/') + 1;
    Address address{std::string(url.substr(0, name)), 0, std::string(url.substr(name))};
    if (name == 0)
        return address;
    const std::string_view folders = url.substr(0, name - 1);
    // In "events/spring/3" the last folder starts at 14; "3" is a number, so it becomes the
    // version and the path is cut to "events/spring/". In "events/banner" the folder is no number:
    // the path stays "events/" and the version 0.
    const size_t last = folders.rfind('/') + 1;
    if (const auto version = platform::ParseNumber<int>(folders.substr(last)))
    {
        address.version = *version;
        address.path.resize(last);
    }
    return address;
}

std::string AssetBundleUtil::GetFilePath(std::string_view url)
{
    if (!FileNames::StaysBelow(url))
        return {};
    const Address address = GetAssetBundleData(url);
    // An empty path doesn't prove a bare name, since "3/banner" has none either. Hence the
    // comparison: "banner" lies in the cache's folder itself, "3/banner" in its folder "3", and
    // "events/banner" in "events/0".
    const std::string folder =
        url == address.fileName ? "" : Format("{0}{1}/", address.path, address.version);
    return AssetBundleManager::GetFolderPath() + '/' + folder + address.fileName;
}

bool AssetBundleUtil::HasAssetBundle(std::string_view url)
{
    return FileManager::FileExists(GetFilePath(url));
}

void AssetBundleUtil::RemoveFiles(std::string_view url)
{
    const std::string file = GetFilePath(url);
    if (file.empty())
        return;
    const std::string path = GetAssetBundleData(url).path;
    // With an empty path this would remove the whole cache. Such addresses lose just their own
    // file and its partial download, below.
    if (!path.empty())
        Files::Remove(AssetBundleManager::GetFolderPath() + '/' + path);
    for (const std::string& own : {file, file + std::string(ResumableDownloader::TEMPORARY_NAME)})
    {
        if (FileManager::FileExists(own))
            Files::Remove(own);
    }
}

bool AssetBundleUtil::SaveFile(std::string_view url, std::span<const uint8_t> bytes)
{
    if (!MakeRoomFor(url))
        return false;
    try
    {
        Files::Write(GetFilePath(url), AsText(bytes));
        return true;
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
        return false;
    }
}

std::string AssetBundleUtil::TryToGetLocalData(std::string_view url)
{
    // The step upwards is added here; the address itself may not contain one, and the disk is not
    // asked about one that does.
    const std::string file = Format("{0}/../{1}", platform::Paths::Resources(), url);
    return FileNames::StaysBelow(url) && FileManager::FileExists(file) ? file : "";
}

void AssetBundleUtil::Download(Completed completed, Progress progress, const std::string& url, bool inBuiltIn)
{
    Log::Info("AssetBundle url: " + url);
    StartRoutine(Co_Download(std::move(completed), std::move(progress), url, inBuiltIn));
}

void AssetBundleUtil::Download(Completed completed, Progress progress,
                               const ServerStatics::AssetbundleUrl& row, bool inBuiltIn)
{
    // A row without a path gives an empty address, which GetFilePath refuses, so `completed` is
    // called with false.
    StartRoutine(
        Co_Download(std::move(completed), std::move(progress), row.GetUrlPath().value_or(""), inBuiltIn));
}

platform::Routine AssetBundleUtil::Co_Download(Completed completed, Progress progress, std::string url,
                                               bool inBuiltIn)
{
    const std::string file = GetFilePath(url);
    bool isThere = MakeRoomFor(url);
    if (isThere && inBuiltIn)
        isThere = co_await CopyBuiltIn(url);
    else if (isThere)
    {
        DownloadManager& downloads = DownloadManager::Instance();
        const auto tell = [&]
        {
            if (progress)
                progress(downloads.DownloadedBytes(), downloads.TotalBytes());
        };
        // Waiting first spares an attempt that could only fail. What comes with the game needs no
        // network and skips this.
        co_await NetworkHelper::Co_WaitForOnline();
        co_await downloads.Co_Download(QELCommon::cdnAssetbundlePath() + '/' + Escaped(url), FolderOf(file),
                                       GetAssetBundleData(url).fileName, tell);
        isThere = downloads.IsSuccess();
    }
    if (isThere)
        isThere = co_await AssetBundleManager::KeepIfIntact(file);
    if (completed)
        completed(isThere);
}
}
