#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform
{
// An address in its parts. All connections read addresses this way, so that the check of an
// address and the connection can't mean different hosts.
struct Url
{
    std::string scheme; // In lower case.
    std::string host;
    std::string port;   // If none is named, the scheme's usual one.
    std::string target; // Path and query, at least "/".
    std::string path;   // The path without query, dots and escapes.

    // None if it is malformed.
    static std::optional<Url> Parse(std::string_view text);
    // The address of a file on this device.
    static std::string OfFile(std::string_view path);
    // Every byte but letters, digits and those named plain becomes %XX.
    static std::string Escape(std::string_view text, std::string_view plain = "-_.~");

    bool IsThisMachine() const;
    bool IsPlaceholder() const;  // Its host lies under example.com or .example, which no service has.
    bool IsPackagedFile() const; // The file is among the program's resources.
};

// Which addresses may be called. Connections are encrypted and certificates verified; a development
// build may also call this machine in the clear.
class NetRules
{
public:
    static void SetDevelopment(bool development);
    // Why the address may not be called; empty if it may.
    static std::string Refusal(std::string_view url, bool readsFiles = false);

    // Requests for placeholders go to the server at that address, which learns from the header "Host"
    // who was meant. The empty address ends that. Addresses that the game keeps stay as they are.
    static void SendPlaceholdersTo(std::string serverUrl);
    // The address at which a request for that one is made; none where that is the address itself.
    static std::optional<std::string> Detour(const Url& url);
};
}
