#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
struct SwapInfo;

// Slides swapped blocks, and tells the rules when they have arrived.
class IGMonoSwapController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;

private:
    void ProcessSwapStart(const SwapInfo& swap);
    void ProcessSwapReturn(const SwapInfo& swap);
    void ProcessSimpleSwap(const SwapInfo& swap);
};
}
