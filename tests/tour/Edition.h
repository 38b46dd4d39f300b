#pragma once

#include "tests/player/Handset.h"

namespace tour
{
// The phone for a name such as "ko-tall": "ko" or "en", and the name of a shape. Throws
// std::invalid_argument for another.
player::Handset::Settings PhoneOf(std::string_view edition);
}
