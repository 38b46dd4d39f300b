#pragma once

#include "puzzle/model/stage/IBaseData.h"

#include <vector>

namespace game
{
// The cells that the board shows one after another before a game begins. No stored stage holds it.
struct IntroCameraData : IBaseData
{
    std::vector<int> Indices;
};
}
