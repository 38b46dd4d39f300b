#pragma once

#include "platform/data/JsonNode.h"

#include <string_view>

// Given by the interface, not used by the game.
namespace game::JSONExtension
{
// The member of that key, of the node itself or else of the first node below that has one, depth
// first. An empty node when there is none.
const platform::JsonNode& FindRecursive(const platform::JsonNode& node, std::string_view key);
}
