#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <algorithm>
#include <iterator>
#include <vector>

namespace platform
{
class Label;
class Picture;
}

// Places in rankings. The first is 1, and 0 stands for who isn't on the list.
namespace game::RankPlace
{
template <class List, class Test>
int Find(const List& ranking, Test isHim)
{
    const auto found = std::ranges::find_if(ranking, isHim);
    return found == std::ranges::end(ranking)
               ? 0
               : static_cast<int>(std::ranges::distance(std::ranges::begin(ranking), found)) + 1;
}

// The best have a ribbon in place of the number.
void Show(int place, platform::Label& number, platform::Picture& ribbon,
          const std::vector<platform::Sprite>& ribbons);
}
