#pragma once

namespace game
{
// What hears when a stage begins and how it ends.
class IInGamePlayable
{
public:
    virtual ~IInGamePlayable() = default;

    virtual void OnStartGame() {}
    virtual void OnFailedGame() {}
    virtual void OnClearedGame(bool isFirstClear) {}
    virtual void OnFinishGame() {} // Comes at either end, before the two above.
};
}
