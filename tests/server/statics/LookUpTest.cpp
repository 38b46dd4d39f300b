/*
 * Puts the game's questions to filled tables: which stage, episode, event, product or notice
 * applies to this player now. A test fills tables through FillTable(), sets the player and his
 * surroundings through FillModel(), ReachStage() and around, moves the server's clock where time
 * matters, and compares the ids or values that come back. Many expectations sit right on a
 * boundary, since the tables overlap there and the order of the rows or an inclusive end decides.
 * The client is version 1.9.5, in Korea and on the Google market, unless a test changes that.
 */
#include "framework/ui/rewards/RewardData.h"
#include "server/statics/ForEachTable.h"
#include "tests/server/statics/StaticsFixture.h"

namespace game::ServerStatics
{
namespace
{
using platform::DateTime;
using platform::TimeSpan;
using testing::ElementsAre;
using LookUpTest = StaticsFixture;

// ---- Stages and items

TEST_F(LookUpTest, AStageIsFoundByNumberVariantAndLeague)
{
    // Both tables get the same rows, so that one number can be looked up in both; found() gives 0
    // where there is no row.
    for (const char* table : {"stage", "map_data"})
        FillTable(table, "{id: 1, stage_id: 11, group: b}, {id: 2, stage_id: 12, group: b}, {id: 3, "
                         "stage_id: 12, group: a}, {id: 4, stage_id: 12, group: a}");
    const auto found = [](int number)
    {
        const auto stage = StageExtension::GetStageByGroupId(statics().stage, number);
        const auto map = MapDataExtension::GetMapDataByGroupId(statics().map_data, number);
        return std::pair(stage ? stage->id : 0, map ? map->id : 0);
    };
    // The player's group has no row for 11, so the row of group b stands in. For 12 group a has
    // two rows, and the first of them, 3, is taken.
    EXPECT_EQ(found(11), std::pair(1, 1));
    EXPECT_EQ(found(12), std::pair(3, 3));
    EXPECT_EQ(found(13), std::pair(0, 0));
    around->group = "b";
    EXPECT_EQ(found(12), std::pair(2, 2));
    around->leagueMap = 11;
    // The league's map replaces the number for the stage, which is now that of 11, but not for the
    // map data.
    EXPECT_EQ(found(12), std::pair(1, 2));
    around->isVersus = true;
    // In a versus game the league's map is ignored, and 12 is looked up as usual.
    EXPECT_EQ(found(12), std::pair(2, 2));
}

TEST_F(LookUpTest, AScoreAtAThresholdEarnsItsStar)
{
    const Stage stage{.score_1 = 10, .score_2 = 20, .score_3 = 30};
    // The thresholds are inclusive: 10 earns the first star, 19 still has one, and 20 earns the
    // second.
    for (const auto& [score, stars] : {std::pair(9, 0), {10, 1}, {19, 1}, {20, 2}, {30, 3}})
        EXPECT_EQ(stage.CalcScoreLevel(score), stars) << score;
}

TEST_F(LookUpTest, ItemsAreLockedByTheirStageOrByThePlayersProgress)
{
    FillTable("stage", R"({id: 1, stage_id: 1, item_lock: "3001,3002"}, {id: 2, stage_id: 2})");
    // An item is locked by the item_lock of the stage, and also where the stage has no row, as
    // with 3. 300 comes out locked as well, although the list names 3001 and 3002.
    for (const auto& [item, stage, isEnabled] :
         {std::tuple(3002, 1, false), {3003, 1, true}, {300, 1, false}, {3001, 2, true}, {3001, 3, false}})
        EXPECT_EQ(Stage::IsEnableItem(item, stage), isEnabled) << item << " on " << stage;
    // A versus game allows no item: 3001 on stage 2 was enabled a moment ago.
    around->isVersus = true;
    EXPECT_FALSE(Stage::IsEnableItem(3001, 2));

    FillTable("item", "{id: 1, unlock_stage: 10, category: 2}, {id: 2}");
    // unlock_stage is inclusive, so 10 opens the item and 9 does not. An item without a row, such
    // as 3, is never enabled.
    EXPECT_FALSE(Item::IsEnableItem(1, 9));
    EXPECT_TRUE(Item::IsEnableItem(1, 10));
    EXPECT_FALSE(Item::IsEnableItem(3, 10));
    EXPECT_THAT(Ids(Item::ItemListByCategory(Item::ECategory::NONE)), ElementsAre(2));
}

TEST_F(LookUpTest, ARewardFindsTheRowOfItsItem)
{
    FillTable("item", R"({id: 7, name: "BAG", desc: "BAG_DESC", value: "2:0:30"})");
    // The parts are type, id and count: 7 is the row to find, and 3:8:1 below finds nothing
    // because there is no item 8.
    const auto item = RewardData("3:7:1").GetItem();
    ASSERT_TRUE(item);
    EXPECT_EQ(item->name + ' ' + item->desc, "BAG BAG_DESC");
    EXPECT_EQ(RewardData(item->value), RewardData(ERewardType::CONTRIBUTION_POINT, 30));
    EXPECT_FALSE(RewardData("3:8:1").GetItem());
}

TEST_F(LookUpTest, AnItemsContentsHaveExactlyThreeParts)
{
    EXPECT_EQ(Item::ToSubId("3:4001:2"), "4001");
    // A third part that is no number gives 0, but an empty one makes the whole text invalid, just
    // like a part too few or too many, and gives -1.
    for (const auto& [text, count] :
         {std::pair("3:1:2", 2), {"3:1:x", 0}, {"3:1:", -1}, {"3:1", -1}, {"3:1:2:4", -1}, {"null", -1}})
        EXPECT_EQ(Item::ToCount(text), count) << text;
}

// ---- Story

constexpr auto EPISODES = R"(
    {id: 1, episode_num: 101, start_stage: 1, end_stage: 10, enable: 1, version: 1.0.0},
    {id: 2, episode_num: 102, start_stage: 10, end_stage: 20, enable: 2, version: 1.9.5},
    {id: 3, episode_num: 103, start_stage: 21, end_stage: 30, enable: 1, version: 2.0.0},
    {id: 4, episode_num: 104, start_stage: 31, end_stage: 40, enable: 2, version: 2.0.0},
    {id: 5, episode_num: 105, start_stage: 41, end_stage: 50, enable: 0, version: 1.0.0})";

TEST_F(LookUpTest, TheLastEnabledEpisodeStandsInForTheOthers)
{
    // Asked before the table is filled: without episodes the answer is 0.
    EXPECT_EQ(Episode::GetEpisodeIDByStage(1), 0);
    FillTable("episode", EPISODES);
    // Stage 10 ends one episode and begins the next, and the earlier one gets it. Stage 21 lies in
    // an episode for version 2.0.0, 41 in one that is not enabled and 51 in none, so all three
    // fall back to 102, the last that this client can open. Below the first stage it is the first
    // episode.
    for (const auto& [stage, number] :
         {std::pair(-1, 101), {10, 101}, {11, 102}, {21, 102}, {41, 102}, {51, 102}})
        EXPECT_EQ(Episode::GetEpisodeIDByStage(stage), number) << stage;
    EXPECT_EQ(Episode::GetEpisodeBundleIndex(10), 1);
    EXPECT_EQ(Episode::GetEpisodeBundleIndex(11), 2);
}

TEST_F(LookUpTest, APlayerIsToldWhyTheNextStageIsNotThere)
{
    FillTable("episode", EPISODES);
    const struct
    {
        int stage;
        bool hasLeagueEnded, agrees;
        std::string shown;
    } cases[] = {
        {11, true, false, ""},     {21, false, false, "update"}, {21, true, true, "update market quit"},
        {31, true, false, "soon"}, {41, true, false, "soon"},    {41, false, false, ""},
        {51, false, false, "soon"}};
    for (const auto& given : cases)
    {
        ReachStage(given.stage);
        around->hasLeagueEnded = given.hasLeagueEnded;
        around->agreesToUpdate = given.agrees;
        // The shown words are collected in one string, as "update market quit" shows, so the
        // string has to be emptied for each case.
        around->shown = "";
        // The second check is asked only if the first showed nothing, so there is at most one
        // message. Each returns true when it has shown one.
        EXPECT_EQ(Episode::CheckComingSoon() || Episode::CheckUpdate(), !given.shown.empty());
        EXPECT_EQ(around->shown, given.shown) << given.stage;
    }
}

TEST_F(LookUpTest, RepliesAndScenesComeOnlyOnce)
{
    // Three rows for stage 5, of which the third alone has both type 2 and enable 1. It is the
    // answer from stage 5 on, until its id is the last one claimed.
    FillTable("episode_comment", "{id: 1, type: 1, enable: 1, stage: 5}, {id: 2, type: 2, enable: 2, stage: "
                                 "5}, {id: 3, type: 2, enable: 1, stage: 5}");
    EXPECT_EQ(EpisodeComment::GetRewardIdByStage(5), -1) << "the server has not told what he has had";
    FillModel("last_reply_reward: {id: 0}");
    EXPECT_EQ(EpisodeComment::GetRewardIdByStage(4), -1);
    EXPECT_EQ(EpisodeComment::GetRewardIdByStage(5), 3);
    EXPECT_EQ(EpisodeComment::GetRewardIdByStage(7), 3); // Holds until it has been claimed.
    FillModel("last_reply_reward: {id: 3}");
    EXPECT_EQ(EpisodeComment::GetRewardIdByStage(7), -1);

    using enum ECutsceneType;
    FillTable(
        "episode_cutscene",
        "{id: 1, stage_num: 12, type: 1}, {id: 2, stage_num: 13, type: 1}, {id: 3, stage_num: 13, type: 1}");
    FillModel("user_flag_list: [{key: user_show_cutscene_stage, value: 12}]");
    // Two conditions from three rows: the two rows for stage 13 count as one.
    EXPECT_EQ(EpisodeCutscene::GetConditions().size(), 2u);
    // The flag says that scenes up to stage 12 have been seen. None asks for a scene of whatever
    // type, DidEpisodeUnlock is the type of these rows, and stage 14 has no row.
    for (const auto& [stage, type, plays] : {std::tuple(12, None, false),
                                             {13, None, true},
                                             {13, DidEpisodeUnlock, true},
                                             {13, DidArrivalReward, false},
                                             {14, None, false}})
        EXPECT_EQ(EpisodeCutscene::CheckCutsceneCondition(stage, type), plays) << stage;
    // At stage 12 nothing is left to see. From 20 the search looks back and finds 13, the first
    // after the flag.
    EXPECT_EQ(EpisodeCutscene::FindUnseen(12), -1);
    EXPECT_EQ(EpisodeCutscene::FindUnseen(20), 13) << "he has gone past it";
    // The name has to match in case, so "Happy" becomes idle, while a number is taken as the value
    // of the enum.
    for (const auto& [face, name] : {std::pair("happy", "happy"), {"Happy", "idle"}, {"3", "sad"}})
        EXPECT_EQ(platform::EnumName(EpisodeCutscene{.face = face}.pFace()), name);
}

TEST_F(LookUpTest, ABundleHasOnePathOnTheServerAndAnotherOnTheDevice)
{
    FillTable("systems", R"({key: cdn_service_url, value: "https://cdn"})");
    const AssetbundleUrl bundle{.id = 1, .file_name = "episode3", .path = "a/b/episode3", .cdn_version = 12};
    // The version goes in before the last part of the path. The full address, on the next line, is
    // made without it.
    EXPECT_EQ(bundle.GetUrlPath(), "a/b/12/episode3");
    EXPECT_EQ(bundle.full_url(), "https://cdn/pds/a/b/episode3");
    // Without a folder in the path there is no place for the version, so there is no path at all.
    EXPECT_EQ(AssetbundleUrl{.path = "episode3"}.GetUrlPath(), std::nullopt);

    StaticTable<AssetbundleUrl> table;
    table.Put(std::make_shared<AssetbundleUrl>(bundle));
    // On the device the version is appended to the name, so a new version gets a file of its own.
    // The name must match exactly; otherwise the answer is empty.
    EXPECT_EQ(AssetbundleUrlExtension::GetCdnDataPath(table, "episode3"),
              platform::Paths::PersistentData() + "/AssetBundles/episode3_12");
    EXPECT_EQ(AssetbundleUrlExtension::GetCdnDataPath(table, "Episode3"), "");
}

// ---- Events

TEST_F(LookUpTest, AnEventRunsFromItsStartToItsIconsEnd)
{
    const Events event{.min_stage = 1,
                       .start = "2021-03-05 14:00:00",
                       .end = "2021-03-06 14:00:00",
                       .ui_out = "2021-03-07 14:00:00"};
    const DateTime start(2021, 3, 5, 14);
    constexpr int DAY = 86'400;
    // Seconds since the start. Both ends belong to the event: it runs at 0 and at two days sharp,
    // and it is over one second later.
    for (const auto& [seconds, isExpired] :
         {std::pair(-1, true), {0, false}, {2 * DAY, false}, {2 * DAY + 1, true}})
    {
        SetLocalServerTime(start + TimeSpan::FromSeconds(seconds));
        EXPECT_EQ(event.isExpired(), isExpired) << seconds;
        // The time left counts to ui_out, and the time by end to end, a day sooner. The latter
        // therefore goes below zero on the last day, without being the -1 that marks an expired
        // event.
        EXPECT_EQ(event.GetLeftTime(), isExpired ? TimeSpan{-1} : TimeSpan::FromSeconds(2 * DAY - seconds));
        EXPECT_EQ(event.GetLeftTimeByEndTime(),
                  isExpired ? TimeSpan{-1} : TimeSpan::FromSeconds(DAY - seconds));
        // An expired event reports its full length of two days, even one second before it starts.
        EXPECT_EQ(event.GetSpentTime().TotalSeconds(), isExpired ? 2 * DAY : seconds);
    }
    SetLocalServerTime(start);
    ReachStage(0);
    // The time is right, but stage 0 is below min_stage, and that counts as expired too.
    EXPECT_TRUE(event.isExpired());
    // Two digits of the year, then month, day and hour without leading zeros: 21, 3, 5, 14. A
    // start that is no date is taken as 1970-01-01 00:00, which gives 70, 1, 1, 0.
    EXPECT_EQ(event.GetSeasonNumber(), 213514);
    EXPECT_EQ(Events{.start = "soon"}.GetSeasonNumber(), 70110);
}

TEST_F(LookUpTest, AWeeklyEventLiesInThisWeek)
{
    SetLocalServerTime(DateTime(2026, 1, 1)); // A Thursday. His phone says Wednesday.
    clock->utcTicks -= 2 * TimeSpan::TICKS_PER_DAY;
    // The day comes from the server's week, so Monday falls into the old year and Saturday into
    // the new one. The time is copied as it was written. A capital letter or a third word is not
    // understood and gives an empty text.
    for (const auto& [text, dated] : {std::pair("monday 10:00:00", "2025-12-29 10:00:00"),
                                      {"saturday 9:00", "2026-1-3 9:00"},
                                      {"Monday 10:00", ""},
                                      {"monday 10:00 am", ""}})
        EXPECT_EQ(Events::GetRTConverToET(text), dated);

    const std::string weekly =
        R"(event_type: repeat, market: all, min_ver: 1.0.0, max_ver: 2.0.0, start: "monday 10:00", )";
    // Row 2 has no enabled column, and row 3 starts on a monday but ends on a sunday. Row 1 runs
    // from monday to friday, around this Thursday, and is the only one offered.
    FillTable("events", "{" + weekly + R"(id: 1, enabled: 2, ui_out: "friday 10:00"}, {)" + weekly +
                            R"(id: 2, ui_out: "friday 10:00"}, {)" + weekly +
                            R"(id: 3, enabled: 1, ui_out: "sunday 10:00"})");
    EXPECT_THAT(Ids(Events::GetEnabledEvents()), ElementsAre(1));
}

TEST_F(LookUpTest, AttendanceShowsACardOfEachLevel)
{
    FillTable("attend_reward_s2", R"(
        {id: 1, attend_type: 1, attend_group: 3, card_item_ids: "1:0:30"}, {id: 2, attend_type: 1, attend_group: 1, card_item_ids: "1:0:10,5:0:0"},
        {id: 3, attend_type: 1, attend_group: 4, card_item_ids: "1:0:40"},
        {id: 4, attend_type: 10002, attend_group: 3}, {id: 5, attend_type: 10002, attend_group: 3})");
    // Ordered by attend_group and not by row: the cards of group 1 come before those of group 3.
    // Group 4 adds none here.
    EXPECT_EQ(RewardData::GetRewardDataString(AttendRewardS2::GetAttendData()), "1:0:10,5:0:0,1:0:30");
    const auto days = AttendRewardS2::GetAttendReward(10002);
    // The rewards are keyed by their group, so of two rows in group 3 the later one, 5, remains.
    ASSERT_EQ(days.Size(), 1u);
    EXPECT_EQ((*days.Find(3))->id, 5);
}

// ---- Shops

TEST_F(LookUpTest, TheGuildsGoodsAreEquallyLikelyInEitherCurrency)
{
    FillTable(
        "family_shop",
        R"({id: 1}, {id: 2, cost: "1:0:5"}, {id: 3, cost: "1:0:5"}, {id: 4, cost: "2:0:5"}, {id: 5, cost: "2:0:5"})");
    // Slot 1 may give either currency, and 99 in its pocket has no row. Slot 2 has a rate of one
    // part and is left out, so three offers remain. Slot 3 can only give 4, and slot 4, whose rate
    // does not fit the one thing in its pocket, gives good 1.
    FillTable("family_shop_slot_data", R"(
        {id: 1, cost_type_rate: "1:1", item_pocket: "2,3,4,5,99"}, {id: 2, cost_type_rate: "1", item_pocket: "2"},
        {id: 3, cost_type_rate: "1:0", item_pocket: "2,4"}, {id: 4, cost_type_rate: "0:1", item_pocket: "4"})");
    // There is no list of slots until the player's guild is known.
    EXPECT_FALSE(FamilyShopSlotData::GetSlotList());
    FillModel("family_info: {id: 4}");
    std::map<int, int> drawn;
    // The clock moves on by a millisecond each time, so that each draw is made at another time.
    for (int i = 0; i < 1000; ++i, clock->utcTicks += TimeSpan::TICKS_PER_MILLISECOND)
    {
        const auto offer = Ids(FamilyShop::GetAvailableShopData(*FamilyShopSlotData::GetSlotList()));
        ASSERT_THAT(offer, ElementsAre(testing::_, 4, 1));
        ++drawn[offer[0]];
    }
    for (const int goods : {2, 3, 4, 5})
        EXPECT_NEAR(drawn[goods], 250, 45) << goods;
}

TEST_F(LookUpTest, AGuildsLevelTellsItsRewards)
{
    FillTable("family_level",
              R"({level: 1, attend_reward: "1:0:100,2:0:30,2:0:5", donation_reward: "1:0:7"})");
    // Of two rewards with the same type the first counts: 30, not 35 or 5.
    EXPECT_EQ(FamilyLevel::GetAttendRewardByType(1, ERewardType::CONTRIBUTION_POINT), 30);
    EXPECT_EQ(FamilyLevel::GetDonationRewardByType(1, ERewardType::COIN), 7);
    EXPECT_EQ(FamilyLevel::GetDonationRewardByType(1, ERewardType::HEART), 0);
    EXPECT_EQ(FamilyLevel::GetAttendRewardByType(2, ERewardType::COIN), 0);
}

TEST_F(LookUpTest, TheOfferHasOneProductOfThisMarketInEachPlace)
{
    // The rows differ from one another in one respect each: 1 and 2 share a place, 3 is not marked
    // for this market, 4 has another category, 5 hangs on an event and 6 on a purchase limit.
    FillTable("payment", R"(
        {id: 1, market: google, category: 1, order: 5}, {id: 2, market: google, category: 1, order: 5},
        {id: 3, market: ALL, category: 1, order: 1}, {id: 4, market: google, category: 2, order: 2},
        {id: 5, market: google, category: 1, order: 3, event_id: 7},
        {id: 6, market: google, category: 1, order: 4, price: 1200, max_pay_count: 2, max_pay_count_updated: "2021-03-01 00:00:00"})");
    const auto offer = [](Payment::Checks checks)
    { return Ids(Payment::GetAvailablePayment(Category::cash_shop, checks)); };
    FillModel(R"(payment_stats_total_set: {
        6: {payment_id: 6, cnt: 2, created: "2021-02-27 10:00:00,2021-03-01 00:00:00"},
        99: {payment_id: 99, cnt: 1, created: "2020-12-31 10:00:00"}})");
    // Of the two purchases of product 6 one was made before the limit was renewed on March 1st, so
    // it is still on offer. Product 5 is missing because its event isn't running.
    EXPECT_THAT(offer({.purchaseLimit = true, .event = true}), ElementsAre(6, 1));

    around->runningEvent = 7;
    FillModel(R"(payment_stats_total_set: {
        6: {payment_id: 6, cnt: 3, created: "2021-02-27 10:00:00,2021-03-01 00:00:00,2021-03-02 00:00:00"}})");
    // Now two purchases count, the one at the very moment of renewal included, and the limit of 2
    // is reached.
    EXPECT_THAT(offer({.purchaseLimit = true, .event = true}), ElementsAre(5, 1));
    EXPECT_THAT(offer({}), ElementsAre(5, 6, 1));
    // Product 6 three times at 1200. Product 99 has no row and so no price to add.
    EXPECT_EQ(Payment::GetTotalPaymentValue(), 3600);
    EXPECT_EQ(Payment::GetLastestPaymentDate(), "2021-03-02 00:00:00");
}

