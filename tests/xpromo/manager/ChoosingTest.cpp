/*
 * Checks what the manager picks for a player: promotions, special offers, banners, the list of
 * apps and the texts. A test fills the server's tables and the player's progress, calls Load so
 * that the manager fetches both, and then compares its answers, which come without further
 * waiting. Changes on the server reach the manager only with a new Load, so helpers that vary the
 * data load again for each case.
 */
#include "tests/xpromo/manager/PromotionTest.h"

using namespace game::CrossPromotion;
using testing::ElementsAre;
using testing::IsEmpty;
using Position = BannerInfo::Position;

namespace
{
class ChoosingPromotions : public PromotionTest
{
protected:
    // The player is 20 and in KR, which shuts out app 4 (JP only) and app 5 (from 21), while app 2
    // is open because KR is one of its two countries.
    ChoosingPromotions()
    {
        SetTable("app", R"({id: 1, name: fox, special_offer_enabled: 1, enabled: 1},
            {id: 2, name: bear, enabled: 1, country_codes: "JP, KR", google_url: "https://s.example/?id=b"},
            {id: 3, name: owl, enabled: 1, country_codes: KR, google_url: "https://s.example/?id=o"},
            {id: 4, name: cat, enabled: 1, country_codes: JP, google_url: "https://s.example/?id=c"},
            {id: 5, name: elk, enabled: 1, country_codes: KR, min_age: 21, google_url: "https://s.example"},
            {id: 6, name: ant, enabled: 1, country_codes: KR, google_url: "https://s.example"})");
    }

    std::vector<int> Available(const Texts& progress, const std::string& more = "")
    {
        SetProgress(progress, more);
        EXPECT_TRUE(Load());
        std::vector<int> ids;
        for (int id = 1; id < 20; ++id)
            if (Promotions().IsAvailableXPromotion(id))
                ids.push_back(id);
        return ids;
    }
};

TEST_F(ChoosingPromotions, InstallsComeFirstThenMissionsAndDailyOnesWhenAllIsDone)
{
    // Promotion 4 is in no result: it asks for a stage in app 3, where no install has been
    // completed.
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install", "id: 2, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 3, dest_app_id: 2, rqre_key: play_count, expire_day: 1",
                   "id: 4, dest_app_id: 3, rqre_key: goal_stage"});
    EXPECT_THAT(Available({}), ElementsAre(1));
    EXPECT_THAT(Available({"1:1"}), ElementsAre(1));
    EXPECT_THAT(Available({"1:2"}), ElementsAre(2));
    EXPECT_THAT(Available({"1:2", "2:1"}), ElementsAre(2));
    EXPECT_THAT(Available({"1:2", "2:2"}), ElementsAre(3));
    EXPECT_THAT(Available({"1:2", "2:2", "3:2"}), IsEmpty());
    // What has expired in Seoul is forgotten, though the day isn't over in UTC.
    EXPECT_THAT(Available({"1:2"}, R"(created: "2025-12-01", expired: "2026-01-01 20:59:59")"),
                ElementsAre(1));
    // Noon in UTC is 21:00 in Seoul, so the time above passed a second ago and this one is still
    // to come.
    EXPECT_THAT(Available({"1:2"}, R"(created: "2025-12-01", expired: "2026-01-01 21:00:01")"),
                ElementsAre(2));
    // A date that can't be read counts as expired, and the install is offered anew.
    EXPECT_THAT(Available({"1:2"}, "expired: someday"), ElementsAre(1));
}

TEST_F(ChoosingPromotions, OnlyOpenOnesAreOffered)
{
    // Each row up to 7 fails for a value of its own, which replaces the one that SetPromotions
    // puts before it. The start at 12:01 is read as UTC, a minute ahead; in Seoul's time it would
    // be long past. An end that can't be read closes the promotion.
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install, enabled: 0",
                   "id: 2, dest_app_id: 2, rqre_key: install, src_app_id: 3",
                   "id: 3, dest_app_id: 2, rqre_key: install, started: '2026-01-01 12:01:00'",
                   "id: 4, dest_app_id: 2, rqre_key: install, ended: never",

                   "id: 6, dest_app_id: 2, rqre_key: install, tiers: 'npu'",
                   "id: 7, dest_app_id: 2, rqre_key: install, google_chk: -1, google_c_ver: '1.2.3'",
                   "id: 11, dest_app_id: 2, rqre_key: install, tiers: 'npu, pu'",
                   "id: 12, dest_app_id: 2, rqre_key: install, google_chk: -1, google_c_ver: '1.2.10'"});
    // Tiers are compared as whole names without regard to case, so PU matches "npu, pu" but not
    // "npu". With google_chk -1 the app must be older than the version given: 1.2.3 is older than
    // 1.2.10, but not than itself.
    EXPECT_THAT(Available({}), ElementsAre(11, 12));
}

