/*
 * Turns rewards into text and back, and finds the name, count and icon that the player sees. Lists
 * are split at commas and each reward at colons into plain integers, so a type that nobody knows
 * survives until it is shown. Names and icons then go two ways: items look into the item table and
 * at ranges of ids, all other types take a row of a fixed table.
 */
#include "framework/ui/rewards/RewardData.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/ports/GrantedRewardsPort.h"

namespace game
{
using ProjectExtensions::Locale;
using StringHelper::Format;
using StringHelper::Split;

namespace
{
struct Kind
{
    ERewardType type;
    std::string_view name; // locale key
    std::string_view sprite;
};
// UNKNOWN has to stay the last row, since KindOf falls back on whatever stands there. ITEM needs
// none, because the callers ask IsItemReward first.
constexpr Kind KINDS[]{
    {ERewardType::COIN, "TEXT_COIN", "Coin"},
    {ERewardType::CONTRIBUTION_POINT, "CONTRIBUTION_POINT_2001", "Cp"},
    {ERewardType::HEART, "TEXT_HEART", "Heart"},
    {ERewardType::EXTENDS_MAX, "HEART_PLUS", "Heart_plus"},
    {ERewardType::REFILL, "", "Heart_plus"},
    {ERewardType::UNKNOWN, "", "item_0"}, // Stands for all others.
};

const Kind& KindOf(int32_t type)
{
    const auto* kind = std::ranges::find(KINDS, static_cast<ERewardType>(type), &Kind::type);
    return kind == std::end(KINDS) ? *std::prev(kind) : *kind;
}
}

// ---- Texts for the server and the tables

RewardData::RewardData(std::string_view text)
{
    const std::vector<std::string_view> parts = Split(text, ':');
    // "1:0:100" becomes type 1, sub 0, count 100. A shorter text leaves the zeros of the defaults,
    // so isNoData is true; parts after the third are ignored.
    if (parts.size() < 3)
        return;
    reward_type = QelExtensionMethod::IntValue(parts[0]);
    reward_sub = QelExtensionMethod::IntValue(parts[1]);
    reward_count = QelExtensionMethod::IntValue(parts[2]);
}

std::string RewardData::GetRewardString() const
{
    return Format("{0}:{1}:{2}", reward_type, reward_sub, reward_count);
}

std::string RewardData::GetRewardDataString(std::span<const RewardData> rewards)
{
    std::string text;
    // An empty text marks the first reward, which gets no comma. That works because even a blank
    // reward gives "0:0:0".
    for (const RewardData& reward : rewards)
        text += (text.empty() ? "" : ",") + reward.GetRewardString();
    return text;
}

std::vector<RewardData> RewardData::ParseItemIDs(std::string_view item_ids, bool inIsZeroExcetion)
{
    std::vector<RewardData> rewards;
    for (const std::string_view text : Split(item_ids, ','))
        rewards.emplace_back(text);
    // A piece that couldn't be read is still in the list as zeros; its count of 0 removes it here,
    // as it does negative counts.
    if (inIsZeroExcetion)
        std::erase_if(rewards, [](const RewardData& reward) { return reward.reward_count <= 0; });
    return rewards;
}

std::vector<RewardData> RewardData::GetRewardDataToServer(int inMaxCount)
{
    std::vector<RewardData> rewards;
    for (const std::string& text : GrantedRewardsPort::Current().Granted())
    {
        // Answers are taken whole: with a maximum of 3 and answers of two rewards each, the sizes
        // 0 and 2 pass, and 4 are returned.
        if (std::ssize(rewards) >= inMaxCount)
            break;
        const std::vector<RewardData> granted = ParseItemIDs(text, false);
        rewards.insert(rewards.end(), granted.begin(), granted.end());
    }
    return rewards;
}

// ---- For the player

std::string RewardData::name() const
{
    if (IsItemReward())
    {
        const auto item = GetItem();
        return Locale(item ? item->name : "COMMON_ITEM");
    }
    const std::string_view key = KindOf(reward_type).name;
    return key.empty() ? std::string() : Locale(key);
}

std::string RewardData::strCount() const
{
    return std::to_string(reward_count) + (IsInfiniteItem() ? "분을" : "개를");
}

std::string RewardData::limitTime() const
{
    constexpr int HOUR = 60;
    if (!IsInfiniteItem())
        return {};
    // Whole hours only: 60 gives 1 and 150 gives 2, without the other 30 minutes.
    return reward_count >= HOUR ? std::to_string(reward_count / HOUR) + Locale("TEXT_HOURLY")
                                : std::to_string(reward_count) + Locale("TEXT_MINUTE");
}

std::string RewardData::GetItemTitle() const
{
    return Format("{0} {1:#,##0}{2}", name(), reward_count, Locale("COMMON_REWARD_EA"));
}

std::vector<std::string> RewardData::GetSpriteNames() const
{
    const std::string name = IsItemReward() ? ItemSpriteName() : std::string(KindOf(reward_type).sprite);
    return name.empty() ? std::vector<std::string>() : std::vector{name};
}

std::string RewardData::ItemSpriteName() const
{
    struct Lasting
    {
        int32_t id;
        const char* sprite;
    };
    constexpr Lasting LASTING[]{
        {8001, "Heart_infinity"}, {8002, "item_3001"}, {8003, "item_3002"}, {8004, "item_3003"}};
    constexpr int32_t EVENT_TICKET = 20001;

    // Has to come first, so that the ids below belong to items that the table knows.
    if (!GetItem())
        return "Coin";
    if (IsInfiniteItem())
    {
        const auto* lasting = std::ranges::find(LASTING, reward_sub, &Lasting::id);
        // A lasting id without a row, such as 8005, gives an empty name, which ends as "item_0" in
        // GetSpriteImage.
        return lasting == std::end(LASTING) ? "" : lasting->sprite;
    }
    // The pictures are numbered from the start of their range: 10005 is "PL_5", and below 11012 is
    // "Ballon_12".
    if (IsCustomizeFrame())
        return "PL_" + std::to_string(reward_sub - 10000);
    if (IsCustomizeBallon())
        return "Ballon_" + std::to_string(reward_sub - 11000);
    return reward_sub == EVENT_TICKET ? "EventTicket" : "Item_" + std::to_string(reward_sub);
}

platform::Sprite RewardData::GetSpriteImage() const
{
    // The type is asked too, as the customize checks look only at reward_sub, which other types
    // may fill as well.
    const bool isCustom = IsItemReward() && (IsCustomizeFrame() || IsCustomizeBallon());
    const std::string folder(isCustom ? CUSTOMIZE_ITEM_RESPIRCES_PATH : ITEM_RESPIRCES_PATH);
    const std::vector<std::string> names = GetSpriteNames();
    const platform::Sprite sprite =
        names.empty() ? platform::Sprite() : platform::Sprite::Load(folder + names[0]);
    return sprite ? sprite : platform::Sprite::Load(std::string(ITEM_RESPIRCES_PATH) + "item_0");
}

bool RewardData::IsInfiniteItem() const
{
    return IsItemReward() && reward_sub >= 8001 && reward_sub <= 8998;
}
}
