#pragma once

namespace game
{
// What hears when the player comes into the lobby and leaves it.
class ILobbyUpdatable
{
public:
    virtual ~ILobbyUpdatable() = default;

    virtual void OnReadyToEnterLobby() {} // The loading screen still covers the lobby.
    virtual void OnEnterLobby() {}
    virtual void OnLeaveLobby() {}
};
}
