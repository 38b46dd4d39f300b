#pragma once

#include "platform/scene/Global.h"
#include "platform/time/Routine.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/EGameState.h"

#include <string>

namespace game
{
// The player's game against others. He is never in one.
class BlitzManager
{
public:
    using BlitzTopic = game::BlitzTopic;

    // A room of bots on this device.
    struct OfflineSocket
    {
        int CurrnetTutoID = 0;
    };

    static BlitzManager& Instance()
    {
        static platform::Global<BlitzManager> instance;
        return *instance;
    }

    void Initialize() {}

    const BlitzTopic& CurrentTopic() const { return _currentTopic; }
    const OfflineSocket* Offline() const { return nullptr; } // none while online
    bool IsOfflineMode() const { return Offline() != nullptr; }

    EGameState GameState() const { return EGameState::NONE; }
    // 0 in it, above 0 past it.
    int CheckGameState(EGameState state) const
    {
        return static_cast<int>(GameState()) - static_cast<int>(state);
    }
    bool IsPlaying() const { return GameState() == EGameState::PLAYING; }

    // ---- Back to the lobby
    void WillExitBlitzScene(bool disconnect) {}
    platform::Routine Co_WillExitBlitzGame(bool quickStart) { co_return; }
    platform::Routine CO_OnExitBlitzGame(bool wasOffline, bool quickStart) { co_return; }

private:
    game::BlitzTopic _currentTopic;
};
}
