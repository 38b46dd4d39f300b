/*
 * Checks what the server writes into a player's books: hearts, coins, items, stages, league points
 * and one-time rewards. The helpers send the calls that a game would send, Change sets up a state
 * that would take long to play, Pass moves the clock, and Books reads the result. Expected amounts
 * come partly from the server's own tables, so those tests follow a change of the tables. Many
 * cases repeat a request, because an answer may get lost and nothing may be paid or charged twice.
 */
#include "standin/server/books/Books.h"
#include "framework/ui/rewards/RewardData.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/shop/Item.h"
#include "server/statics/versus/RoyalScoreRule.h"
#include "tests/standin/server/ServerTest.h"

namespace
{
class BooksTest : public ServerTest
{
protected:
    JsonNode Start() { return phone.Call("userattr/heart/decr", {{"count", "1"}}); }
    // Reports the result and the step to the next stage in one batch. The stage has to be the
    // player's current one or one that he has cleared.
    JsonNode Clear(int stage, int stars)
    {
        const JsonNode result = JsonNode::Object().Set("star_cnt", stars).Set("score", 100);
        return phone.Batch(
            {{"stage/attr/set", {{"stage", std::to_string(stage)}, {"attr_set", result.ToText()}}},
             {"stage/info/set", {{"stage", std::to_string(stage + 1)}}}});
    }
    JsonNode Buy(int package)
    {
        return phone.Call("apayment/package", {{"package_id", std::to_string(package)}, {"count", "1"}});
    }
    // Reports a match of the league.
    JsonNode Score(const std::string& points)
    {
        // The game and the rank are the same each time, so only the points differ between calls.
        return phone.Call("royalranking/score",
                          {{"game_id", "quick:1:7:1"}, {"inc_score", points}, {"rank", "1"}});
    }
    // The whole books as text, so that a comparison notices a change in any field that is written
    // out.
    std::string BooksText() const { return game::ToNode(Books()).ToText(); }
};

TEST_F(BooksTest, HeartsGrowFromTheFirstThatIsMissing)
{
    // Hearts are full for these three days, and that time must not count towards the next one.
    Pass(3 * DAY);
    for (int i = 0; i < 5; ++i)
    {
        EXPECT_EQ(Start()["adventure_user_attr"]["heart"].Int(), 4 - i);
        Pass(MINUTE);
    }
    EXPECT_EQ(ErrorOf(Start()), Refusal::TOO_FEW_HEARTS);
    // Five minutes went by in the loop, so this is just short of 30 minutes after the first heart
    // was spent. The next one is due then, and not 30 minutes after the last.
    Pass(25 * MINUTE - 1);
    // The game claims five hearts, and the server keeps to its own count.
    EXPECT_EQ(phone.Call("userattr/heart/sync", {{"heart_new", "5"}})["adventure_user_attr"]["heart"].Int(),
              0);
    Pass(1);
    EXPECT_EQ(Books().hearts, 1);
    Pass(DAY);
    EXPECT_EQ(Books().hearts, 5);

    Start();
    // Puts the last change nine hours into the future. The call below has to bring it back to now,
    // or the missing heart would take nine and a half hours instead of 30 minutes.
    Change([](Player& player) { player.heartsChanged += 9 * standin::Moment::HOUR; }); // The clock was ahead.
    phone.Call("userattr");
    Pass(30 * MINUTE);
    EXPECT_EQ(Books().hearts, 5);
}

TEST_F(BooksTest, WhoMayHaveReadOldPricesFirstGetsTheNewOnesThoughAnAnswerIsLost)
{
    const int64_t coins = Books().coins;
    // The same player on a device of its own, to which the server hasn't yet sent its prices.
    Caller another(server.Url(), "a phone that was on before the server began anew");
    another.userId = phone.userId;
    const platform::HttpForm purchase{{"package_id", "401"}, {"count", "1"}};
    const std::string form = another.Form(purchase);
    // Posts the very same form twice, as a game does when the first answer was lost. Both times
    // the new tables must come along and nothing be bought.
    for (int answers = 0; answers < 2; ++answers)
    {
        const JsonNode data = another.Post("apayment/package", form);
        EXPECT_EQ(ErrorOf(data), Refusal::OLD_PRICES);
        EXPECT_TRUE(data["statics"].Has("item_package"));
    }
    EXPECT_EQ(Books().coins, coins);
    // A new form, unlike the repeated one, shows that the answer with the tables has arrived. Now
    // the purchase goes through, for 90 coins.
    another.Call("apayment/package", purchase);
    EXPECT_EQ(Books().coins, coins - 90);
}

TEST_F(BooksTest, WhateverCostsCoinsWaitsUntilHeHasReadThePresentPrices)
{
    Change(
        [](Player& player)
        {
            // Stage 31 and 1000 coins are enough for every purchase below, so old prices are the
            // one reason left to refuse them.
            player.SkipTo(31);
            player.coins = 1000;
        });
    phone.Call("royal/chest"); // The first begins to open.
    const Caller::Entry PURCHASES[] = {
        {"royal/boost", {{"boost_id", "1"}, {"by_item", "0"}}},
        {"royal/init/chest", {{"type", "silver"}, {"cost", "1:0:3"}}},
        {"atalent/inc", {{"update_info", R"({"1":"1"})"}}},
        {"familymanagement/family/create",
         {{"name", "Teapots"}, {"desc", "tea"}, {"badge", "3"}, {"type", "1"}, {"req_user_stage", "10"}}},
    };
    for (const auto& [call, parameters] : PURCHASES)
    {
        // Each call gets a device of its own. On a shared one the first refusal would already have
        // delivered the prices for all that follow.
        Caller another(server.Url(), "a phone on which he hasn't tried " + call);
        another.userId = phone.userId;
        const int64_t coins = Books().coins;
        EXPECT_EQ(ErrorOf(another.Call(call, parameters)), Refusal::OLD_PRICES) << call;
        EXPECT_EQ(Books().coins, coins) << call;
        EXPECT_EQ(ErrorOf(another.Call(call, parameters)), 0) << call;
        EXPECT_LT(Books().coins, coins) << call;
    }
}

TEST_F(BooksTest, AClearGivesTheHeartBackAndPaysOnce)
{
    // Only one reward is added, though stage 1 is reported as cleared twice below.
    const int64_t coins =
        Books().coins + game::RewardData(tables.Text("stage_clear_reward_normal")).reward_count;
    // Two starts cost two hearts and the clear gives one back: 5 - 2 + 1 = 4. The heart of the
    // failed stage stays lost.
    Start();
    phone.Call("stage/fail");
    Start();
    EXPECT_EQ(Clear(1, 2)["stage_info"]["current_stage"].Int(), 2);
    // The repeated report is worse, with one star. It must neither replace the two stars nor pay
    // again.
    EXPECT_EQ(Clear(1, 1)["stage_info"]["star2_cnt"].Int(), 1); // The answer to a start may have been lost.
    EXPECT_EQ(Books().hearts, 4);
    EXPECT_EQ(Books().coins, coins);
    EXPECT_EQ(Books().stage, 2);
}

// A development build doesn't tell of a lost stage, nor does one that was killed.
TEST_F(BooksTest, AClearWithoutAHeartGivesBackNoneThatWasLostBefore)
{
    // Below the full five, so that a heart wrongly given back would show.
    constexpr int HEARTS = 3;
    const Caller::Entry WAYS_TO_START_WITHOUT_ONE[] = {
        {"apayment/package", {{"package_id", "502"}, {"count", "1"}}},
        {"coupon/use", {{"coupon_code", "picnic"}}},
        {"ads/watch/reward/ad", {{"ad_id", "4"}}},
    };
    int stage = 1;
    for (const auto& [call, parameters] : WAYS_TO_START_WITHOUT_ONE)
    {
        Change([](Player& player) { player.hearts = HEARTS; });
        // This start never gets a result, as if the game had been killed. Its heart is lost: 3 - 1
        // = 2.
        Start();
        EXPECT_EQ(ErrorOf(phone.Call(call, parameters)), 0) << call;
        // Clears a stage without a start of its own, so there is no heart to return. The stage
        // moves on each round, because the player's current one does.
        Clear(stage++, 3);
        EXPECT_EQ(Books().hearts, HEARTS - 1) << call;
    }
}

TEST_F(BooksTest, WhatIsRefusedChangesNothing)
{
    // One coin short of three tickets at 20 each, which is the second case below.
    Change([](Player& player) { player.coins = 59; });
    const std::string before = BooksText();
    // Some cases could do half their work before they fail: of the two items in one aitem/use he
    // has enough of the first but not of the second, and neither may be taken.
    const std::pair<Caller::Entry, Refusal::Code> CASES[] = {
        {{"apayment/package", {{"package_id", "301"}, {"count", "1"}}}, Refusal::TOO_FEW_COINS},
        {{"apayment/package", {{"package_id", "601"}, {"count", "3"}}}, Refusal::TOO_FEW_COINS},
        {{"apayment/package", {{"package_id", "601"}, {"count", "-1"}}}, Refusal::BAD_REQUEST},
        {{"apayment/package", {{"package_id", "104"}, {"count", "1"}}}, Refusal::BAD_REQUEST},
        {{"apayment/package", {{"package_id", "600"}, {"count", "1"}}}, Refusal::ALREADY_RECEIVED},
        {{"aitem/use", {{"items_count_set", R"({"3001": "1", "3002": "50"})"}}}, Refusal::TOO_FEW_ITEMS},
        {{"aitem/use", {{"items_count_set", R"({"3001": "-1"})"}}}, Refusal::BAD_REQUEST},
        {{"stage/attr/set", {{"stage", "2"}, {"attr_set", R"({"star_cnt": "3"})"}}}, Refusal::BAD_REQUEST},
        {{"stage/attr/set", {{"stage", "1"}, {"attr_set", R"({"star_cnt": "9"})"}}}, Refusal::BAD_REQUEST},
        {{"stage/info/set", {{"stage", "2"}, {"force", "True"}}}, Refusal::BAD_REQUEST},
        {{"starbox/reward"}, Refusal::ALREADY_RECEIVED},
        {{"friend/invite/campaign", {{"invite_reward_id", "1"}}}, Refusal::BAD_REQUEST},
        {{"familymanagement/attend"}, Refusal::NOT_HIS_RIGHT},
    };
    for (const auto& [entry, code] : CASES)
    {
        // The heart is spent by a call that would succeed alone. The refusal after it has to undo
        // that too, as a batch is kept whole or not at all.
        const JsonNode data = phone.Batch({{"userattr/heart/decr", {{"count", "1"}}}, entry});
        EXPECT_EQ(ErrorOf(data), code) << entry.call;
        EXPECT_EQ(data["error"]["api"].Text(), entry.call);
        EXPECT_EQ(BooksText(), before) << entry.call;
    }
}

TEST_F(BooksTest, TheLeagueCountsOnlyWhatAPlaceBrings)
{
    const JsonNode& rules = tables.All()["royal_score_rule"]["data"];
    const std::string best = rules[0]["score"].Text();
    // The last rule takes points away, and from 0 the score must not go below 0.
    EXPECT_EQ(Score(rules[rules.Size() - 1]["score"].Text())["royal_ranking_info"]["score"].Text(), "0");
    EXPECT_EQ(Score(best)["royal_ranking_info"]["score"].Text(), best);
    // No place brings this many points, so the report is refused and the score stays.
    EXPECT_EQ(ErrorOf(Score("100000")), Refusal::BAD_REQUEST);
    EXPECT_EQ(phone.Call("royalranking")["royal_ranking_info"]["score"].Text(), best);
}

// Else everybody rises until he always loses.
TEST_F(BooksTest, TheLeagueDoesntLiftWhoIsAsGoodAsTheOthers)
{
    constexpr int PLAYERS = 20;
    int sum = 0;
    for (int place = 1; place <= PLAYERS; ++place)
    {
        // Turns a place into a percentage: first of 20 is 5, tenth is 50, last is 100. The sum
        // over all places is what 20 equal players win together, so above 0 they would all climb
        // in the long run.
        const int ratio = place * 100 / PLAYERS;
        for (const auto& rule : tables.Rows<game::ServerStatics::RoyalScoreRule>("royal_score_rule"))
            if (rule.percent_min <= ratio && ratio <= rule.percent_max)
                sum += rule.score;
    }
    EXPECT_LE(sum, 0);
}

TEST_F(BooksTest, AGradeIsLostOnlyWellBelowItsEdge)
{
    const JsonNode& rules = tables.All()["royal_score_rule"]["data"];
    const std::string best = rules[0]["score"].Text();
    const std::string worst = rules[rules.Size() - 1]["score"].Text();
    // One point is missing, so the best result lifts him into the grade.
    Change([](Player& player) { player.leagueScore = 539; }); // Grade 7 begins at 540.
    const auto gradeAfter = [this](const std::string& points)
    { return Score(points)["royal_ranking_info"]["grade"].Int(); };
    EXPECT_EQ(gradeAfter(best), 7);
    // Only the points change here; the grade of 7 that he has reached stays in the books. One bad
    // result from 465 keeps it, a second one loses it.
    Change([](Player& player) { player.leagueScore = 465; });
    EXPECT_EQ(gradeAfter(worst), 7);
    EXPECT_EQ(gradeAfter(worst), 6);
    // A good result brings him back above the point where the grade was lost, but not to 540.
    EXPECT_EQ(gradeAfter(best), 6) << "it is reached at its edge alone";
}

TEST_F(BooksTest, TheLeagueRanksAllWhoHavePoints)
{
    const auto ranked = [this] { return phone.Call("royalranking/rank")["royal_ranking_info_set"]; };
    const std::string me = std::to_string(Books().id);
    EXPECT_GT(ranked().Size(), 3);
    // Without points he isn't listed at all.
    EXPECT_FALSE(ranked().Has(me));
    Change([](Player& player) { player.leagueScore = 110; });
    EXPECT_EQ(ranked()[me]["score"].Int(), 110);
    EXPECT_EQ(ranked()[me]["grade"].Int(), 3);
    // His own line comes from there, also when he hasn't been in the arena.
    EXPECT_EQ(phone.Call("royalranking/rank")["royal_ranking_info"]["score"].Int(), 110);
}

TEST_F(BooksTest, WhatIsFreeIsGivenOnce)
{
    // A new player is refused the star box, as WhatIsRefusedChangesNothing shows, so he is moved
    // on first.
    Change([](Player& player) { player.SkipTo(7); });
    // The same friend is invited twice and counts once. The campaign's reward further down needs
    // this one invitation.
    phone.Call("friend/invite", {{"friend_platform_id", "somebody"}});
    EXPECT_EQ(
        phone.Call("friend/invite", {{"friend_platform_id", "somebody"}})["user_data"]["invite_count"].Int(),
        1);
    const Caller::Entry CLAIMS[] = {
        {"starbox/reward"},
        {"apayment/daily/reward"},
        {"message/accept", {{"msg_id", "1"}}},
        {"coupon/use", {{"coupon_code", "welcome"}}},
        {"friend/invite/campaign", {{"invite_reward_id", "1"}}},
    };
    for (const auto& [call, parameters] : CLAIMS)
    {
        const int64_t before = Books().coins;
        const JsonNode first = phone.Call(call, parameters);
        // The expected coins are read from the reward that the answer announces, so the promise
        // and the books have to agree.
        const auto rewards = game::RewardData::ParseItemIDs(first["reward_list"][0]["item_ids"].Text(), true);
        const int64_t after = before + rewards.at(0).reward_count;
        EXPECT_GT(after, before) << call;
        EXPECT_EQ(first["adventure_user_attr"]["cash"].Long(), after) << call;

        const JsonNode second = phone.Call(call, parameters);
        // A used coupon is not an error of the call; it is told by the result 502 within a normal
        // answer.
        EXPECT_TRUE(ErrorOf(second) == Refusal::ALREADY_RECEIVED ||
                    second["coupon_result"]["result"].Int() == 502);
        EXPECT_EQ(Books().coins, after) << call;
    }
}

TEST_F(BooksTest, ATutorialPaysOnceHoweverOftenTheGameAsks)
{
    const int64_t before = Books().items["4002"].count;
    // A repeated tutorial is answered as a success and not refused, but the three items come just
    // once.
    for (const char* id : {"3", "10", "10"}) // The first has no reward.
        EXPECT_EQ(ErrorOf(phone.Call("reward/tutorial", {{"tutorial_id", id}})), 0);
    EXPECT_EQ(Books().items["4002"].count, before + 3);
}

TEST_F(BooksTest, DailyThingsComeBackAtLocalMidnight)
{
    const platform::HttpForm ad{{"ad_id", "4"}};
    phone.Call("apayment/daily/reward"); // It is 21 o'clock.
    EXPECT_EQ(phone.Call("ads/watch/reward/ad", ad)["user_ad_info_set"]["4"]["views"].Int(), 1);
    // From 21:00 this leads to 23:59. One more minute starts the new day, though only three hours
    // have passed since the first reward.
    Pass(179 * MINUTE);
    EXPECT_EQ(ErrorOf(phone.Call("apayment/daily/reward")), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(ErrorOf(phone.Call("ads/watch/reward/ad", ad)), Refusal::ALREADY_RECEIVED);
    Pass(MINUTE);
    EXPECT_EQ(phone.Call("apayment/daily/reward")["user_flag_list"][0]["value"].Text(), "20260102");
    EXPECT_EQ(phone.Call("ads/get/ad/info")["user_ad_info_set"]["4"]["views"].Text(), "0");
}

TEST_F(BooksTest, EndlessHeartsAddUpAndTwentyFailuresEarnOneContinue)
{
    // Exactly two purchases at 90. The last one below, package 600, then has to be free.
    Change([](Player& player) { player.coins = 180; });
    const int64_t ends = Buy(502)["adventure_item_set"]["8001"]["expire_at"].Long();
    Pass(MINUTE);
    // The second two hours are added to the end of the first. Counted from the moment of purchase,
    // the end would move by only one minute.
    EXPECT_EQ(Buy(502)["adventure_item_set"]["8001"]["expire_at"].Long() - ends, 120 * 60'000);
    EXPECT_EQ(Books().coins, 0);

    for (int failures = 1; failures <= 21; ++failures)
        EXPECT_EQ(phone.Call("failmanagement/inc")["user_fail_status"]["free_chance"].Text() == "true",
                  failures >= 20);
    // Using the free continue sets the count of failures back to 0.
    EXPECT_EQ(Buy(600)["user_fail_status"]["fail"].Text(), "0");
}

TEST_F(BooksTest, AnEndlessItemThatHeCantUseYetBeginsWithItsStage)
{
    constexpr int64_t HOUR = 3'600'000;
    const auto ends = [this](const char* item)
    { return phone.Call("aitem")["adventure_item_set"][item]["expire_at"].Long(); };
    // Gives several endless items at once. The hearts, 8001, run from now, while 8002 has no end
    // yet because its stage isn't reached.
    phone.Call("payment/cash/item", {{"cash_item_id", "3"}, {"count", "1"}});
    EXPECT_EQ(ends("8001"), Books().created + 3 * HOUR);
    EXPECT_EQ(ends("8002"), 0);

    Pass(2 * DAY);
    Change([](Player& player) { player.SkipTo(6); });
    // Two days are 48 hours, and the item's one hour begins only now: 48 + 1 = 49.
    EXPECT_EQ(ends("8002"), Books().created + 49 * HOUR);
    EXPECT_EQ(ends("8003"), 0);
    Pass(MINUTE);
    // Asking again a minute later must not start the hour anew.
    EXPECT_EQ(ends("8002"), Books().created + 49 * HOUR);
}

TEST_F(BooksTest, AllGoodsOfTheTablesCanBeGrantedAndNamed)
{
    // Books of their own, in another folder, so the trial grants don't touch the fixture's player.
    const standin::Books books(home + "/other");
    const JsonNode texts = game::PackagedStatics::Texts(game::ELocaleCode::en);
    Player player;
    for (const char* table : {"item_package", "payment", "event_reward", "message", "advertisement"})
        for (const JsonNode& row : tables.All()[table]["data"].Items())
            for (const auto& [column, cell] : row.Members())
            {
                // Cells are picked by the name of their column, so new rows are covered without a
                // change here. Names and messages must have an English text, and rewards must be
                // grantable.
                if (column == "name" || column.ends_with("msg"))
                    EXPECT_TRUE(texts.Has(cell.Text())) << cell.Text();
                else if (column == "item_ids" || column == "reward_items1")
                    EXPECT_NO_THROW(books.Grant(player, cell.Text())) << cell.Text();
            }
}

TEST_F(BooksTest, ANewPlayerMeetsEveryItemAndTheChest)
{
    const int stages = static_cast<int>(tables.All()["stage"]["data"].Size());
    for (const auto& item : tables.Rows<game::ServerStatics::Item>("item"))
    {
        if (item.category == 0)
            continue;
        // An item that unlocked after the last stage could never be used.
        EXPECT_LE(item.unlock_stage, stages);
        EXPECT_GT(Books().items[std::to_string(item.id)].count, 0) << item.id;
        // The package with the item's own name has to hold exactly three of it.
        EXPECT_EQ(game::RewardData(tables.Find("item_package", "name", item.name)["item_ids"].Text()),
                  game::RewardData(game::ERewardType::ITEM, 3, item.id));
    }
    // Clearing the last stage also reports the one after it, which isn't in the table, and that
    // has to be accepted.
    for (int stage = 1; stage <= stages; ++stage)
        EXPECT_EQ(ErrorOf(Clear(stage, 1)), 0) << stage;
    // One star from each stage has to be enough to fill the box.
    EXPECT_EQ(ErrorOf(phone.Call("starbox/reward")), 0);
}
}
