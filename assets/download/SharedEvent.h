#pragma once

#include <functional>
#include <map>
#include <mutex>

namespace game
{
// Handlers that one thread may add and remove while another calls them. A call that has begun reaches
// the handlers of that moment.
template <class Event>
class SharedEvent
{
public:
    using Handler = std::function<void(const Event&)>;

    // Gives the number by which it is removed.
    int Add(Handler handler)
    {
        const std::lock_guard lock(_lock);
        _handlers.emplace(++_lastNumber, std::move(handler));
        return _lastNumber;
    }
    void Remove(int number)
    {
        const std::lock_guard lock(_lock);
        _handlers.erase(number);
    }
    void Clear()
    {
        const std::lock_guard lock(_lock);
        _handlers.clear();
    }
    void Raise(const Event& event) const
    {
        std::unique_lock lock(_lock);
        const std::map<int, Handler> handlers = _handlers;
        lock.unlock();
        for (const auto& [number, handler] : handlers)
            handler(event);
    }

private:
    mutable std::mutex _lock;
    std::map<int, Handler> _handlers;
    int _lastNumber = 0;
};
}
