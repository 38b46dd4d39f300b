#include "platform/scene/Global.h"

#include "platform/time/TaskRun.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>
#include <vector>

namespace platform
{
namespace
{
struct Ending
{
    Lifespan lifespan;
    std::function<void()> end;
};

std::vector<Ending>& Endings()
{
    static auto* endings = new std::vector<Ending>; // globals may outlive every static
    return *endings;
}

void EndYoungestFirst(const std::vector<Ending>& endings)
{
    for (auto ending = endings.rbegin(); ending != endings.rend(); ++ending)
        ending->end();
}
}

void Globals::Make(void* global, Lifespan lifespan, Step make, Step end)
{
    const TaskRun::Scope noRun;
    make(global);
    Endings().push_back({lifespan, [global, end] { end(global); }});
}

// One that a destructor brings back waits for the next call: two may ask for each other.
void Globals::EndSession()
{
    const auto firstToStay = std::ranges::stable_partition(
        Endings(), [](Lifespan lifespan) { return lifespan == Lifespan::SESSION; }, &Ending::lifespan);
    std::vector<Ending> ended(std::move_iterator(Endings().begin()), std::move_iterator(firstToStay.begin()));
    Endings().erase(Endings().begin(), firstToStay.begin());
    EndYoungestFirst(ended);
}

void Globals::EndAll()
{
    EndYoungestFirst(std::exchange(Endings(), {}));
}

bool Globals::AreEnded()
{
    return Endings().empty();
}
}
