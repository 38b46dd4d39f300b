#pragma once

#include "platform/data/JsonNode.h"
#include "platform/scene/Behaviour.h"

#include <vector>

namespace game
{
class GameItemElement;

// The row of items that can be brought into a stage, a slot for each.
class GameItemFragment final : public platform::Behaviour
{
public:
    platform::JsonNode GetEquippedItemData() const; // {id: "1"}, or none while nothing is chosen.
    GameItemElement* GetItemElementById(int id) const;

    void OnFirstFrame() override;

private:
    platform::Ref<GameItemElement> OBJ_ItemElement; // It is hidden, and the slots are its clones.
    std::vector<platform::Ref<GameItemElement>> gameItemElemnetList;
};
}
