#pragma once

namespace game
{
// What hears when a stage begins and how it ends.
class IInGamePlayable
{
public:
    virtual ~IInGamePlayable() = default;

    virtual void OnStartGame() = 0;
    virtual void OnFailedGame() = 0;
    virtual void OnClearedGame(bool isFirstClear) = 0;
    virtual void OnFinishGame() = 0; // at either end, before the two above
};
}
