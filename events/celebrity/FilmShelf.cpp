/*
 * Keeps downloaded films as files under the persistent data folder, at the path of their URL.
 * Fetch answers from there if it can, and otherwise downloads behind a cover; a bad URL, a failed
 * download or a failed write gives an empty string.
 */
#include "events/celebrity/FilmShelf.h"

#include "framework/ui/popups/ScreenCover.h"
#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/net/HttpClient.h"
#include "platform/net/Url.h"

namespace game
{
using platform::Files::Exists;

platform::Task<std::string> FilmShelf::Fetch(std::string url)
{
    const std::optional<platform::Url> address = platform::Url::Parse(url);
    if (!address)
        co_return "";
    const std::string file = platform::Paths::PersistentData() + address->path;
    // A stored film needs neither network nor cover. Discard removes the file, so the next Fetch
    // goes past this.
    if (Exists(file))
        co_return file;
    platform::HttpCall download = platform::HttpClient::Send(platform::HttpRequest::Get(url));
    const ScreenCover cover(ScreenCover::DIMMED);
    // The callback holds its own copy of the call. The cover lasts until the function ends, the
    // write included.
    cover.OfferWayOut([download]() mutable { download.Cancel(); });
    const platform::HttpAnswer film = co_await download;
    if (!film.IsSuccess())
    {
        platform::Log::Warning("Cannot download video.");
        co_return "";
    }
    try
    {
        platform::Files::Write(file, film.body, platform::Files::Access::EVERYONE,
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
