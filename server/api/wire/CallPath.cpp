/*
 * Writes a call and its version as text, and reads such text back by looking up the path.
 */
#include "server/api/wire/CallPath.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "server/api/calls/EServerMethod.h"

namespace game
{
namespace
{
constexpr std::string_view VERSION_MARK = "/v";
}

std::string CallPath::ToText() const
{
    return ServerCall::Of(method).Path().append(VERSION_MARK) + std::to_string(version);
}

std::optional<CallPath> CallPath::Parse(std::string_view text)
{
    if (text.starts_with('/'))
        text.remove_prefix(1);
    // The last mark counts, so "shop/view/v2" splits into "shop/view" and "2".
    const size_t mark = text.rfind(VERSION_MARK);
    if (mark == std::string_view::npos)
        return std::nullopt;
    const ServerCall* call = ServerCall::AtPath(text.substr(0, mark));
    if (!call)
        return std::nullopt;
    const CallPath path{call->method, QelExtensionMethod::ToInt(text.substr(mark + VERSION_MARK.size()))};
    // Writing it again rejects all but the exact form: "stage/info/v01" would come back as
    // "stage/info/v1".
    return path.ToText() == text ? std::optional(path) : std::nullopt;
}
}
