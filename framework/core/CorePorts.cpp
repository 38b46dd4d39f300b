/*
 * Gives the function ports plain defaults that can be called before the layers above have put in
 * theirs.
 */
#include "framework/core/CorePorts.h"

namespace game
{
namespace
{
std::string NoText()
{
    return {};
}
}

// localServerTime copies the function, so replacing serverTime later leaves it at 1970 until it is
// replaced too.
CorePorts::CorePorts()
    : localeText([](std::string_view) { return std::nullopt; }),
      systemsValue([](std::string_view) { return NoText(); }),
      serverTime([] { return platform::DateTime::UNIX_EPOCH; }),
      localServerTime(serverTime),
      userId(NoText),
      nickname(NoText),
      profileName(NoText),
      guildName(NoText)
{
}

CorePorts& CorePorts::it()
{
    static CorePorts ports;
    return ports;
}
}
