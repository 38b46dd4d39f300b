#pragma once

#include "standin/server/Fault.h"
#include "standin/server/Visit.h"

#include <optional>
#include <vector>

namespace standin
{
// The faults that wait for their requests, and the list of all requests, if a test keeps one.
class Faults
{
public:
    std::optional<std::vector<Visit>> visits;

    void Add(Fault fault) { _waiting.push_back(std::move(fault)); }
    void Clear() { _waiting.clear(); }
    bool AreWatching() const { return visits || !_waiting.empty(); }

    // Counts the request for all of them, and gives the first that hits it.
    std::optional<Fault> Take(const Visit& visit);

private:
    std::vector<Fault> _waiting;
};
}
