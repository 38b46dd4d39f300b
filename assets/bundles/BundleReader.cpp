/*
 * Reads bundle files and sorts the failures: a file whose contents make no bundle is deleted if it
 * belongs to the cache, while one that raised a file error stays. Open and OpenAsync share that
 * decision and differ in where the reading happens. CopyPackaged goes the other way, and checks
 * the bytes before any file is written.
 */
#include "assets/bundles/BundleReader.h"

#include "assets/bundles/AssetBundleManager.h"
#include "assets/download/FileNames.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Background.h"

namespace game::BundleReader
{
using platform::Bundle;

namespace
{
bool IsInCache(std::string_view path)
{
    // With the slash at the end, a neighbour such as "/cache2/a" doesn't pass for a file of
    // "/cache". The rest must not climb out either, since OpenOrDelete deletes on the strength of
    // this answer.
    const std::string folder = AssetBundleManager::GetFolderPath() + '/';
    return path.starts_with(folder) && FileNames::StaysBelow(path.substr(folder.size()));
}

std::shared_ptr<Bundle> OpenOrDelete(const std::string& path, std::optional<platform::Zip::Contents> contents)
{
    std::shared_ptr<Bundle> bundle = Bundle::Of(std::move(contents));
    if (!bundle && IsInCache(path) && platform::Files::Remove(path))
        platform::Log::Warning("A damaged bundle was deleted: " + path);
    return bundle;
}

// A file that can't be read now may be intact all the same, and stays.
std::shared_ptr<Bundle> Unread(const platform::FileError& error)
{
    platform::Log::Warning(error.what());
    return nullptr;
}
}

std::shared_ptr<Bundle> Open(const std::string& path)
{
    try
    {
        return OpenOrDelete(path, Bundle::ReadFile(path));
    }
    catch (const platform::FileError& error)
    {
        return Unread(error);
    }
}

platform::Task<std::shared_ptr<Bundle>> OpenAsync(std::string path)
{
    // One that comes meanwhile must not be taken for damaged.
    if (!platform::Files::Exists(path))
        co_return nullptr;
    try
    {
        // Only the reading runs in the background; the bundle is made, or the file deleted, after
        // the wait.
        co_return OpenOrDelete(path,
                               co_await platform::Background::Run([path] { return Bundle::ReadFile(path); }));
    }
    catch (const platform::FileError& error)
    {
        co_return Unread(error);
    }
}

platform::Task<bool> CopyPackaged(std::string url, std::string path)
{
    platform::HttpRequest request = platform::HttpRequest::GetPackaged(std::move(url));
    request.bodyLimit = platform::Zip::LARGEST_CONTENTS;
    platform::HttpAnswer answer = co_await platform::HttpClient::Send(std::move(request));
    if (!answer.IsSuccess())
        co_return false;
    co_return co_await platform::Background::Run(
        [path, bytes = std::move(answer.body)]
        {
            // Unpacked only as a test. A damaged bundle is never written, so a file already at the
            // path stays as it was.
            const bool isIntact = platform::Zip::Unpack(bytes).has_value();
            if (isIntact)
                platform::Files::Write(path, bytes);
            return isIntact;
        });
}
}
