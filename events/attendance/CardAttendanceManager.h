#pragma once

#include "platform/scene/Global.h"

namespace game
{
// The daily gift. There is none to claim.
class CardAttendanceManager
{
public:
    static CardAttendanceManager& it()
    {
        static platform::Global<CardAttendanceManager> instance;
        return *instance;
    }

    void Initialize() {}
    bool isAttendable() { return false; }
};
}
