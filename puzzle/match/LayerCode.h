#pragma once

#include "puzzle/model/kinds/EBlockObjectType.h"

namespace game
{
// The Type of a block's layer: the colour of a normal block, otherwise a number above all colours that
// holds the type and its value.
struct LayerCode
{
    static constexpr int Of(uint8_t type, uint8_t typeValue)
    {
        return EBlockObjectType::IsNormal(type) ? typeValue : type << 8 | typeValue;
    }
    static constexpr uint8_t BlockType(int code)
    {
        return static_cast<uint8_t>(code >> 8 ? code >> 8 : EBlockObjectType::NORMAL);
    }
    static constexpr uint8_t BlockTypeValue(int code) { return static_cast<uint8_t>(code); }
};
}
