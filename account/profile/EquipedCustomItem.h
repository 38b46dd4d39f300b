#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "platform/data/JsonNode.h"

namespace game
{
// The decorations that a player wears, one of each kind.
class EquipedCustomItem
{
public:
    explicit EquipedCustomItem(std::string_view inItemIds) { ChageItem(inItemIds); }

    // A text of rewards. Each takes the place of the one of its kind; other items are ignored.
    void ChageItem(std::string_view inItemIds);
    platform::JsonNode GetStringItems() const; // {item id: count}, as the call that wears them takes it.

    // The number of the balloon's picture. 1 is the plain one.
    int GetBallonNum() const;
    int GetProfileLineNum() const;

    RewardData eqNickName;
    RewardData eqFrame;
    RewardData eqSpeechBallon;
};
}
