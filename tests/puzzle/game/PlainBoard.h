#pragma once

#include <string>

namespace game
{
// A stage's board full of blocks of four colours, of which none match.
inline const std::string PLAIN_BOARD = R"(view
  1 2 3 4 1 2 3 4 1
  3 4 1 2 3 4 1 2 3
  1 2 3 4 1 2 3 4 1
  3 4 1 2 3 4 1 2 3
  1 2 3 4 1 2 3 4 1
  3 4 1 2 3 4 1 2 3
  1 2 3 4 1 2 3 4 1
  3 4 1 2 3 4 1 2 3
  1 2 3 4 1 2 3 4 1
)";
}
