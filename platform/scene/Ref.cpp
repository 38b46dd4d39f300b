#include "platform/scene/Ref.h"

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
    if (!_life)
        _life = new Life{1, !_ended};
    return _life;
}
}
