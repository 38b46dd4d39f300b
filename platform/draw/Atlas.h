#pragma once

#include "platform/draw/Sprite.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// The sprites of one resource folder, on common pages.
class Atlas
{
public:
    // The same path gives the same atlas, which lasts until the program ends; none if there is none.
    // Here and in Find letter case doesn't matter.
    static const Atlas* Load(std::string_view path);

    const std::vector<Sprite>& Sprites() const { return _sprites; }
    // None if there is none of that name.
    Sprite Find(std::string_view name) const;
    // Brings its pages to the graphics device now, if there is one, and not when they are first drawn.
    void Preload() const;

private:
    static std::unique_ptr<Atlas> Read(std::string_view path);

    std::string _path;
    std::vector<Sprite> _sprites;
};
}
