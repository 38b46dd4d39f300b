#pragma once

#include "platform/scene/FrameSystem.h"

namespace platform
{
// Resumes the tasks whose waits are over.
class Tasks final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::TASKS;

    ~Tasks() override; // Abandons all that still wait.

    void Run() override;
    static void AbandonAll();
    // Called once a frame, when no task executes.
    static void FreeAbandoned();
    static int Count();
};
}
