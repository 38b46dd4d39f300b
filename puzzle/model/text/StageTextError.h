#pragma once

#include <stdexcept>

namespace game
{
// A mistake in a stage text, told to whoever writes it.
struct StageTextError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};
}
