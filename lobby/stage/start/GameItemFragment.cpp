/*
 * Fills a row with a slot for each passive item by cloning a template, then tells which items are
 * chosen and which slot holds an id. The slots are made on the first frame, and until then both
 * answers are empty.
 */
#include "lobby/stage/start/GameItemFragment.h"

#include "lobby/stage/start/GameItemElement.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
using namespace platform;
using ServerStatics::Item;

FIELDS(GameItemFragment, OBJ_ItemElement)

void GameItemFragment::OnFirstFrame()
{
    for (const auto& item : Item::ItemListByCategory(Item::ECategory::PASSIVE))
    {
        GameItemElement& slot = Clone(*OBJ_ItemElement, &GetObject(), {.active = true});
        // Named before it is added, so the first slot gets the number 0.
        slot.GetObject().SetName(Format("OBJ_ItemElement_{0}", gameItemElemnetList.size()));
        slot.SetItemData(item);
        gameItemElemnetList.emplace_back(&slot);
    }
}

JsonNode GameItemFragment::GetEquippedItemData() const
{
    JsonNode items;
    for (const Ref<GameItemElement>& slot : gameItemElemnetList)
    {
        // Endless items count as equipped, so they are listed without a tap.
        if (slot->IsEquipped())
            items.Set(std::to_string(slot->ItemID()), "1");
    }
    return items;
}

GameItemElement* GameItemFragment::GetItemElementById(int id) const
{
    const auto slot = std::ranges::find_if(gameItemElemnetList, [id](const Ref<GameItemElement>& at)
                                           { return at->ItemID() == id; });
    // Null if no slot has the id, so callers have to check.
    return slot == gameItemElemnetList.end() ? nullptr : slot->Get();
}
}
