#pragma once

#include "platform/data/JsonNode.h"

namespace game
{
// What one start of a stage costs, as calls for one batch: the heart, the streak, the items brought along.
class StartBatch
{
public:
    // The items are {id: "1"}, or none. See WinningHelper::ReportBeforeStart for the last game.
    StartBatch(int stageNumber, const platform::JsonNode& equippedItems, bool reportsLastGame = false);

    const platform::JsonNode& Calls() const { return _calls; }
    bool CostsHeart() const { return _costsHeart; }
    // Is called once the server has agreed, so that a start that fails doesn't lose what an ad has earned.
    void Settle() const;

    static bool HasCostHeart(); // The last start that was settled; whoever leaves its game loses that heart.
    static bool IsFreeStage();  // The first stages cost no heart.
    static bool HasFreeHeart(); // An ad has earned one that isn't used yet.
    static bool HasFreeItem();

private:
    void AddHeart();
    void AddItems(int stageNumber, const platform::JsonNode& equippedItems);

    platform::JsonNode _calls = platform::JsonNode::Array();
    bool _costsHeart = false;
    bool _usesFreeHeart = false;
    bool _usesFreeItem = false;
};
}
