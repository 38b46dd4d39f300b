#pragma once

#include "platform/time/Routine.h"

namespace platform
{
class Object;
}

namespace game
{
// The icon of an event at the side of the home page.
class IHomeSideUI
{
public:
    virtual platform::Object& GetGameObj() const = 0;
    virtual void SetSideUIInfo() = 0; // Called once, to read its order and side from the table `home_icon`.
    virtual int GetSortNum() const = 0;
    virtual bool IsLeft() const = 0;
    virtual void SetUI() = 0; // Called each time that it is shown or refreshed.
    virtual platform::Routine OnLobbyAnimation() { co_return; } // Played when the player arrives.

protected:
    ~IHomeSideUI() = default;
};
}
