#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace game
{
// What popups and widgets ask of the layers above them. Each of those puts in its answers at
// start-up; until then every clip sounds as it is, and there is no lobby.
struct UiPorts
{
    static UiPorts& it();

    // Once, on a free channel of the group ("sfx" or "bgm").
    std::function<void(std::string_view clip, std::string_view group)> playSound;
    // The emoji keyboard of the guild chat, if it is open.
    std::function<void()> closeEmojiKeyboard;
    // What the lobby shows, as "BlitzModeScene"; empty while there is no lobby.
    std::function<std::string()> lobbyScene;

    UiPorts();
};
}
