/*
 * Splits addresses into parts with libcurl's parser and decides from those parts whether an
 * address may be called. Parse fills a Url whose path is decoded and normalized, while its target
 * stays escaped for the request line. NetRules builds on that: Refusal parses the text and gives a
 * reason or nothing, and Detour moves https requests for placeholder hosts to a substitute server.
 */
#include "platform/net/Url.h"

#include "platform/data/Paths.h"
#include "platform/data/Text.h"

#include <arpa/inet.h>
#include <curl/curl.h>

#include <atomic>
#include <cctype>

#include <filesystem>

namespace platform
{
namespace
{
// Atomic because the main thread isn't the only reader: websockets call Refusal on the network's
// thread.
std::atomic<bool> isDevelopment = false;
std::string placeholderServer; // Only for the main thread.

std::string Part(CURLU* url, CURLUPart part, unsigned flags = 0)
{
    // The text belongs to libcurl, so it is copied and then freed with curl_free. A part that is
    // absent gives the same empty string as one that can't be read.
    char* text = nullptr;
    if (curl_url_get(url, part, &text, flags) != CURLUE_OK)
        return {};
    std::string copy = text;
    curl_free(text);
    return copy;
}

bool IsPlain(std::string_view scheme)
{
    return scheme == "http" || scheme == "ws";
}

std::string UsualPort(std::string_view scheme)
{
    return IsPlain(scheme) ? "80" : "443";
}
}

std::optional<Url> Url::Parse(std::string_view text)
{
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parsed(curl_url(), curl_url_cleanup);
    // The flag lets through schemes that this libcurl can't transfer itself, as ws and wss may be.
    if (curl_url_set(parsed.get(), CURLUPART_URL, std::string(text).c_str(), CURLU_NON_SUPPORT_SCHEME) !=
        CURLUE_OK)
        return std::nullopt;

    Url url;
    url.scheme = Part(parsed.get(), CURLUPART_SCHEME);
    url.host = Part(parsed.get(), CURLUPART_HOST);
    // The brackets only belong to the written address: "[::1]" becomes "::1", the form that
    // IsThisMachine compares.
    if (url.host.starts_with('[')) // This is an IPv6 address.
        url.host = url.host.substr(1, url.host.size() - 2);
    url.port = Part(parsed.get(), CURLUPART_PORT);
    if (url.port.empty())
        url.port = UsualPort(url.scheme);
    url.target = Part(parsed.get(), CURLUPART_PATH);
    // Decoded first and normalized second, so that escaped dots count too: "/a/%2E%2E/b" becomes
    // "/b".
    url.path = std::filesystem::path(Part(parsed.get(), CURLUPART_PATH, CURLU_URLDECODE)).lexically_normal();
    if (const std::string query = Part(parsed.get(), CURLUPART_QUERY); !query.empty())
        url.target += '?' + query;
    return url;
}

std::string Url::OfFile(std::string_view path)
{
    return "file://" + Escape(path, "/-_.~");
}

std::string Url::Escape(std::string_view text, std::string_view plain)
{
    static constexpr char DIGITS[] = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text)
    {
        // isalnum must not get a negative value, which a char above 127 could be. A space is 32,
        // so 32 / 16 = 2 and 32 % 16 = 0 make "%20".
        const auto byte = static_cast<unsigned char>(c);
        if (std::isalnum(byte) || plain.find(c) != std::string_view::npos)
            escaped += c;
        else
            escaped.append({'%', DIGITS[byte / 16], DIGITS[byte % 16]});
    }
    return escaped;
}

bool Url::IsThisMachine() const
{
    in_addr address{};
    // The address arrives in network order; after ntohl its first number is in the top byte, so
    // everything that starts with 127 counts.
    if (inet_pton(AF_INET, host.c_str(), &address) == 1)
        return ntohl(address.s_addr) >> 24 == 127;
    return EqualsNoCase(host, "localhost") || host == "::1";
}

bool Url::IsPlaceholder() const
{
    return host.ends_with(".example.com") || host.ends_with(".example");
}

bool Url::IsPackagedFile() const
{
    // The slash at the end keeps a sibling folder out: "/app/res/" is no prefix of
    // "/app/resources/a".
    const std::filesystem::path folder = std::filesystem::path(Paths::Resources() + '/').lexically_normal();
    return scheme == "file" && path.starts_with(folder.native());
}

void NetRules::SetDevelopment(bool development)
{
    isDevelopment = development;
}

void NetRules::SendPlaceholdersTo(std::string serverUrl)
{
    // Detour appends a target that starts with a slash itself.
    if (serverUrl.ends_with('/'))
        serverUrl.pop_back();
    placeholderServer = std::move(serverUrl);
}

std::optional<std::string> NetRules::Detour(const Url& url)
{
    if (placeholderServer.empty() || url.scheme != "https" || !url.IsPlaceholder())
        return std::nullopt;
    return placeholderServer + url.target;
}

std::string NetRules::Refusal(std::string_view text, bool readsFiles)
{
    const std::optional<Url> url = Url::Parse(text);
    if (!url)
        return "Malformed address: " + std::string(text);
    if (IsPlain(url->scheme) && !(isDevelopment && url->IsThisMachine()))
        return "Connection without encryption refused: " + std::string(text);
    if (url->scheme != "file")
        return {};
    if (!readsFiles)
        return "Address of a file refused: " + std::string(text);
    std::error_code ignored;
    // With an error code given, a failing lookup counts as no regular file instead of throwing.
    if (!std::filesystem::is_regular_file(url->path, ignored)) // A pipe or device might never end.
        return "No such file: " + std::string(text);
    return {};
}
}
