#pragma once

#include "platform/data/JsonNode.h"

namespace game
{
// What the player brings along into a stage that he has paid for.
struct StageStart
{
    platform::JsonNode equippedItems = {}; // {item: count}
    platform::JsonNode broughtBlocks = {}; // {block: count}, given by his winning streak
};
}
