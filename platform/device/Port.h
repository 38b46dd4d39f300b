#pragma once

#include <memory>
#include <utility>

namespace platform
{
// Something that the device can do, reached by its class: Clipboard::Current().SetText("...").
// Tests and other devices put their own in its place.
template <class T>
class Port
{
public:
    virtual ~Port() = default;

    static T& Current()
    {
        std::shared_ptr<T>& port = Slot();
        if (!port)
            port = T::OfDesktop();
        return *port;
    }
    // None brings the desktop's own back.
    static void Use(std::shared_ptr<T> port) { Slot() = std::move(port); }

private:
    static std::shared_ptr<T>& Slot()
    {
        static std::shared_ptr<T> port;
        return port;
    }
};
}
