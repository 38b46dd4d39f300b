/*
 * Reuses vectors, last in, first out: Enqueue clears a list once it is stored, and Dequeue makes a
 * new one when none waits.
 */
#pragma once

#include <vector>

namespace game
{
// Empty lists that have kept their memory.
template <class T>
class ListPool
{
public:
    std::vector<T> Dequeue()
    {
        if (_lists.empty())
            return {};
        std::vector<T> list = std::move(_lists.back());
        _lists.pop_back();
        return list;
    }
    void Enqueue(std::vector<T> list) { _lists.emplace_back(std::move(list)).clear(); }

private:
    std::vector<std::vector<T>> _lists;
};
}
