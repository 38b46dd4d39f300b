#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game
{
enum class EServerMethod : int;

// How addresses and batch entries name a call: "stage/info/v1".
struct CallPath
{
    EServerMethod method;
    int version;

    std::string ToText() const;
    // The server's side; a slash may stand before it. None for a call that the game doesn't have.
    static std::optional<CallPath> Parse(std::string_view text);
};
}
