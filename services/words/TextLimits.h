#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace game
{
// How long a text of a player's may be, by the keys of the table `systems`. A Korean letter counts 1.5.
struct TextLimits
{
    std::string_view leastKey;
    int least;
    std::string_view mostKey;
    int most;

    // The answer to a text that is too short or too long: that of the key, with the limits put in.
    std::optional<std::string> Objection(const std::string& text, std::string_view key) const;
    std::string Shortened(std::string_view text) const; // As much of its beginning as fits.
};
}
