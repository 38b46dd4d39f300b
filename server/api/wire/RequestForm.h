#pragma once

#include "platform/net/HttpForm.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// How a call's parameters become the four fields that are posted, and back.
namespace game::RequestForm
{
// What a request says, in the clear.
struct Content
{
    int64_t dummy = 0; // The time in ticks, which makes equal calls look different.
    std::string deviceId;
    platform::HttpForm parameters;
    std::string osKey;
};

// "dummy=6390&device_id=d1&user_id=7&name=Mr+Bear"
std::string ParameterText(const Content& content);

// "_data": the parameter text, scrambled; "_t": with which key; "_c": its check sum; "_ca": the OS key.
platform::HttpForm Seal(const Content& content, int keyIndex);
// The server's side. None if a field is missing or malformed, or the check sum doesn't fit.
std::optional<Content> Open(const platform::HttpForm& form);
}
