/*
 * Checks how an answer becomes rows and how the simplest questions are put to them. FillTable()
 * and Parse() feed relaxed JSON through key handling, column conversion and the filters for
 * country, version and market; the tests then read the tables back through statics() or the static
 * functions of the row classes. Filtering happens while the rows are taken in, so the market has
 * to be set before the table is filled, whereas the deploy is looked at when the question is
 * asked.
 */
#include "server/statics/ForEachTable.h"
#include "server/statics/table/SDictionary.h"
#include "tests/server/statics/StaticsFixture.h"

namespace game::ServerStatics
{
namespace
{
using testing::ElementsAre;
using testing::Pair;
using ContainerTest = StaticsFixture;

TEST_F(ContainerTest, ALaterRowTakesThePlaceOfOneWithItsKey)
{
    // The 7 is no row and is skipped. The second row with id 3 takes over the position of the
    // first, hence 3, 1 and not 1, 3.
    FillTable("stage", "{id: 3, moves: 1}, {id: 1}, 7, {id: 3, moves: 2}");
    EXPECT_THAT(Ids(statics().stage), ElementsAre(3, 1));
    EXPECT_EQ(statics().GetStage(3)->moves, 2);
    EXPECT_FALSE(statics().GetStage(2));
}

TEST_F(ContainerTest, FieldsAreReadFromTheTextOfWhateverCame)
{
    // The quoted "7" becomes the key 7 and the bare 12 becomes text. For whole numbers, text that
    // doesn't fit gives 0: "many" does, and so does 1.5, which is not cut down to 1.
    FillTable("payment", R"({id: "7", market: all, name: 12, price: many, won: 1.5, price_US: "0.99"})");
    const auto row = statics().payment.Find(7);
    ASSERT_TRUE(row);
    EXPECT_EQ(row->name, "12");
    EXPECT_EQ(row->price, 0);
    EXPECT_EQ(row->won, 0);
    EXPECT_FLOAT_EQ(row->price_US, 0.99f);
}

TEST_F(ContainerTest, RowsStayUnlessNewOnesComeAndVersionsAreThoseOfTheLastAnswer)
{
    statics().Parse(
        Json("{stage: {version: 7, data: [{id: 3, moves: 9}]}, item: {version: 1, data: [{id: 1}]}}"));
    const auto held = statics().GetStage(3);

    // An empty list changes the version of stage to 8 but leaves its row. The 5 is no table, so
    // item keeps its row and loses its version, and the version x is read as 0.
    statics().Parse(Json(
        "{stage: {version: 8, data: []}, novel: {version: 2, data: [{}]}, item: 5, sound: {version: x}}"));
    statics().Parse(Json("{}"));
    EXPECT_THAT(Versions(), ElementsAre(Pair("novel", 2), Pair("sound", 0), Pair("stage", 8)));
    EXPECT_EQ(statics().GetStage(3), held);
    EXPECT_EQ(statics().item.Count(), 1);

    // A list with rows replaces the whole table, so 3 disappears. The pointer held from before
    // still owns the old row.
    FillTable("stage", "{id: 4}");
    EXPECT_THAT(Ids(statics().stage), ElementsAre(4));
    EXPECT_EQ(held->moves, 9);
}

TEST_F(ContainerTest, EachTableIsFilledUnderTheNameOfItsRow)
{
    int count = 0;
    ForEachTable(statics(),
                 [&]<class Table>(std::string_view name, Table& table)
                 {
                     using Row = Table::RowType;
                     // One text serves all the tables: KEY_NAME gives each its own key column, and
                     // the other columns carry the row through whichever filters the table has.
                     FillTable(std::string(name),
                               "{" + std::string(Row::KEY_NAME) +
                                   ": 5, market: all, include_country: all, min_ver: 1.0.0, max_ver: 2.0.0}");
                     EXPECT_EQ(table.Count(), 1) << name;
                     // Relies on the Itanium name mangling of GCC and Clang, where the name of a
                     // nested class ends in the class name followed by E.
                     EXPECT_THAT(typeid(Row).name(),
                                 testing::EndsWith(Statics::ConvertClassString(name) + "E"));
                     ++count;
                 });
    // The table objects are equal in size, so a table that is a member of StaticTables but is not
    // visited by ForEachTable makes the product too small.
    EXPECT_EQ(count * sizeof statics().item, sizeof(StaticTables)) << "a table is never filled";
}

TEST_F(ContainerTest, RowsForOtherClientsAreDropped)
{
    const struct
    {
        std::string change;
        bool byCountry, byVersion, byMarket;
    } cases[] = {
        {"", true, true, true},
        {R"(include_country: "jp, kr", market: "onestore, Google")", true, true, true},
        {"min_ver: 1.9.5, max_ver: 1.9.5", true, true, true},
        {"include_country: JP", false, true, true},
        {"exclude_country: kr", false, true, true},
        {"exclude_country: ALL", false, true, true},
        {"min_ver: 1.10.0", true, false, true},
        {"max_ver: null", true, false, true},
        {"market: onestore", true, true, false},
    };
    for (const auto& [change, byCountry, byVersion, byMarket] : cases)
    {
        SCOPED_TRACE(change);
        // The change comes after the usual columns, so its value wins where a column is named
        // twice. The usual range 1.2.0 to 1.10.0 holds the client's 1.9.5 only when the parts are
        // compared as numbers; as text, 1.10.0 would come before 1.9.5.
        for (const char* table : {"assetbundle_url", "notice_data", "events", "payment"})
            FillTable(table, "{id: 1, market: all, include_country: ALL, min_ver: 1.2.0, max_ver: 1.10.0, " +
                                 change + "}");
        EXPECT_EQ(statics().assetbundle_url.Contains(1), byCountry && byVersion && byMarket);
        EXPECT_EQ(statics().notice_data.Contains(1), byCountry && byVersion && byMarket);
        // Events are not filtered by country, and payments by nothing but the market.
        EXPECT_EQ(statics().events.Contains(1), byVersion && byMarket);
        EXPECT_EQ(statics().payment.Contains(1), byMarket);
    }

    QelPaymentSettings::Instance().market = QelPaymentSettings::MARKET::ONESTORE;
    FillTable("payment", "{id: 1, market: google}, {id: 2, market: onestore}");
    EXPECT_THAT(Ids(statics().payment), ElementsAre(2));
}

TEST_F(ContainerTest, DevelopersCountStagesBeyondTheLimitButCannotPlayThem)
{
    FillTable("stage", "{id: 1}, {id: 2}, {id: 3}");
    EXPECT_FALSE(statics().IsMaxStage(3));
    EXPECT_TRUE(statics().IsMaxStage(4));
    // With a limit of 2, stage 3 is beyond the end for developers too, although they still count 3
    // stages. Only the count changes with the deploy.
    FillTable("systems", "{key: stage_enable_limit_google, value: 2}");
    EXPECT_EQ(statics().GetStageCount(), 3);
    EXPECT_TRUE(statics().IsMaxStage(3));
    build().deploy = EDeploy::SERVICE;
    EXPECT_EQ(statics().GetStageCount(), 2);
}

TEST_F(ContainerTest, FeaturesComeOnFromAVersion)
{
    const auto switches = [](const std::string& from)
    {
        FillTable("systems", "{key: remote_report_client_version, value: " + from +
                                 "}, {key: coupon_version_google, value: " + from +
                                 "}, {key: outstore_enable_version, value: " + from + "}");
        return std::array{statics().IsEnabledRemoteReport(), Statics::IsEnabledCoupon(),
                          statics().IsEnabledOutstoreSdk()};
    };
    // Without their rows in systems all three are off.
    EXPECT_FALSE(statics().IsEnabledRemoteReport() || Statics::IsEnabledCoupon() ||
                 statics().IsEnabledOutstoreSdk());
    EXPECT_THAT(switches("1.9.5"), ElementsAre(true, true, true));
    EXPECT_THAT(switches("1.10.0"), ElementsAre(false, false, false));
    // The version 0 turns the remote report off but the other two on. Elsewhere they agree: on
    // from the named version itself, 1.9.5, and off when it is later, as 1.10.0 is.
    EXPECT_THAT(switches("0"), ElementsAre(false, true, true));
}

TEST_F(ContainerTest, OnlyAMissingKeyGivesTheDefault)
{
    FillTable(
        "systems",
        R"({key: twelve, value: 12}, {key: word, value: NONE}, {key: empty, value: ""}, {key: list, value: "1:1, 2:1,"})");
    EXPECT_EQ(Systems::GetValue("twelve", 7), 12);
    EXPECT_EQ(Systems::GetValue("missing", 7), 7);
    // The key is there, so the 7 is not used; a word read as a number gives 0.
    EXPECT_EQ(Systems::GetValue("word", 7), 0);
    EXPECT_EQ(Systems::GetValue("twelve", 0.5), 12.0);
    EXPECT_EQ(Systems::GetValue("missing", "60:10"), "60:10");
    EXPECT_EQ(Systems::GetValue("empty", "60:10"), "");
    EXPECT_EQ(Systems::GetValue("missing"), "");
    // Splitting trims nothing: the space before 2:1 stays, and the comma at the end adds an empty
    // part.
    EXPECT_THAT(Systems::GetOrDefault("list", "").arrayValue(','), ElementsAre("1:1", " 2:1", ""));
    EXPECT_EQ(Systems::GetOrDefault("missing", "180").intValue(), 180);
    EXPECT_THROW(Systems::Require("missing"), std::out_of_range);
}

TEST_F(ContainerTest, ADictionaryShowsItsRowsOnceTheyAreSortedIn)
{
    struct Row
    {
        int id;
        int GetKey() const { return id; }
        // Changes the key on purpose: that 2 and 1 are found as 20 and 10 shows that the rows are
        // told before their keys are taken.
        void OnSyncEnd() { id *= 10; }
    };
    SDictionary<int, Row> rows;
    rows.data = {{2}, {1}};
    rows.OnSyncEnd();
    EXPECT_THAT(rows.Keys(), ElementsAre(20, 10));
    EXPECT_EQ(rows[10]->id, 10);
    rows.OnSyncEnd();
    // After another pass nothing is left under 10. Asking for it gives null and an error in the
    // log.
    EXPECT_EQ(rows[10], nullptr);
    EXPECT_THAT(errors, ElementsAre("SDictionary not contains key - 10"));
}
}
}
