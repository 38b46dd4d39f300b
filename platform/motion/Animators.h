#pragma once

#include "platform/scene/FrameSystem.h"

#include <vector>

namespace platform
{
class Animator;

// Moves all playing animators once a frame, in the order in which they began.
class Animators final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::CLIPS;

    void Join(Animator& animator);
    void Leave(Animator& animator);
    void Run() override;

private:
    std::vector<Animator*> _running;
    bool _hasGaps = false;
};
}
