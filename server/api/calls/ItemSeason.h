#pragma once

namespace game::request
{
// What `aitem_use` gets as the season of an item that is used for a stage. For all others it gets 0.
constexpr int SEASON_OF_STAGE_ITEMS = 1;
}
