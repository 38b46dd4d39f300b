#pragma once

#include "puzzle/view/IGBaseObject.h"

#include <any>
#include <cstdint>
#include <string_view>
#include <vector>

namespace game
{
class TileObject;

// What goes with a draw code; mostly nothing.
using DrawData = std::vector<std::any>;

// One pooled piece that can be seen and that plays clips.
class IGBaseAnimationObject : public IGBaseObject
{
public:
    virtual void Draw(uint8_t drawType, TileObject& object, const DrawData& data = {}) = 0;
    // One clip after another.
    virtual void PlayAnimation(const std::vector<std::string_view>& names, bool force = false) = 0;
    void PlayAnimation(std::string_view name, bool force = false)
    {
        PlayAnimation(std::vector<std::string_view>{name}, force);
    }
};
}
