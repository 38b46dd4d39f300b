#pragma once

#include "platform/scene/Global.h"

namespace game
{
// Whether today's boxes still wait for the player. What he has opened is the server's record.
class CardAttendanceManager
{
public:
    static CardAttendanceManager& it()
    {
        static platform::SessionGlobal<CardAttendanceManager> instance;
        return *instance;
    }

    void Initialize() { _isInitialized = true; } // Called once the player's data has come.

    bool CheckAttend() const;
    bool isAttendable() const { return CheckAttend(); }

    // ---- Given by the interface, not used by the game
    void Clear() { _isInitialized = false; }
    bool IsInitialized() const { return _isInitialized; }

private:
    bool _isInitialized = false;
};
}
