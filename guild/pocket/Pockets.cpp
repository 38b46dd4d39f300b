/*
 * Finds the pocket that a shop product stands for and answers what the popups show of it: its
 * coins, how many the player owns and its picture.
 */
#include "guild/pocket/Pockets.h"

#include "platform/data/JsonNode.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/Statics.h"

namespace game::Pockets
{
namespace
{
constexpr std::string_view ITEM_RESPIRCES_PATH = "Images/PocketIcon/";
}

Pocket Of(const ServerStatics::Payment& product)
{
    // The link to the pocket is in the product's JSON text. Text that doesn't parse or has no
    // pocket_id gives null, so callers must test the result before they use it.
    const auto etc = platform::JsonNode::TryParse(product.etc);
    return etc && etc->Has("pocket_id") ? Statics::Instance().pocket.Find((*etc)["pocket_id"].Int())
                                        : nullptr;
}

int CoinsIn(const ServerStatics::Pocket& pocket)
{
    return pocket.pocket_reward_num + pocket.pocket_reward_bonus;
}

int Owned(const ServerStatics::Pocket& pocket)
{
    return static_cast<int>(ServerDatas::AdventureItem::CountOf(pocket.item_id));
}

platform::Sprite PictureOf(const ServerStatics::Pocket& pocket)
{
    // The zero belongs to the fixed text and isn't padding: id 3 gives CoinPocket_03, but id 12
    // gives CoinPocket_012.
    return platform::Sprite::Load(std::string(ITEM_RESPIRCES_PATH) + "CoinPocket_0" +
                                  std::to_string(pocket.id));
}
}
