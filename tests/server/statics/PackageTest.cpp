/*
 * Checks the tables and texts that come with the program against what the code takes for granted.
 * They are loaded in English before each test, and the tests then read them through statics():
 * they ask for rows by id, follow the ids and text keys that one table holds into another, and
 * compare the words behind a few keys. The last test loads again, in Korean, over the first load.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/ForEachTable.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "tests/server/statics/StaticsFixture.h"

#include <set>

namespace game::ServerStatics
{
namespace
{
// What the game counts on in the tables and texts that come with it.
class PackageTest : public StaticsFixture
{
protected:
    PackageTest() { PackagedStatics::Load(ELocaleCode::en); }
};

TEST_F(PackageTest, EveryStageHasABoardAndAnEpisode)
{
    ASSERT_GT(statics().GetStageCount(), 0);
    for (const auto& stage : statics().stage)
    {
        EXPECT_TRUE(MapDataExtension::GetMapDataByGroupId(statics().map_data, stage->stage_id));
        EXPECT_TRUE(Episode::IsEnableEpisode(stage->stage_id)) << stage->stage_id;
    }
}

TEST_F(PackageTest, TheRowsThatTheCodeAsksForAreThere)
{
    // The whole-number division picks the ids from 4000 to 4999: 4001 / 1000 is 4. With fewer than
    // three such rows the resize fills up with zeros, which then fail the comparison.
    auto bar = Ids(statics().item.Where([](const Item& item) { return item.id / 1000 == 4; }));
    bar.resize(3);
    EXPECT_THAT(bar, testing::ElementsAre(4001, 4002, 4003));
    EXPECT_TRUE(statics().error_msgs.Contains(-9999) && statics().error_msgs.Contains(-8888));
    EXPECT_TRUE(statics().family_shop.Contains(1));
    EXPECT_NE(SettingsInfoExtension::Get(statics().settings_info)->family_policy_url, "");
    // The ids must run from 1 without a gap: with three rows, 1, 2, 3 pass, while 1, 2, 4 fail at
    // 3.
    for (int id = 1; id <= statics().ai_profile.Count(); ++id)
        EXPECT_TRUE(statics().ai_profile.Contains(id)) << id;
}

TEST_F(PackageTest, TheShopOfAGuildNeverOffersOneThingAtTwoPrices)
{
    // One set for all slots, so a repeat counts within a pocket as well as between two: after
    // "5,7", a slot with "7,9" fails at 7.
    std::set<std::string> goods;
    for (const auto& slot : statics().family_shop_slot_data)
        for (const std::string_view id : StringHelper::Split(slot->item_pocket, ','))
            EXPECT_TRUE(goods.emplace(id).second) << id;
}

TEST_F(PackageTest, EveryKeyThatARowNamesHasItsText)
{
    std::vector<std::string> keys = {"TEXT_OK", "BT_YES", "BT_NO", "TEXT_LOADING",
                                     "POPUP_WEBVIEW_ERROR_MESSAGE"};
    for (const auto& row : statics().item)
        keys.insert(keys.end(), {row->name, row->desc});
    for (const auto& row : statics().error_msgs)
        keys.push_back(row->msg);
    for (const auto& row : statics().age_gate)
        if (row->key.starts_with("POPUP_"))
            keys.push_back(row->value);
    // An empty key passes, since a row may go without a text.
    for (const std::string& key : keys)
        EXPECT_TRUE(key.empty() || statics().locale->FindText(key)) << key;
}

TEST_F(PackageTest, TheFrameworkSpeaksTheChosenLanguage)
{
    EXPECT_EQ(ProjectExtensions::Locale("BT_YES"), "Yes");
    EXPECT_EQ(ProjectExtensions::Locale("COMMON_REWARD_EA"), "");
    EXPECT_EQ(EpisodeComment::GetProfileName(8), "-");
    PackagedStatics::Load(ELocaleCode::ko);
    EXPECT_EQ(ProjectExtensions::Locale("BT_YES"), "네");
    EXPECT_EQ(RewardData(ERewardType::ITEM, 1, 3003).name(), "미러볼");
    EXPECT_THAT(errors, testing::IsEmpty());
}
}
}