TEST_F(LookUpTest, TheShortListHasTwoPackagesBeforeItsCoins)
{
    RowList<Payment> products;
    // The ids are the positions from 0 on. Positions 1 and 3 are the first two packages, of type 3
    // and 2; 0, 2 and 6 are the first three of type 1. The type 4 at position 4 and the third
    // package at 5 are passed over.
    for (const int type : {1, 3, 1, 2, 4, 2, 1, 1, 1})
        products.push_back(
            std::make_shared<Payment>(Payment{.id = static_cast<int>(products.size()), .shop_type = type}));
    EXPECT_THAT(Ids(Payment::GetSimplePayments(products)), ElementsAre(1, 3, 0, 2, 6));
}

TEST_F(LookUpTest, RangesEndWhereTheirTablesSay)
{
    // Row 1 spans all the amounts asked for, yet tier 9 is never given: it names this client's
    // version together with google_chk 1. Row 3 names the same version with 0 and counts.
    FillTable("advertisement_tier", R"(
        {id: 1, tier: 9, payment_amount: "0:99999", google_c_ver: 1.9.5, google_chk: 1},
        {id: 2, tier: 1, payment_amount: "0:10000", google_chk: 1},
        {id: 3, tier: 2, payment_amount: "10000:50000", google_c_ver: 1.9.5, google_chk: 0})");
    // The upper end belongs to the range: 10000 is still tier 1 although the next range begins
    // there too. An amount of 0 has no tier, even though the first range starts at 0.
    for (const auto& [amount, tier] : {std::pair(0, 0), {10000, 1}, {10001, 2}, {50001, 0}})
        EXPECT_EQ(AdvertisementTier::GetTier(amount), tier) << amount;

    FillTable("royal_score_rule",
              "{id: 1, percent_min: 0, percent_max: 10}, {id: 2, percent_min: 10, percent_max: 30}");
    // 10 lies in both ranges and goes to the first. Here 0 does belong to its range, unlike with
    // the tiers.
    for (const auto& [ratio, id] : {std::pair(0, 1), {10, 1}, {30, 2}})
        EXPECT_EQ(RoyalScoreRule::GetRuleByRankRatio(ratio)->id, id);
    EXPECT_FALSE(RoyalScoreRule::GetRuleByRankRatio(31));
}

