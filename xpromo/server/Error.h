#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>

namespace game::CrossPromotion::Server
{
// Why a call has failed: what the server says, or a code of our own.
struct Error
{
    static constexpr std::string_view NO_CONNECTION = "-9999";
    // None has come in time, or it can't be read.
    static constexpr std::string_view NO_USABLE_ANSWER = "-8888";

    std::string code;
    std::string msg{};
    std::string data{};
    std::string api{};

    JSON_FIELDS(code, msg, data, api)
};
}
