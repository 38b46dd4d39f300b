#pragma once

#include <string_view>

namespace platform
{
// Object layers by name. A camera draws the layers of its mask; numbers run from 0 to 31.
class Layers
{
public:
    // An unknown name takes the next free number.
    static int Number(std::string_view name);
    static std::string_view Name(int layer);
};
}
