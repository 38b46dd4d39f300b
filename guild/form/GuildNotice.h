#pragma once

#include <string>

namespace platform
{
class Object;
}

// What a player is told of the texts that he gives a guild.
namespace game::GuildNotice
{
void ToastAbove(const platform::Object& button, const std::string& text);
}
