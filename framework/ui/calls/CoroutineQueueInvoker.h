#pragma once

#include "platform/scene/Behaviour.h"

#include <functional>
#include <string_view>
#include <vector>

namespace game
{
// Runs routines one after another on a behaviour:
//
//     CoroutineQueueInvoker queue;
//     queue.Add(Co_ShowTitle()).Add(Co_Load());
//     queue.Start([](bool allRan) { ... }, *this);
//
// It serves once and has to live until then. When it ends, it stops all routines of that behaviour,
// whoever started them.
class CoroutineQueueInvoker
{
public:
    // Asked after each step; false ends the queue there.
    using ProcessValidateEvent =
        std::function<bool(int doneStep, int lastStep, CoroutineQueueInvoker& queue)>;

    // All are asked, and the answer of the last one counts.
    std::vector<ProcessValidateEvent> OnProcessDone;
    // The step that runs; -1 before and after. Set before the start, it is the step to begin with.
    int CurrentStep = -1;

    CoroutineQueueInvoker& Add(platform::Routine inRoutine); // An empty routine is ignored.
    // An empty queue does nothing, and doesn't call back.
    void Start(std::function<void(bool)> inComplete, platform::Behaviour& inParent);
    void Clear();

    // The name of a step's function; empty past the last.
    std::string_view operator[](int index) const;

    // ---- Given by the interface, not used by the game
    void Pause() {} // Has no effect: a queue that has started runs on.

private:
    platform::Routine Co_Run(std::function<void(bool)> complete);
    bool IsValid();

    struct Step
    {
        platform::Routine routine;
        std::string_view name;
    };
    std::vector<Step> _process;
    platform::Ref<platform::Behaviour> _parent;
    bool _isSpent = false;
};
}
