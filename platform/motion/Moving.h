#pragma once

#include "platform/scene/FrameSystem.h"

#include <cstdint>
#include <vector>

namespace platform
{
// Something that moves by itself in the frame's clip phase, as long as it has anything to do.
class Moving
{
public:
    Moving(const Moving&) = delete;
    Moving& operator=(const Moving&) = delete;

protected:
    Moving() = default;
    virtual ~Moving();

    // Gives false when nothing will change any more until it is woken.
    virtual bool Advance(float seconds) = 0;
    void Wake();
    void Sleep();
    // What starts in this frame is at its very start until the next.
    void StartNow();

private:
    friend class MovingThings;

    int32_t _place = -1;
    int32_t _startFrame = -1;
};

// Moves all that are awake, in the order in which they woke.
class MovingThings final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::CLIPS;

    MovingThings();
    void Run() override;

private:
    friend class Moving;

    std::vector<Moving*> _awake;
    bool _hasGaps = false;
};
}
