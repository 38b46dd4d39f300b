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
struct GlobalEnding
{
    Lifespan lifespan;
    std::function<void()> end;
};

std::vector<GlobalEnding>& Endings()
{
    static auto* endings = new std::vector<GlobalEnding>; // Globals may outlive every static.
    return *endings;
}

std::vector<std::function<void()>>& Renewals()
{
    static auto* renewals = new std::vector<std::function<void()>>;
    return *renewals;
}

std::vector<GlobalEnding> TakeThoseOfSession()
{
    const auto firstToStay = std::ranges::stable_partition(
        Endings(), [](Lifespan lifespan) { return lifespan == Lifespan::SESSION; }, &GlobalEnding::lifespan);
    std::vector<GlobalEnding> taken(std::move_iterator(Endings().begin()),
                                    std::move_iterator(firstToStay.begin()));
    Endings().erase(Endings().begin(), firstToStay.begin());
    return taken;
}

void EndYoungestFirst(const std::vector<GlobalEnding>& endings)
{
    for (auto ending = endings.rbegin(); ending != endings.rend(); ++ending)
        ending->end();
}

// Comes after the endings, whose destructors may still write such values.
void RenewValues()
{
    for (const auto& renew : Renewals())
        renew();
}
}

void Globals::Make(void* global, Lifespan lifespan, Step make, Step end)
{
    const TaskRun::Scope noRun;
    make(global);
    Endings().push_back({lifespan, [global, end] { end(global); }});
}

void Globals::RenewWithSession(void* value, Step renew)
{
    Renewals().push_back([value, renew] { renew(value); });
}

// What a destructor brings back may know the player too, and ends in the next round. Two that ask for each
// other can't hold up the end for longer.
void Globals::EndSession()
{
    constexpr int MOST_ROUNDS = 4;
    for (int round = 0; round < MOST_ROUNDS; ++round)
        EndYoungestFirst(TakeThoseOfSession());
    RenewValues();
    ++_session;
}

void Globals::EndAll()
{
    EndYoungestFirst(std::exchange(Endings(), {}));
    RenewValues();
}

bool Globals::AreEnded()
{
    return Endings().empty();
}
}
