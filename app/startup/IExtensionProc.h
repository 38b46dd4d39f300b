#pragma once

#include "platform/time/Task.h"

namespace game
{
// The game's own start-up work. Each hook runs after the concrete step of its number; false ends the run.
class IExtensionProc
{
public:
    virtual ~IExtensionProc() = default;

    virtual platform::Task<bool> ProcCustomStepBegan() = 0;
    virtual platform::Task<bool> ProcCustomStep1() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep2() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep3() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep4() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep5() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep6() { co_return true; }
    virtual platform::Task<bool> ProcCustomStep7() { co_return true; }
    virtual platform::Task<bool> ProcCustomStepEnded() = 0;
};
}
