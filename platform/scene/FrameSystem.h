#pragma once

namespace platform
{
// The parts of one frame, in their order.
enum class FramePhase
{
    INPUT,
    FOCUS,
    ANSWERS, // What other threads have posted.
    TASKS,   // Due tasks and timers.
    FIRST_FRAMES,
    FRAMES,
    ROUTINES,
    TWEENS,
    CLIPS,
    LATE_FRAMES,
    LAYOUT,
    DRAWING,
    END_OF_FRAME,
    DELETION,
};

// Work that is done once a frame, in its phase. A world makes each system when it is first
// asked for (World::System<T>), and ends it with itself. A system names its phase:
//   static constexpr FramePhase PHASE = FramePhase::TWEENS;
class FrameSystem
{
public:
    virtual ~FrameSystem() = default;
    virtual void Run() = 0;
};
}