TEST_F(ChoosingPromotions, VersionsCompareByNumbers)
{
    ASSERT_FALSE(Load(Player("")));
    // A missing part counts as 0, so 2.0 equals 2.0.0, and a fourth part is ignored.
    const std::tuple<const char*, const char*, int> CASES[] = {
        {"", "", 0},         {"", "0.1", -1},         {"0.1", "", 1},      {"1.2.3", "1.2.10", -1},
        {"2.0", "2.0.0", 0}, {"1.2.3.4", "1.2.3", 0}, {"1.x.9", "1.0", 1},
    };
    for (const auto& [left, right, order] : CASES)
        EXPECT_EQ(Manager::CompareVersion(left, right), order) << left << " " << right;
    EXPECT_EQ(Promotions().CompareVersion(""), 1);
    // Here the player's own 1.2.3 is the left side, and 2 is less than 3.
    EXPECT_EQ(Promotions().CompareVersion("1.3"), -1);
}

TEST_F(ChoosingPromotions, ASpecialOfferRunsUntilItsRewardWasShown)
{
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install"});
    const std::string offer = R"({id: 5, src_app_id: 1, dest_app_id: 2, related_xpromo_id: 1, google_chk: 1,
        condition_type: 2, condition_value: 30, started: "2025-12-01", ended: )";
    // The end is pasted in as it is and so brings its own quotes. The stage is sent after Load
    // because the offer's condition, 30, is compared with it: 30 fits and 31 doesn't.
    const auto isOffered = [&](const std::string& ended, int stage, const std::string& value, bool isIos)
    {
        SetTable("special_offer", offer + ended + "}");
        SetProgress({"1:1"}, "val: \"" + value + "\"");
        Manager::Settings settings = Player();
        settings.isIos = isIos;
        EXPECT_TRUE(Load(settings));
        Promotions().SendStageClearEvent(stage);
        return Promotions().GetValidSpecialOffer() != nullptr;
    };
    EXPECT_TRUE(isOffered("\"2026-01-02\"", 30, "0", false));
    EXPECT_FALSE(isOffered("\"2026-01-02\"", 31, "0", false));
    // An end without a time means the start of that day, which at noon is over.
    EXPECT_FALSE(isOffered("\"2026-01-01\"", 30, "0", false));
    EXPECT_FALSE(isOffered("tomorrow", 30, "0", false));
    EXPECT_FALSE(isOffered("\"2026-01-02\"", 30, "999", false));
    EXPECT_FALSE(isOffered("\"2026-01-02\"", 30, "0", true));
}

TEST_F(ChoosingPromotions, ABannerShowsWhatIsToBeDoneNext)
{
    SetTable("app_frequency", R"({id: 1, app_id: 1, target_app_id: 2, value: 1, version_compare: 1,
        banner_1: shop, banner_2: quit}, {id: 2, app_id: 1, target_app_id: 3, value: 0, version_compare: 1})");
    SetTable("banner", "{id: 1, promo_id: 2, position: 1, url: stage}");
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install", "id: 2, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 3, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 4, dest_app_id: 3, rqre_key: install"});
    // The third and fourth case differ only in the order of the progress, whose last entry
    // decides: first 2, then 3. In the fifth that entry is complete, so the banner names no
    // promotion (-1) although 2 still runs. Promotion 2 has a picture of its own in the banner
    // table; the others take that of the app's row for the position.
    const std::tuple<Texts, Position, int, std::string> CASES[] = {
        {{}, Position::SHOP, 1, "shop"},
        {{"1:1"}, Position::POPUP_QUIT, 1, "quit"},
        {{"1:2", "3:1", "2:1"}, Position::SHOP, 2, "stage"},
        {{"1:2", "2:1", "3:1"}, Position::SHOP, 3, "shop"},
        {{"1:2", "2:1", "3:2"}, Position::SHOP, -1, "shop"},
    };
    for (const auto& [progress, position, promotion, picture] : CASES)
    {
        SetProgress(progress);
        ASSERT_TRUE(Load());
        const auto banner = Promotions().GetXPromotionBannerInfo(position, Manager::ANY_APP);
        ASSERT_TRUE(banner);
        EXPECT_EQ(banner->app_id, 2);
        EXPECT_EQ(banner->promo_id, promotion);
        EXPECT_EQ(banner->banner_img_url, picture);
    }
    EXPECT_FALSE(Promotions().GetXPromotionBannerInfo(Position::SHOP, 3));
}

