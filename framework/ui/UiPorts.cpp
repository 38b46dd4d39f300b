#include "framework/ui/UiPorts.h"

namespace game
{
UiPorts::UiPorts()
    : playSound([](std::string_view, std::string_view) {}),
      closeEmojiKeyboard([] {}),
      lobbyScene([] { return std::string(); })
{
}

UiPorts& UiPorts::it()
{
    static UiPorts ports;
    return ports;
}
}
