/*
 * Answers what the player owns, mostly by looking into the model's item set, whose keys are the
 * item ids as text. Decoding passes the counts of two kinds of item on to the display, and
 * AsRewards turns lists of ids into the text that the reward code reads.
 */
#include "server/records/player/AdventureItem.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/rewards/RewardData.h"
#include "server/model/ServerModel.h"
#include "server/records/ports/DisplayedAttrPort.h"
#include "server/statics/shop/EItemType.h"

namespace game::ServerDatas
{
void AdventureItem::DecodeFromJson(const platform::JsonNode& inNode)
{
    using enum DisplayedAttrPort::EAttrType;
    Record::DecodeFromJson(inNode);
    // Id and count are taken from the node itself, not from the decoded fields.
    const int item = inNode["item_id"].Int();
    if (item == EItemType::EXTEND_TURN_TICKET || item == EItemType::ROYAL_BOOST)
        DisplayedAttrPort::Current().SetAttr(item == EItemType::ROYAL_BOOST ? RoyalBoostChip : ContinueTicket,
                                             inNode["count"].Int());
}

platform::TimeSpan AdventureItem::GetRemainTime() const
{
    // Negative once the time has passed, and far below zero for an item whose expire_at is 0.
    return ServerTime::FromUnixMilliseconds(_expire_at) - ServerTime::Now();
}

int64_t AdventureItem::CountOf(int inId)
{
    const auto item = ServerModel::Instance().adventure_item_set().Find(std::to_string(inId));
    // An item that is not in the set counts as 0. The expiry plays no part here.
    return item ? item->count() : 0;
}

RecordPtr<AdventureItem> AdventureItem::TryGetItemById(int inId)
{
    const auto item = ServerModel::Instance().adventure_item_set().Find(std::to_string(inId));
    return item && item->expire_at() > 0 && item->GetRemainTime().ticks > 0 ? item : nullptr;
}

std::string AdventureItem::GetCustomItemIds()
{
    constexpr int CUSTOM[]{EItemType::CUSTOMIZE_FRAME_2, EItemType::CUSTOMIZE_SPEECH_BALLOON_2,
                           EItemType::CUSTOMIZE_NICKNAME_2};
    std::vector<std::string> ids;
    // An item can stay in the set with a count of 0, so being listed is not enough.
    for (const auto& [key, item] : ServerModel::Instance().adventure_item_set())
        if (item->count() > 0 && std::ranges::count(CUSTOM, item->item_id()) > 0)
            ids.push_back(std::to_string(item->item_id()));
    return AsRewards(std::move(ids));
}

int AdventureItem::GetInfinityId(int inId)
{
    switch (inId)
    {
    case EItemType::PASSIVE_ITEM_3002:
        return EItemType::INFINITE_SUN_STAR;
    case EItemType::PASSIVE_ITEM_3003:
        return EItemType::INFINITE_MIRROR_BALL;
    // Every id other than the two above ends up here, even one that is no stage item.
    default:
        return EItemType::INFINITE_PAWN;
    }
}

bool AdventureItem::IsInfiniteItem(const RewardData& inReward)
{
    return inReward.IsInfiniteItem();
}

std::string AdventureItem::AsRewards(std::vector<std::string> ids)
{
    // Sorts by number, so "9002" comes before "10002", which a sort by text would reverse. It must
    // precede the loop, which replaces the bare ids. Duplicates are kept.
    std::ranges::stable_sort(ids, {}, QelExtensionMethod::ToInt);
    for (std::string& id : ids)
        id = platform::Format("{0}:{1}:{2}", static_cast<int>(ERewardType::ITEM), id, 1);
    return QelExtensionMethod::Join(ids, ",");
}
}
