#pragma once

#include "platform/device/Port.h"

#include <string>

namespace game
{
// What popups and widgets need to know of the lobby around them.
class LobbyScreenPort : public platform::Port<LobbyScreenPort>
{
public:
    // What it shows, as "BlitzModeScene"; empty while there is no lobby.
    virtual std::string SceneType() const { return {}; }
    virtual void CloseEmojiKeyboard() {}    // Closes the guild chat's keyboard if it is open.
    virtual void GiveBackPopupPictures() {} // Called when the last popup has gone.
};
}
