#pragma once

#include "platform/scene/Global.h"
#include "platform/time/Routine.h"

#include <string>

namespace game
{
// The player's game against others. He is never in one.
class BlitzManager
{
public:
    enum EGameState : uint8_t
    {
        NONE,
        CREATE,
        READY,
        LOADING,
        LOADING_WAIT,
        COUNTDOWN,
        PLAYING,
        PAUSE,
        Finish,
    };

    // The room, by the name of its channel.
    struct BlitzTopic
    {
        std::string Topic;

        bool IsTutorial() const { return Topic == "quick:1:0:tutorial"; }
        bool IsTraining() const { return Topic == "quick:1:0:royalTest"; }
    };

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

    EGameState GameState() const { return NONE; }
    int CheckGameState(EGameState state) const { return GameState() - state; } // 0 in it, above 0 past it
    bool IsPlaying() const { return GameState() == PLAYING; }

    // ---- Back to the lobby
    void WillExitBlitzScene(bool disconnect) {}
    platform::Routine Co_WillExitBlitzGame(bool quickStart) { co_return; }
    platform::Routine CO_OnExitBlitzGame(bool wasOffline, bool quickStart) { co_return; }

private:
    BlitzTopic _currentTopic;
};
}
