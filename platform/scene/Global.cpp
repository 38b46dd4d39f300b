#include "platform/scene/Global.h"

#include "platform/time/TaskRun.h"

#include <functional>
#include <utility>
#include <vector>

namespace platform
{
namespace
{
std::vector<std::function<void()>>& Endings()
{
    static auto* endings = new std::vector<std::function<void()>>; // globals may outlive every static
    return *endings;
}
}

void Globals::Make(void* global, Step make, Step end)
{
    const TaskRun::Scope noRun;
    make(global);
    Endings().push_back([global, end] { end(global); });
}

// One that a destructor brings back waits for the next call: two may ask for each other.
void Globals::EndAll()
{
    const auto endings = std::exchange(Endings(), {});
    for (auto end = endings.rbegin(); end != endings.rend(); ++end)
        (*end)();
}

bool Globals::AreEnded()
{
    return Endings().empty();
}
}
