#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/time/Subscription.h"

#include <cstdint>
#include <functional>
#include <vector>

namespace platform
{
// Calls that are due later in game time, in the order of their times.
class Timers final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::TASKS;

    // Calls at the earliest in the next frame; not at all when the link has ended by then.
    static void After(float seconds, Subscription::LinkPtr link, std::function<void()> call);
    // Doesn't call when the owner is destroyed by then.
    static void After(float seconds, const Mortal& owner, std::function<void()> call);
    // Calls again and again, at most once a frame.
    static void Every(float seconds, Subscription::LinkPtr link, std::function<void()> call);

    void Run() override;

private:
    struct Timer
    {
        double due;
        int64_t order;
        float period; // Below 0 it rings only once.
        Subscription::LinkPtr link;
        std::function<void()> call;
    };
    static bool IsLater(const Timer& a, const Timer& b);
    void Add(Timer timer);

    std::vector<Timer> _waiting; // A heap with the next timer on top.
    std::vector<Timer> _due;
    int64_t _count = 0;
};
}
