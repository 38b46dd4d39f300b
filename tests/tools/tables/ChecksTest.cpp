/*
 * Runs the table checks on small edits and compares the start of the message with what the person
 * who made the edit should read. ExpectMessages does this for most tests: it builds a book from
 * fixed sheets and the edit, runs the given check and catches its SheetError. Line numbers in the
 * messages count within the edit, so the headers put before a row decide them. Other tests hold
 * the rules against the schema, build a book from the needed keys, and check how stage files are
 * numbered.
 */
#include "platform/data/Format.h"
#include "tools/stages/StageFiles.h"
#include "tools/tables/Cells.h"
#include "tools/tables/Episodes.h"
#include "tools/tables/Events.h"
#include "tools/tables/Rules.h"
#include "tools/tables/Shop.h"

#include <gmock/gmock.h>

namespace tables
{
namespace
{
// What somebody writes into a table, and how the message about it begins; empty where all is well.
struct Edit
{
    std::string rows;
    std::string message;
};

// Runs the check on a new book for each edit, so that edits can't affect one another. An exception
// other than a SheetError isn't caught here and fails the test.
void ExpectMessages(std::initializer_list<Edit> edits, const std::function<void(const TableBook&)>& check)
{
    for (const auto& [rows, message] : edits)
    {
        TableBook book;
        // These rows are what the edits may refer to: item 3001 and package 101 exist, and the
        // package has no content. An edit that names item 3010 or package 110 points to nothing.
        book.Add(ReadSheet("items", "[item]\nid\n3001\n[item_package]\nid\n101"));
        book.Add(ReadSheet("gifts", "[event_reward]\nid | event_id\n1 | 9001\n2 | 9002\n3 | 9003"));
        book.Add(ReadSheet("edited", rows));
        // Stays empty if the check has nothing to say.
        std::string told;
        try
        {
            check(book);
        }
        catch (const SheetError& error)
        {
            told = error.what();
        }
        EXPECT_THAT(told, testing::StartsWith(message)) << rows;
        // Every text starts with the empty one, so the line above would accept any message where
        // none is expected. This one makes sure that there is a message exactly when the edit
        // calls for it.
        EXPECT_EQ(told.empty(), message.empty()) << told;
    }
}

TEST(TableChecks, ACellHoldsWhatItsColumnSays)
{
    // TEA is the one key that the texts know, so TEE is refused as a misspelling.
    TextBook texts;
    texts.Add(ReadSheet("texts", "TEA | 차 | Tea"));
    const std::string EVENT = "[events]\nid | min_ver | max_ver | market | start | end | ui_out | "
                              "event_time\n1 | 1.0.0 | 9.9.9 | all | ";
    // An edit adds the gifts, each a kind, an id and a count with colons between and commas
    // between gifts. In 3:3001:2 the id has to be a row of item; 1:0:100 passes with the id 0.
    const std::string GOODS = "[message]\nid | btn | item_ids\n1 | BTN_ACCEPT | ";
    const std::string SYSTEMS = "[systems]\nkey | value\n";
    // A date may have a month or day of one digit and may go without a time, but it has to exist:
    // February 30 and 24:00:00 are refused, and so is a letter O in place of a zero. Numbers take
    // no comma and no unit, so 1,800 and 30m fail. An empty item_package_id is allowed, while an
    // empty btn or ui_out isn't. The ids of ai_profile follow one another without a gap. A setting
    // that the game doesn't read is refused too, because it would have no effect.
    ExpectMessages(
        {
            {EVENT + "2026-03-02 10:00:00 | 2026-3-5 | 2026-03-05 | 7", ""},
            {EVENT + "2026-02-30 | 2026-03-05 | 2026-03-05 | 7", "edited:3: start \"2026-02-30\" is no date"},
            {EVENT + "2026-03-02 | 2026-O3-05 | 2026-03-05 | 7", "edited:3: end \"2026-O3-05\" is no date"},
            {EVENT + "2026-03-02 | 2026-03-05 24:00:00 | 2026-03-06 | 7",
             "edited:3: end \"2026-03-05 24:00:00\" is no date"},
            {EVENT + "02.03.2026 | 2026-03-05 | 2026-03-06 | 7", "edited:3: start \"02.03.2026\" is no date"},
            {EVENT + "2026-03-02 | 2026-03-05 | | 7", "edited:3: ui_out \"\" is no date"},
            {EVENT + "2026-03-02 | 2026-03-05 | 2026-03-05 | 7d",
             "edited:3: event_time \"7d\" is no whole number"},

            {GOODS + "1:0:100, 3:3001:2", ""},
            {GOODS + "1:0:100,3:3010:2", "edited:3: item_ids \"1:0:100,3:3010:2\" names item 3010"},
            {GOODS + "1:0:100;3:3001:2", "edited:3: item_ids \"1:0:100;3:3001:2\" isn't written"},
            {GOODS + "3001:2", "edited:3: item_ids \"3001:2\" isn't written"},
            {GOODS + "4:0:2", "edited:3: item_ids \"4:0:2\" isn't written"},
            {GOODS + "1:0:-5", "edited:3: item_ids \"1:0:-5\" has a count"},

            {"[message]\nid | btn | msg\n1 | BTN_ACCEPT | TEE",
             "edited:3: msg \"TEE\" is the key of no text"},
            {"[message]\nid | btn | msg\n1 | BTN_ACCEPT | TEA", ""},
            {"[message]\nid | btn | msg\n1 | | TEA", "edited:3: btn \"\" means nothing to the game"},
            {"[payment]\nid | market | price | won | item_package_id\n1 | google | 5 | 5 | 101\n2 | google | "
             "5 | 5 |",
             ""},
            {"[payment]\nid | market | price | won | item_package_id\n1 | google | 5 | 5 | 110",
             "edited:3: item_package_id \"110\" names row 110 of item_package"},
            {"[payment]\nid | market | price | won\n1 | none | 5 | 5", ""},
            {"[payment]\nid | market | price | won\n1 | nowhere | 5 | 5",
             "edited:3: market \"nowhere\" means nothing"},
            {"[ai_profile]\nid | name\n1 | Maple\n3 | Clover", "edited:4: id \"3\" follows no 2"},
            {"[family_shop_slot_data]\nid | cost_type_rate\n1 | 7:3\n2 |",
             "edited:4: cost_type_rate \"\" isn't 2 numbers"},
            {"[family_shop_slot_data]\nid | cost_type_rate\n1 | 0:0",
             "edited:3: cost_type_rate \"0:0\" isn't 2 numbers with colons between, one of them above 0"},
            {"[age_gate]\nkey | value\nINPUT_STYLE | 1\nMAX_AGE | 12",
             "edited:4: MAX_AGE \"12\" is no whole number from 99"},
            {"[age_gate]\nkey | value\nINPUT_STYLE | 1\nMAX_AGE | 120", ""},
            {"[settings_info]\nid | terms_of_service\n1 | content.example.com/terms",
             "edited:3: terms_of_service \"content.example.com/terms\" is no address"},

            {SYSTEMS + "heart_charge_timer | 1,800",
             "edited:3: heart_charge_timer \"1,800\" is no whole number"},
            {SYSTEMS + "heart_charge_timer | 30m", "edited:3: heart_charge_timer \"30m\" is no"},
            {SYSTEMS + "star_chest_num | l5", "edited:3: star_chest_num \"l5\" is no"},
            {SYSTEMS + "star_chest_num | 0", "edited:3: star_chest_num \"0\" is no whole number from 1"},
            {SYSTEMS + "star_chest_num |", "edited:3: star_chest_num \"\" is no"},
            {SYSTEMS + "talent_max_level | 12",
             "edited:3: talent_max_level \"12\" is no whole number from 1 to 10"},
            {SYSTEMS + "royal_chest_count | 3:3", "edited:3: royal_chest_count \"3:3\" isn't 3 numbers"},
            {SYSTEMS + "coupon:Tea-Time | 3:9:1", "edited:3: coupon:Tea-Time \"3:9:1\" names item 9"},
            {SYSTEMS + "notice_meta_check_interval | 0.5", ""},
            {SYSTEMS + "notice_meta_check_interval | -0.5",
             "edited:3: notice_meta_check_interval \"-0.5\" is no number from 0"},
            {SYSTEMS + "notice_meta_check_interval | 6h",
             "edited:3: notice_meta_check_interval \"6h\" is no"},
            {SYSTEMS + "cdn_service_url | content.example.com",
             "edited:3: cdn_service_url \"content.example.com\" is no address that begins with https://"},
            {SYSTEMS + "server_model_cache_update_interval_mins | 10\nremote_report_client_version | 1.0.0",
             ""},
            {SYSTEMS + "new_user_free_items | 3:3001:1",
             "edited:3: the game reads no \"new_user_free_items\""},
        },
        [&](const TableBook& book) { CheckCells(book, texts); });
}

// Else a misspelled rule would hold for nothing.
TEST(TableChecks, EveryRuleNamesAColumn)
{
    // A table that isn't found ends this lambda before its columns are asked for, and the loops
    // below go on to the next rule. The count has to be exactly 1, so a column that the schema
    // lists twice fails as well.
    const auto expectColumn = [](std::string_view table, std::string_view column)
    {
        const auto schema = std::ranges::find(Schema::All(), table, &Schema::name);
        ASSERT_NE(schema, Schema::All().end()) << table;
        EXPECT_EQ(std::ranges::count(schema->columns, column, &Schema::Column::name), 1)
            << table << " " << column;
    };
    for (const ColumnRule& rule : RulesOfColumns())
        expectColumn(rule.table, rule.column);
    // A pair names two columns of one table, so both are looked up there.
    for (const UniqueCells& cells : CellsOfOneRow())
    {
        expectColumn(cells.table, cells.first);
        expectColumn(cells.table, cells.second);
    }
}

TEST(TableChecks, WhatIsSoldHasAPriceAndGivesSomething)
{
    // A package of category 3 needs a price in cash and something in item_ids. The rows of
    // categories 6 and 1 pass with both cells empty.
    const std::string PACKAGES = "[item_package]\nid | category | cash | item_ids\n";
    const std::string PRODUCTS = PACKAGES + "102 | 1 | | 3:3001:1\n[payment]\nid | count | item_package_id\n";
    // The text in etc is JSON, and its pocket_id has to be a row of pocket. Pocket 1 exists and 7
    // doesn't; JSON without its closing brace is refused at the same line.
    const std::string POCKETS = "[pocket]\nid\n1\n[payment]\nid | count | etc\n";
    ExpectMessages(
        {
            {PACKAGES + "301 | 3 | 60 | 3:3001:3\n600 | 6 | |\n102 | 1 | |", ""},
            {PACKAGES + "301 | 3 | | 3:3001:3", "edited:3: cash \"\" is no price"},
            {PACKAGES + "301 | 3 | 60 |", "edited:3: who pays for this gets nothing"},
            {PRODUCTS + "1 | 100 |\n2 | | 102\n3 | 100 | 101", ""},
            {PRODUCTS + "1 | | 102\n2 | |", "edited:7: who pays for this gets nothing"},
            {PRODUCTS + "1 | | 101", "edited:6: who pays for this gets nothing"},
            {"[family_shop]\nid | cost | item_ids\n1 | 2:0:20 |", "edited:3: who pays for this gets nothing"},
            {POCKETS + "41 | 1 | {\"pocket_id\":1}", ""},
            {POCKETS + "41 | 1 | {\"pocket_id\":7}", "edited:6: etc {\"pocket_id\":7} names no pocket"},
            {POCKETS + "41 | 1 | {\"pocket_id\":1", "edited:6: etc"},
        },
        CheckShop);
}

TEST(TableChecks, ACopiedRowGetsValuesOfItsOwn)
{
    const std::string PRODUCTS = "[payment]\nid | market | market_item_id\n1 | google | coins_100\n";
    ExpectMessages(
        {
            {PRODUCTS + "2 | onestore | coins_100\n3 | google | coins_300", ""},
            {PRODUCTS + "2 | google | coins_100",
             "edited:4: market_item_id \"coins_100\" is already at edited:3"},
            {PRODUCTS + "2 | none | coins_300\n3 | none | coins_300", ""},
        },
        CheckCopies);
}

TEST(TableChecks, TheGameFindsTheRowsThatItNeeds)
{
    TableBook book;
    // Finds the name of the column that holds a table's key, since it differs between tables:
    // systems, for example, has key where others have id.
    const auto keyOf = [](std::string_view table)
    { return std::ranges::find(Schema::All(), table, &Schema::name)->key; };
    // The sheets hold the key and no other cell, so the check passes on the presence of the rows
    // alone. A row added to NeededRows is covered here without a change to this test.
    for (const auto& [table, key] : NeededRows())
        book.Add(ReadSheet("rows", platform::Format("[{0}]\n{1}\n{2}", table, keyOf(table), key)));
    // Needed settings are listed apart from the other rows, and all of them are keys of systems.
    for (const SettingRule& setting : RulesOfNeededSettings())
        book.Add(ReadSheet("settings", platform::Format("[systems]\nkey\n{0}", setting.key)));
    EXPECT_NO_THROW(CheckNeeded(book));
    // A book without sheets lacks all of it, which shows that the check above doesn't pass for
    // want of looking.
    EXPECT_THAT([] { CheckNeeded(TableBook()); },
                testing::ThrowsMessage<SheetError>(testing::HasSubstr("has lost its row")));
}

TEST(TableChecks, AnEventHasAnEndAndItsGifts)
{
    const std::string event = "[events]\nid | event_id | enabled | start | end | ui_out\n1 | ";
    const std::string running = event + "10002 | 1 | 2026-03-02 | 2026-03-14 | 2026-03-15\n";
    // Writes one gift for each given day, with the day as its attend_group. Leaving a day out
    // makes the gap that the check has to find: without 4, days 5 to 7 don't make up for it.
    const auto giftsFor = [](std::initializer_list<int> days)
    {
        std::string rows = "[attend_reward_s2]\nid | attend_type | attend_group | card_item_ids\n";
        for (const int day : days)
            rows += platform::Format("{0} | 10002 | {0} | 1:0:5\n", day);
        return rows;
    };
    // Writes count prizes with ids that run on from first, so a test can come out one above or one
    // below what an event shows.
    const auto prizesFor = [](const std::string& eventId, int first, int count)
    {
        std::string rows = "[event_reward]\nid | event_id\n";
        for (int id = first; id < first + count; ++id)
            rows += platform::Format("{0} | {1}\n", id, eventId);
        return rows;
    };
    const std::string DATES = " | 1 | 2026-03-02 | 2026-03-04 | 2026-03-05\n";
    // An event has to end after its start, and ui_out may not lie before the end. An event that
    // repeats after 3 days from March 2 starts again on March 5, which is too early if it is shown
    // until March 6. Of event 10001, nine rows pass, but ten count as eight prizes, one more than
    // it shows. An event that isn't enabled needs no gifts: the last edit has none and passes.
    ExpectMessages(
        {
            {event + "101 | 1 | 2026-03-02 | 2026-02-04 | 2026-03-05", "edited:3: an event ends after"},
            {event + "101 | 1 | 2026-03-02 | 2026-03-04 | 2026-03-03", "edited:3: an event ends after"},
            {"[events]\nid | start | end | ui_out | event_time\n1 | 2026-03-02 | 2026-03-05 | 2026-03-06 | 3",
             "edited:3: this event comes again after 3 days"},
            {event + "110 | 1 | 2026-03-02 | 2026-03-04 | 2026-03-05", "edited:3: the game has no event 110"},
            {event + "1 | 1 | 2026-03-02 | 2026-03-04 | 2026-03-05",
             "edited:3: event_val1 is the first season"},
            {"[events]\nid | event_id | enabled | event_val1 | start | end | ui_out\n"
             "7 | 1 | 1 | 1 | 2026-03-02 | 2026-03-04 | 2026-03-05",
             "edited:3: the game looks for the league under the id 1"},
            {running + giftsFor({1, 2, 3, 4, 5, 6, 7}), ""},
            {running + giftsFor({1, 2, 3, 5, 6, 7}),
             "edited:3: this event runs, but attend_reward_s2 has no gift for its day 4"},
            {event + "101" + DATES, "edited:3: event_reward has 0 prizes for this event, which needs 1"},
            {event + "101" + DATES + prizesFor("101", 1101, 1), ""},
            {event + "10001" + DATES + prizesFor("10001", 10001, 9), ""},
            {event + "10001" + DATES + prizesFor("10001", 10001, 10),
             "edited:3: event_reward has 8 prizes for this event, which shows only 7"},
            {event + "10003" + DATES + prizesFor("10003", 10101, 3),
             "edited:3: event_reward has 3 prizes for this event, which needs 4"},
            {"[systems]\nkey | value\nattend_reward_max | 4", "edited:3: the day's popup has three"},
            {event + "10002 | 0 | 2026-03-02 | 2026-03-14 | 2026-03-15", ""},
        },
        [](const TableBook& book) { CheckEvents(book); });
}

TEST(TableChecks, TheLeagueBeginsBehindTheStagesAndItsRewardBehindTheLeague)
{
    const auto episodes = [](const char* isLastOpen)
    {
        return std::string("[event_reward]\nid | event_id\n1001 | 1\n"
                           "[episode]\nid | end_stage | enable\n41 | 60 | 1\n51 | 72 | ") +
               isLastOpen +
               "\n[events]\nid | event_id | enabled | event_val1 | min_stage | event_time | start | end | "
               "ui_out\n";
    };
    // The league begins at stage 61, right after stage 60, and fits as long as episode 51 is
    // closed; once that opens, 73 is needed. The season starts on February 26 and comes again
    // after 7 days, on March 5 at midnight.
    const std::string SEASON =
        "1 | 1 | 1 | 1 | 61 | 7 | 2026-02-26 | 2026-03-04 12:00:00 | 2026-03-04 14:00:00\n";
    // The reward starts at 14:00 on March 4, the moment of the season's ui_out. An edit adds its
    // end and ui_out.
    const std::string REWARD = "4 | 4 | 1 | 1 | 61 | 7 | 2026-03-04 14:00:00 | ";
    const std::string LEAGUE = episodes("0") + SEASON;
    const std::string IN_TIME = REWARD + "2026-03-05 | 2026-03-05";
    // The reward has to fit between two seasons. If the league is shown until 22:00, a start at
    // 14:00 is too early, and if it was gone on March 3, the start is too late. Shown until March
    // 6, the reward would run into the season of March 5. Its event_val1 and event_time have to be
    // the league's 1 and 7, so a reward with season 2 is refused.
    ExpectMessages(
        {
            {LEAGUE + IN_TIME, ""},
            {episodes("1") + SEASON, "edited:10: the last stage of an open episode is 72, so the league's "
                                     "min_stage has to be 73"},
            {episodes("0") +
                 "1 | 1 | 1 | 1 | 61 | 7 | 2026-02-26 | 2026-03-04 20:00:00 | 2026-03-04 "
                 "22:00:00\n" +
                 IN_TIME,
             "edited:11: the league's reward has to start from the league's end"},
            {episodes("0") + "1 | 1 | 1 | 1 | 61 | 7 | 2026-02-25 | 2026-03-03 | 2026-03-03\n" + IN_TIME,
             "edited:11: the league's reward has to start from the league's end"},
            {LEAGUE + REWARD + "2026-03-05 | 2026-03-06",
             "edited:11: the league's reward has to go before the next season starts, 2026-03-05 00:00:00"},
            {LEAGUE + "4 | 4 | 1 | 2 | 61 | 7 | 2026-03-04 14:00:00 | 2026-03-05 | 2026-03-05",
             "edited:11: event_val1 and event_time have to be those of the league: 1 and 7"},
        },
        CheckEvents);
}

TEST(TableChecks, NobodyIsStoppedBetweenTwoEpisodes)
{
    // After an episode that ends with stage 12 the next has to start with 13: 14 would leave a
    // gap, and 1 would repeat stages. Episodes also open in order, so an open one can't follow a
    // closed one. In the last edit the stage table ends at 11, and an open episode up to 12 would
    // lead to a stage that isn't there.
    ExpectMessages(
        {
            {"[episode]\nid | start_stage | end_stage\n1 | 1 | 12\n11 | 13 | 24", ""},
            {"[episode]\nid | start_stage | end_stage\n1 | 1 | 12\n11 | 14 | 24",
             "edited:4: an episode begins with the stage after the one before, here 13"},
            {"[episode]\nid | start_stage | end_stage\n1 | 1 | 12\n11 | 1 | 12",
             "edited:4: an episode begins"},
            {"[episode]\nid | start_stage | end_stage | enable\n1 | 1 | 12 | 0\n11 | 13 | 24 | 1",
             "edited:4: this episode is open, but the one before isn't"},
            {"[stage]\nid\n11\n[episode]\nid | start_stage | end_stage | enable\n1 | 1 | 12 | 1",
             "edited:6: this episode is open, but its last stage"},
        },
        [](const TableBook& book) { CheckEpisodes(book, ""); });
}

TEST(StageFiles, HaveNumbersWithoutGaps)
{
    // Returns the call instead of making it, because ThrowsMessage has to run it itself. The paths
    // are copied into it, since the list passed in is gone by then.
    const auto read = [](const std::vector<std::string>& paths)
    { return [paths] { StagesByNumber(paths); }; };
    const auto says = [](const char* message)
    { return testing::ThrowsMessage<std::runtime_error>(testing::StartsWith(message)); };
    // The order of the paths doesn't matter, and neither does the high number in the versus
    // folder, which isn't taken for a gap. The call is made here by the brackets at the end.
    EXPECT_NO_THROW(read({"a/02-kite.stage", "a/01-shelf.stage", "versus/65534-practice.stage"})());
    EXPECT_THAT(read({"a/01-shelf.stage", "a/03-parcel.stage"}),
                says("a/03-parcel.stage: there is no stage 2"));
    EXPECT_THAT(read({"a/01-shelf.stage", "a/pond.stage"}), says("a/pond.stage: the name has to start with"));
    // 01 and 1 are the same number, so the second file is refused as a copy.
    EXPECT_THAT(read({"a/01-shelf.stage", "a/1-copy.stage"}),
                says("a/1-copy.stage: this stage is already in"));
}
}
}
