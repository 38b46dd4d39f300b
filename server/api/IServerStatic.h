#pragma once

#include "server/api/ServerError.h"

#include <optional>
#include <string_view>

namespace game
{
// The static tables as the transport sees them.
class IServerStatic
{
public:
    virtual ~IServerStatic() = default;

    // What an answer holds under "statics".
    virtual void Parse(const platform::JsonNode& json) = 0;

    // Tables may name another address for a call, or a handling of their own for an error. Ours do neither.
    virtual void GetServerUrl(std::string_view apiPath, std::string& url) const {}
    virtual std::optional<ServerDatas::ErrorMsgs> GetErrorMsgs(const ServerDatas::Error& error) const
    {
        return std::nullopt;
    }
};
}
