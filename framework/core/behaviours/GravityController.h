#pragma once

#include "platform/scene/Behaviour.h"

namespace game
{
// A mark that templates may put on an object; it does nothing.
// Given by the interface, not used by the game.
class GravityController final : public platform::Behaviour
{
};
}