// ---- The service

TEST_F(LookUpTest, MaintenanceIsAnnouncedAndLastsAMinuteLonger)
{
    using enum Maintenance::EStatus;
    // The alert time and the duration are minutes: 30 before 10:00 gives 09:30, and 60 after it
    // 11:00. With the extra minute the status lasts through 11:00:59.
    Maintenance row{.enabled = 1, .pre_alert_time = 30, .start = "2021-03-05 10:00:00", .duration = 60};
    for (const auto& [time, status] : {std::pair("09:29:59", NONE),
                                       {"09:30:00", PRE_ALERT},
                                       {"11:01:00", NONE},
                                       {"10:00:00", MAINTENANCE},
                                       {"11:00:59", MAINTENANCE}})
    {
        SetLocalServerTime(*DateTime::Parse(std::string("2021-03-05 ") + time));
        EXPECT_EQ(row.GetStatus(), status) << time;
    }
    row.enabled = 0;
    EXPECT_EQ(row.GetStatus(), NONE);
    // A start that can't be read means no maintenance, even though the row is enabled.
    EXPECT_EQ((Maintenance{.enabled = 1, .start = "soon"}.GetStatus()), NONE);
}

TEST_F(LookUpTest, ANoticeIsShownWithinItsDatesAndStages)
{
    NoticeData notice{.enabled = 1,
                      .type_val = "abc",
                      .start = "2021-03-01",
                      .end = "2021-03-10 12:00:00",
                      .min_lv = 5,
                      .max_lv = 10};
    // Both stage limits are inclusive. The end is compared in whole seconds: 999 milliseconds past
    // it the notice is still shown, 1000 past it no longer.
    for (const auto& [stage, lateMs, isShown] :
         {std::tuple(4, 0, false), {11, 0, false}, {5, 1000, false}, {5, 0, true}, {10, 999, true}})
    {
        ReachStage(stage);
        SetLocalServerTime(DateTime(2021, 3, 10, 12) + TimeSpan::FromMilliseconds(lateMs));
        EXPECT_EQ(notice.IsAvailable(), isShown) << stage << ", " << lateMs;
    }
    // Only 1 counts as enabled here; an episode or an event is also open with 2.
    notice.enabled = 2;
    EXPECT_FALSE(notice.IsAvailable());

    FillTable("systems", R"({key: cdn_dev_url, value: "https://dev"}, {key: notice_url, value: "/news"})");
    // Type 0 builds an address from the two rows in systems with type_val as its tag, type 4 takes
    // type_val itself as the address, and type 1 has none.
    for (const auto& [type, url] : {std::pair(0, "https://dev/news?tag=abc"), {4, "abc"}, {1, ""}})
    {
        notice.type = type;
        EXPECT_EQ(notice.GetUrl(), url);
    }
}

TEST_F(LookUpTest, TheSettingsRowFitsVersionAndCountry)
{
    FillTable("settings_info", R"(
        {id: 1, country_iso: kr, ver: 1.9.5, chk: 0}, {id: 2, country_iso: KR, ver: 1.9.5, chk: 1, family_policy_url: a},
        {id: 3, country_iso: "JP, KR", ver: 1.9.5, chk: 0, "family_policy_url ": b})");
    // This version gets row 3, whose list of countries includes KR. The text is read from the
    // column whose name ends in a space, which is why row 2, with the plain name, has an empty one
    // below.
    EXPECT_EQ(SettingsInfoExtension::Get(statics().settings_info)->family_policy_url, "b");
    build().devVersion = "1.10.0";
    // Another client version leads to row 2, the one with chk 1.
    EXPECT_EQ(SettingsInfoExtension::Get(statics().settings_info)->id, 2);
    EXPECT_EQ(statics().settings_info.Find(2)->family_policy_url, "");
}
}
}
