/*
 * Sorts the worn decorations into three slots by the range that each id falls in, and turns the
 * slots back into JSON or into picture numbers.
 */
#include "account/profile/EquipedCustomItem.h"

namespace game
{
namespace
{
// The first id of each kind.
constexpr int FRAMES = 10000;
constexpr int BALLOONS = 11000;
constexpr int NICKNAMES = 12000;

bool IsOneOf(const RewardData& item, int kind)
{
    constexpr int IDS_OF_A_KIND = 999;
    return item.reward_sub >= kind && item.reward_sub < kind + IDS_OF_A_KIND;
}

// The distance from the kind's first id: frame 10003 gives 3. A count below 1 means nothing is
// worn and gives 1, as does the first id itself, whose distance of 0 is raised.
int PictureNumber(const RewardData& item, int kind)
{
    return item.reward_count < 1 ? 1 : std::max(item.reward_sub - kind, 1);
}
}

void EquipedCustomItem::ChageItem(std::string_view inItemIds)
{
    for (const RewardData& item : RewardData::ParseItemIDs(inItemIds, false))
    {
        // Later items overwrite earlier ones, so the last frame in the text wins.
        if (IsOneOf(item, FRAMES))
            eqFrame = item;
        else if (IsOneOf(item, NICKNAMES))
            eqNickName = item;
        else if (IsOneOf(item, BALLOONS))
            eqSpeechBallon = item;
    }
}

platform::JsonNode EquipedCustomItem::GetStringItems() const
{
    platform::JsonNode items = platform::JsonNode::Object();
    for (const RewardData& item : {eqNickName, eqFrame, eqSpeechBallon})
    {
        // A slot without a count isn't worn and is left out.
        if (item.reward_count > 0)
            items.Set(std::to_string(item.reward_sub), item.reward_count);
    }
    return items;
}

int EquipedCustomItem::GetBallonNum() const
{
    return PictureNumber(eqSpeechBallon, BALLOONS);
}

int EquipedCustomItem::GetProfileLineNum() const
{
    return PictureNumber(eqFrame, FRAMES);
}
}
