/*
 * Counts events by name for several threads at once and prints them in the order of their names;
 * Print takes no lock, so the adding threads must have ended.
 */
#pragma once

#include <iostream>
#include <map>
#include <mutex>
#include <string>

namespace kills
{
// What has happened how often, on all phones together.
class Tally
{
public:
    void Add(const std::string& event)
    {
        const std::lock_guard guard(_lock);
        ++_counts[event];
    }

    void Print() const
    {
        for (const auto& [event, count] : _counts)
            std::cout << event << ' ' << count << '\n';
    }

private:
    std::mutex _lock;
    std::map<std::string, int> _counts;
};
}
