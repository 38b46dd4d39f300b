#pragma once

namespace game
{
// What hears when the player comes into the lobby and leaves it.
class ILobbyUpdatable
{
public:
    virtual ~ILobbyUpdatable() = default;

    virtual void OnReadyToEnterLobby() {} // still behind the loading screen
    virtual void OnEnterLobby() {}
    virtual void OnLeaveLobby() {}
};
}
