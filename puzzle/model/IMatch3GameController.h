#pragma once

namespace game
{
// How the game root drives whatever lives and ticks within a game.
class IMatch3GameController
{
public:
    virtual ~IMatch3GameController() = default;

    virtual bool IsActivated() const = 0;
    virtual void InitializeController(IMatch3GameController* parent) = 0;
    virtual void ClearController() = 0;
    virtual void FinalizeController() = 0;
    virtual void AdvanceTime(float deltaTime) = 0;
};
}
