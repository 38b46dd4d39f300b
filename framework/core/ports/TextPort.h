#pragma once

#include "platform/device/Port.h"

#include <optional>
#include <string>
#include <string_view>

namespace game
{
class TextPort : public platform::Port<TextPort>
{
public:
    // The text in the player's language, or the key itself where it has none; nothing before a
    // language is loaded.
    virtual std::optional<std::string> Text(std::string_view key) const { return std::nullopt; }
};
}
