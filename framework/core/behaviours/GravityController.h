#pragma once

#include "platform/scene/Behaviour.h"

namespace game
{
// A mark that templates may put on an object; it does nothing.
class GravityController final : public platform::Behaviour
{
};
}
