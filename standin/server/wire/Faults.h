#pragma once

#include "standin/server/Fault.h"
#include "standin/server/Visit.h"

#include <optional>
#include <vector>

namespace standin
{
// The faults that wait for their requests.
class Faults
{
public:
    void Add(Fault fault) { _waiting.push_back(std::move(fault)); }
    void Clear() { _waiting.clear(); }

    // Counts the request for all of them, and gives the first that hits it.
    std::optional<Fault> Take(const Visit& visit);

private:
    std::vector<Fault> _waiting;
};
}
