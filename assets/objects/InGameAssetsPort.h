#pragma once

#include "platform/device/Port.h"

#include <string_view>

namespace platform
{
class Object;
}

namespace game
{
// The templates of the puzzle, by their bare names.
class InGameAssetsPort : public platform::Port<InGameAssetsPort>
{
public:
    // Null, with an error in the log, for an unknown name.
    virtual platform::Object* Instantiate(std::string_view name) = 0;
};
}
