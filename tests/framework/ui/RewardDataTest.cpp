#include "framework/ui/rewards/RewardData.h"

#include "tests/framework/FloorsAbove.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class RewardDataTest : public testing::Test
{
protected:
    FloorsAbove above;
    RewardDataTest()
    {
        above.item = [](int32_t id) -> std::optional<ItemTablePort::Item>
        {
            if (id == 3999 || id == 10900)
                return std::nullopt;
            return ItemTablePort::Item{"ITEM_" + std::to_string(id)};
        };
        above.localeText = [](std::string_view key) { return "<" + std::string(key) + ">"; };
    }
    static RewardData Item(int32_t id, int32_t count = 1) { return {ERewardType::ITEM, count, id}; }
};

TEST_F(RewardDataTest, ReadsWhatItCan)
{
    struct Case
    {
        const char* text;
        int32_t type, sub, count;
    };
    const Case cases[]{
        {"1:0:100", 1, 0, 100}, {"3:3001", 0, 0, 0},     {"3:3001:2:9", 3, 3001, 2},
        {"3:abc:2", 3, 0, 2},   {"3:none: 7 ", 3, 0, 7}, {"", 0, 0, 0},
        {"::", 0, 0, 0},        {"5:null:-1", 5, 0, -1}, {"1:0:99999999999", 1, 0, 0},
    };
    for (const Case& test : cases)
    {
        const RewardData reward(test.text);
        EXPECT_EQ(reward.reward_type, test.type) << test.text;
        EXPECT_EQ(reward.reward_sub, test.sub) << test.text;
        EXPECT_EQ(reward.reward_count, test.count) << test.text;
    }
}

TEST_F(RewardDataTest, ListsGoThereAndBack)
{
    const std::vector rewards{RewardData(ERewardType::COIN, 5), Item(3001, 2)};
    EXPECT_EQ(RewardData::GetRewardDataString(rewards), "1:0:5,3:3001:2");
    EXPECT_EQ(RewardData::GetRewardDataString({}), "");
    EXPECT_EQ(RewardData::ParseItemIDs("1:0:5,3:3001:2", false), rewards);
    EXPECT_THAT(RewardData::ParseItemIDs("1:0:5,3:3001:0,5:0:-1,", true), ElementsAre(rewards[0]));
    EXPECT_EQ(RewardData::ParseItemIDs("1:0:5,3:3001:0,5:0:-1,", false).size(), 4);
    EXPECT_THAT(RewardData::ParseItemIDs("", true), IsEmpty());
    EXPECT_THAT(RewardData::ParseItemIDs("", false), ElementsAre(RewardData()));
}

TEST_F(RewardDataTest, GrantedRewardsComeInWholeAnswers)
{
    above.grantedRewards = {"1:0:5,5:0:0", "2:0:1"};
    EXPECT_EQ(RewardData::GetRewardDataToServer(0).size(), 0);
    EXPECT_EQ(RewardData::GetRewardDataToServer(1).size(), 2);
    EXPECT_EQ(RewardData::GetRewardDataToServer(3).size(), 3);
}

TEST_F(RewardDataTest, IsShownByKindAndItem)
{
    struct Case
    {
        RewardData reward;
        std::string name;
        std::vector<std::string> sprites;
    };
    const Case cases[]{
        {{ERewardType::COIN, 1}, "<TEXT_COIN>", {"Coin"}},
        {{ERewardType::CONTRIBUTION_POINT, 1}, "<CONTRIBUTION_POINT_2001>", {"Cp"}},
        {{ERewardType::HEART, 1}, "<TEXT_HEART>", {"Heart"}},
        {{ERewardType::EXTENDS_MAX, 1}, "<HEART_PLUS>", {"Heart_plus"}},
        {{ERewardType::REFILL, 1}, "", {"Heart_plus"}},
        {RewardData("4:0:1"), "", {"item_0"}},
        {Item(3002), "<ITEM_3002>", {"Item_3002"}},
        {Item(3999), "<COMMON_ITEM>", {"Coin"}},
        {Item(8001), "<ITEM_8001>", {"Heart_infinity"}},
        {Item(8003), "<ITEM_8003>", {"item_3002"}},
        {Item(8500), "<ITEM_8500>", {}},
        {Item(10005), "<ITEM_10005>", {"PL_5"}},
        {Item(11012), "<ITEM_11012>", {"Ballon_12"}},
        {Item(20001), "<ITEM_20001>", {"EventTicket"}},
    };
    for (const Case& test : cases)
    {
        EXPECT_EQ(test.reward.name(), test.name);
        EXPECT_EQ(test.reward.GetSpriteNames(), test.sprites) << test.name;
    }
}

TEST_F(RewardDataTest, CountsPiecesOrTime)
{
    EXPECT_EQ(Item(8001, 90).limitTime(), "1<TEXT_HOURLY>");
    EXPECT_EQ(Item(8001, 45).limitTime(), "45<TEXT_MINUTE>");
    EXPECT_EQ(Item(3001, 45).limitTime(), "");
    EXPECT_EQ(Item(8001, 45).strCount(), "45분을");
    EXPECT_EQ(Item(3001, 2).strCount(), "2개를");
    EXPECT_EQ(Item(3001, 12500).GetItemTitle(), "<ITEM_3001> 12,500<COMMON_REWARD_EA>");
}

TEST_F(RewardDataTest, CustomItemsMustBeKnown)
{
    EXPECT_TRUE(Item(10998).IsCustomizeFrame());
    EXPECT_FALSE(Item(10900).IsCustomizeFrame());
    EXPECT_TRUE(Item(11001).IsCustomizeBallon());
    EXPECT_TRUE(Item(12001).IsCustomizeName());
    EXPECT_TRUE(Item(13001).IsFamBadge());
    EXPECT_FALSE(Item(13999).IsFamBadge());
}

// Pictures that the atlases have, whatever the letter case.
TEST_F(RewardDataTest, HasAPictureForEverything)
{
    const std::pair<RewardData, const char*> cases[]{
        {{ERewardType::COIN, 1}, "Coin"},
        {{ERewardType::CONTRIBUTION_POINT, 1}, "Cp"},
        {{ERewardType::HEART, 1}, "Heart"},
        {{ERewardType::EXTENDS_MAX, 1}, "Heart_plus"},
        {Item(8001), "Heart_infinity"},
        {Item(8002), "Item_3001"},
        {Item(10002), "PL_2"},
        {Item(11003), "Ballon_3"},
        {Item(4999), "item_0"},
        {Item(8500), "item_0"},
        {Item(20001), "EventTicket"},
    };
    for (const auto& [reward, sprite] : cases)
        EXPECT_EQ(reward.GetSpriteImage().Name(), sprite);
}
}
