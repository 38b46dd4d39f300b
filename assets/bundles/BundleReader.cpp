#include "assets/bundles/BundleReader.h"

#include "assets/bundles/AssetBundleManager.h"
#include "assets/download/FileNames.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"

#include <future>

namespace game::BundleReader
{
using platform::Bundle;

namespace
{
bool IsInCache(std::string_view path)
{
    const std::string folder = AssetBundleManager::GetFolderPath() + '/';
    return path.starts_with(folder) && FileNames::StaysBelow(path.substr(folder.size()));
}

// A file that can't be read now may be sound all the same, and stays.
template <class Read>
std::shared_ptr<Bundle> OpenWith(const std::string& path, Read read)
{
    try
    {
        std::shared_ptr<Bundle> bundle = Bundle::Of(read());
        if (!bundle && IsInCache(path) && platform::Files::Remove(path))
            platform::Log::Warning("A damaged bundle was deleted: " + path);
        return bundle;
    }
    catch (const platform::FileError& error)
    {
        platform::Log::Warning(error.what());
        return nullptr;
    }
}
}

std::shared_ptr<Bundle> Open(const std::string& path)
{
    return OpenWith(path, [&] { return Bundle::ReadFile(path); });
}

platform::Task<std::shared_ptr<Bundle>> OpenAsync(std::string path)
{
    if (!platform::Files::Exists(path)) // one that comes meanwhile is not to be taken for damaged
        co_return nullptr;
    auto reading = std::async(std::launch::async, Bundle::ReadFile, path);
    co_await platform::Until(
        [&] { return reading.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
    co_return OpenWith(path, [&] { return reading.get(); });
}
}
