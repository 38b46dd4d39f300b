#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace platform
{
class Object;
}

// What a player is told of the texts that he gives a guild.
namespace game::GuildNotice
{
void ToastAbove(const platform::Object& button, const std::string& text);

// Limits of a text, by the keys of the table `systems`. A Korean letter counts 1.5.
struct Limits
{
    std::string_view leastKey;
    int least;
    std::string_view mostKey;
    int most;
};
// The text of that key with the limits put in, as long as the text keeps neither.
std::optional<std::string> ObjectionToLength(const std::string& text, const Limits& limits,
                                             std::string_view key);
}
