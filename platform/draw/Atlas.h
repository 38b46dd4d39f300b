#pragma once

#include "platform/draw/Sprite.h"

#include <memory>
#include <string_view>
#include <vector>

namespace platform
{
// The sprites of one resource folder, on common pages.
class Atlas
{
public:
    static bool Exists(std::string_view path);
    // The same path gives the same atlas; none, with an error in the log, if there is none.
    // An atlas lasts until the program ends.
    static const Atlas* Load(std::string_view path);

    const std::vector<Sprite>& Sprites() const { return _sprites; }
    // None if there is none of that name, whose letter case does not matter.
    Sprite Find(std::string_view name) const;

private:
    static std::unique_ptr<Atlas> Read(std::string_view path);

    std::vector<Sprite> _sprites;
};
}
