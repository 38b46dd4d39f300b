#pragma once

#include "platform/scene/Ref.h"

#include <memory>
#include <typeinfo>

namespace platform
{
// The tie between a stream and one listener. It ends by hand, also inside the listener's own call,
// or with the object that it belongs to; from then on nothing is delivered, not even what was
// already under way. Copies mean the same tie; letting go of it doesn't end it.
class Subscription
{
    struct Tally
    {
        Tally() { ++count; }
        Tally(const Tally&) { ++count; }
        ~Tally() { --count; }
        static inline int count = 0;
    };

public:
    Subscription() = default;

    // All that are held anywhere, ended ones too.
    static int Count() { return Tally::count; }

    void End()
    {
        if (_link)
            _link->ended = true;
    }
    bool IsOpen() const { return _link && _link->IsOpen(); }

    struct Link
    {
        Ref<const Mortal> owner;
        bool owned = false;
        bool ended = false;
        const std::type_info* listener = nullptr; // Names its function when an error is logged.
        [[no_unique_address]] Tally tally{};
        bool IsOpen() const { return !ended && (!owned || owner); }
    };
    using LinkPtr = std::shared_ptr<Link>;
    explicit Subscription(LinkPtr link) : _link(std::move(link)) {}

private:
    LinkPtr _link;
};
}
