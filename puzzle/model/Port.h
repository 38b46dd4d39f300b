#pragma once

#include <memory>
#include <utility>

namespace game
{
// The base of a port: what the rules ask of a subsystem above them. The class itself answers plainly,
// so that a game runs without that subsystem, which puts its own answers here when it starts:
//
//     SoundPort::Use(std::make_shared<GameSound>());
//     SoundPort::Current().Play("sfx_action_weed");
template <class T>
class Port
{
public:
    virtual ~Port() = default;

    static T& Current() { return *Slot(); }
    // None brings the plain answers back.
    static void Use(std::shared_ptr<T> port) { Slot() = port ? std::move(port) : std::make_shared<T>(); }

private:
    static std::shared_ptr<T>& Slot()
    {
        static std::shared_ptr<T> port = std::make_shared<T>();
        return port;
    }
};
}
