#pragma once

#include "platform/time/Wait.h"

namespace game
{
// Holds a start-up where it is, until the next title gives it up or the program ends.
class Never final : public platform::Wait
{
public:
    bool Ready() override { return false; }
};
}