TEST_F(ChoosingPromotions, TheListFollowsTheServersOrderAndEndsWithAppsWithoutMission)
{
    std::string orders, frequencies;
    Texts promotions;
    for (int app = 2; app <= 6; ++app)
    {
        const std::string id = std::to_string(app);
        // The order falls as the number rises: app 3 gets 6, app 2 gets 7, and the lower one is
        // listed first. App 6 gets 3 but still comes last, as 90 and 91 name no promotion and
        // leave it without a mission.
        orders += "{src_app_id: 1, dest_app_id: " + id + ", order: " + std::to_string(9 - app) +
                  ", xpromo_id_order: \"90," + (app == 6 ? "91" : id) + "\"},";
        frequencies +=
            "{id: " + id + ", app_id: 1, target_app_id: " + id + ", value: 1, version_compare: 1},";
        promotions.push_back("id: " + id + ", rqre_key: install, dest_app_id: " + id);
    }
    SetTable("xpromo_order", orders);
    SetTable("app_frequency", frequencies);
    SetTable("app_weight", R"({id: 1, app_id: 2, type: install, weight: 1},
        {id: 2, app_id: 3, type: install, weight: 1}, {id: 3, app_id: 6, type: install, weight: 2})");
    SetPromotions(promotions);
    ASSERT_TRUE(Load());
    const auto list = [](int offered)
    {
        std::vector<int> ids; // Apps without a mission are listed as negative ones.
        for (const auto& xpromo : Promotions().GetValidCrossPromotionInfoList(offered))
            ids.push_back(xpromo->id == 0 ? -xpromo->dest_app_id : xpromo->dest_app_id);
        return ids;
    };
    EXPECT_THAT(list(0), ElementsAre(3, 2, -6));
    EXPECT_THAT(list(3), ElementsAre(2, -6));
    EXPECT_THAT(Promotions().GetRecommendXPromoApps(), IsEmpty());

    SetProgress({"2:2", "3:2", "6:2"});
    ASSERT_TRUE(Load());
    // App 6 leads with weight 2; 3 and 2 weigh the same and keep the order they have in the list
    // above.
    EXPECT_THAT(Promotions().GetRecommendXPromoApps(), ElementsAre(6, 3, 2));
}

TEST_F(ChoosingPromotions, TextsNameTheOtherAppAndTheReward)
{
    SetTable("ui_text",
             R"({id: HERE, text: "[xp_app_name]:[xp_reward_value] [xp_reward_name]\\n[xp_rqre_value]"},
        {id: XP_APPNAME_BEAR, text: Bear}, {id: XP_REWARD_NAME_FOX_COIN, text: coins}, {id: XP_MILLION, text: M},
        {id: XP_HUNDRED_MILLION, text: H}, {id: XP_REWARD_NAME_FOX_GEM, text: gems})");
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install, rqre_value: 4, src_description_2: HERE, "
                   "reward_key: coin, reward_value: '150000'",
                   "id: 2, dest_app_id: 99, src_description_2: HERE"});
    SetTable("special_offer",
             "{id: 1, related_xpromo_id: 1, reward_key: gem, reward_item_ids: \"1:0:200000001\"}");
    SetProgress({"1:1"}, "type: 1");
    ASSERT_TRUE(Load());
    // The amount is counted in ten thousands: 150000 becomes 15 with the text of XP_MILLION. The
    // name of the reward is looked up by the name of app 1, fox, and the key, coin. The line break
    // written in the text is left out.
    EXPECT_EQ(Promotions().GetXPromoContents("1"), "Bear:15M coins4");
    EXPECT_EQ(Promotions().GetXPromoContents("2"), "");
    EXPECT_EQ(Promotions().GetXPromoContents("none"), "");

    SetProgress({"1:1"}, "type: 4");
    ASSERT_TRUE(Load());
    // With type 4 the reward is the special offer's: the last number of its item, 200000001, is 2
    // hundred millions, and the remaining 1 is dropped.
    EXPECT_EQ(Promotions().GetXPromoContents("1"), "Bear:2H gems4");
}
}
