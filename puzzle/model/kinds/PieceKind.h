#pragma once

#include <cstdint>

namespace game
{
// What a stage says of one piece on one layer.
struct PieceKind
{
    uint8_t type = 0;
    uint8_t typeValue = 0;
    uint8_t subType = 0;
    uint8_t subTypeValue = 0;
};
}
