#pragma once

namespace game
{
// What hears when the player comes into the lobby and leaves it.
class ILobbyUpdatable
{
public:
    virtual ~ILobbyUpdatable() = default;

    virtual void OnReadyToEnterLobby() = 0; // still behind the loading screen
    virtual void OnEnterLobby() = 0;
    virtual void OnLeaveLobby() = 0;
};
}
