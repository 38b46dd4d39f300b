#pragma once

#include <memory>
#include <stdexcept>

namespace game
{
// What the server tells of the player only when it is asked. It reads as none until the answer has come, for
// unknown isn't none: a missing record looks like that of a newcomer, who has claimed and bought nothing.
//
//     const auto race = ServerModel::Instance().user_star_collector_info();
//     return race && race->rewarded().empty();
template <class T>
class Known
{
public:
    Known() = default;
    explicit Known(std::shared_ptr<T> value) : _value(std::move(value)) {}

    explicit operator bool() const { return _value != nullptr; }
    // These throw where it is unknown.
    T& operator*() const
    {
        if (!_value)
            throw std::logic_error("The server has yet to tell of this");
        return *_value;
    }
    T* operator->() const { return &**this; }

private:
    std::shared_ptr<T> _value;
};
}
