#pragma once

#include "shell/rewards/PopupCommonReward.h"

// Gifts that are the player's already, but that he has not been told of. Whoever has brought them tells him
// when the moment has come, as after a stamp; if he has gone on by then, the lobby does.
namespace game::NewGifts
{
void Add(PopupCommonReward::Gift gift);
void Tell(const std::function<void()>& told = {}); // Shows a popup for each, and then calls back.
}
