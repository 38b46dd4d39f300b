/*
 * Keeps the life record that Refs share with their target and that outlasts it while a Ref
 * remains.
 */
#include "platform/scene/Ref.h"

#include "platform/scene/Guard.h"

#include <stdexcept>

namespace platform
{
Mortal::~Mortal()
{
    EndLife();
    if (_life && --_life->refs == 0)
        delete _life;
}

void Mortal::EndLife()
{
    _ended = true;
    if (_life)
        _life->alive = false;
}

Mortal::Life* Mortal::ShareLife() const
{
    // The count of 1 is the target's own share.
    if (!_life)
        _life = new Life{1, !_ended};
    return _life;
}

void Mortal::FailAsNone(const std::type_info& pointer)
{
    throw std::logic_error("followed a " + ClassName(pointer) + " that is none or destroyed");
}
}
