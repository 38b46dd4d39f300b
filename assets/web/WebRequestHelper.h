#pragma once

#include "platform/time/Task.h"

#include <optional>
#include <string>

// Fetches whole small files. None after the time-out (0 sets none), without a connection, or for an
// error status.
namespace game::WebRequestHelper
{
struct ResponseData
{
    std::string text; // the body's bytes, as they came
};

platform::Task<std::optional<ResponseData>> GetData(std::string url, int timeoutMilliseconds);
// The same for what comes with the program. Never for an address that came from outside.
platform::Task<std::optional<ResponseData>> GetPackagedData(std::string url, int timeoutMilliseconds);
}
