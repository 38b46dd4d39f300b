#pragma once

#include "platform/data/JsonNode.h"

namespace game
{
// What the player brings along into a stage that he has paid for.
struct StageStart
{
    platform::JsonNode equippedItems = {}; // Reads {item: count}.
    platform::JsonNode broughtBlocks = {}; // Given by his winning streak, as {block: count}.
};
}
