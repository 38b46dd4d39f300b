/*
 * Answers with a text kept in memory or a file from disk. The constructor makes the texts of every
 * language in `locale` and files them under the path of their address. Serve looks there first,
 * whatever the host, and then goes through the folders of FoldersOf in order. The first match
 * wins, and without one the answer is 404.
 */
#include "standin/server/wire/FileShelf.h"

#include "platform/data/Files.h"
#include "platform/data/Paths.h"
#include "platform/net/Url.h"
#include "server/statics/PackagedStatics.h"
#include "standin/server/books/Tables.h"

#include <filesystem>

using namespace platform;
namespace fs = std::filesystem;

namespace standin
{
namespace
{
constexpr int NOT_FOUND = 404;
constexpr std::pair<std::string_view, const char*> CONTENT_TYPES[] = {
    {".html", "text/html; charset=utf-8"},
    {".json", "application/json"},
    {".png", "image/png"},
    {".txt", "text/plain; charset=utf-8"},
};

// The type goes by the ending of the file found, so a page asked for without ".html" is still sent
// as HTML.
LocalServer::Response Served(std::string_view path, std::string bytes)
{
    const auto* kind =
        std::ranges::find_if(CONTENT_TYPES, [&](const auto& type) { return path.ends_with(type.first); });
    LocalServer::Response response(std::move(bytes));
    response.headers.Add("Content-Type",
                         kind == std::end(CONTENT_TYPES) ? "application/octet-stream" : kind->second);
    return response;
}

// dev.notice.example.com has what notice.example.com has, and may have more.
std::vector<std::string> FoldersOf(const std::string& host)
{
    const std::string web = Paths::Resources() + "/web/";
    // A host without a dot gives npos + 1 = 0 and so the same folder twice. The last folder is
    // shared by all hosts.
    return {web + host, web + host.substr(host.find('.') + 1), Paths::Resources() + "/../content"};
}
}

FileShelf::FileShelf(const Tables& tables)
{
    // An address that can't be parsed throws here, when the shelf is made, and not at the first
    // request.
    for (const auto& [language, address] : tables.All()["locale"]["data"].Members())
        _texts[Url::Parse(address.Text()).value().path] =
            game::PackagedStatics::Texts(EnumValue<game::ELocaleCode>(language).value()).ToText();
}

// The path of a parsed address has no steps upwards, and its host no slashes.
LocalServer::Response FileShelf::Serve(const LocalServer::Request& request) const
{
    const std::optional<Url> url = Url::Parse("http://" + request.headers.Get("Host") + request.path);
    // The host becomes the name of a folder, so ".." in it would lead out of `web`.
    if (!url || url->host.find("..") != std::string::npos)
        return {NOT_FOUND, "No such file"};
    if (const auto texts = _texts.find(url->path); texts != _texts.end())
        return Served(texts->first, texts->second);

    // With an error code to fill, is_regular_file says false for a path it can't look at instead
    // of throwing.
    std::error_code ignored;
    for (const std::string& folder : FoldersOf(url->host))
        for (const std::string& file : {folder + url->path, folder + url->path + ".html"})
            if (fs::is_regular_file(file, ignored))
                return Served(file, Files::Read(file).value_or(""));
    return {NOT_FOUND, "No such file"};
}
}
