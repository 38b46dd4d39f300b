#include "events/celebrity/FilmShelf.h"

#include "assets/web/WebRequestHelper.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/net/Url.h"

namespace game
{
using platform::Files::Exists;

platform::Task<std::string> FilmShelf::Fetch(std::string url)
{
    constexpr int PATIENCE = 30'000; // milliseconds
    const std::optional<platform::Url> address = platform::Url::Parse(url);
    if (!address)
        co_return "";
    const std::string file = platform::Paths::PersistentData() + address->path;
    if (Exists(file))
        co_return file;
    const ScreenCover cover(ScreenCover::DIMMED);
    const auto film = co_await WebRequestHelper::GetData(url, PATIENCE);
    if (!film)
        co_return "";
    try
    {
        platform::Files::Write(file, film->text, platform::Files::Access::EVERYONE,
                               platform::Files::Flush::LATER);
    }
    catch (const platform::FileError& error)
    {
        platform::Log::Warning(error.what());
        co_return "";
    }
    co_return file;
}

void FilmShelf::Discard(const std::string& file)
{
    platform::Files::Remove(file);
}
}
