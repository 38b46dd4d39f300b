#pragma once

#include "app/steps/ProcessMachine_Base.h"

namespace game
{
// Takes down what the concrete steps have brought up. The game's model, tables, popups and sound stay.
class ProcessMachine_Release final : public ProcessMachine_Base
{
public:
    void RunAtOnce(); // Runs all steps within this call, as none of them waits.

private:
    std::vector<ProcFunc> CollectProcFunctions() override;
    void Release_LocalCache() const;
};
}
