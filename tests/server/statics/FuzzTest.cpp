/*
 * Feeds the tables random answers and then puts a wide range of questions to them, where nothing
 * may throw. AnyAnswer() builds an envelope for each table out of AnyRow() and AnyWord(), and
 * Mostly() swaps a node now and then for one of the wrong shape, at every level from the column to
 * the whole answer. The test parses such an answer, calls the row methods and the table look-ups
 * and throws their results away. The random numbers are seeded with the round.
 */
#include "server/statics/ForEachTable.h"
#include "tests/server/statics/StaticsFixture.h"

namespace game::ServerStatics
{
namespace
{
using platform::JsonNode;
using platform::Random;

// FUZZ_ROUNDS in the environment makes it run longer.
constexpr int ROUNDS = 60;
// Words that some column reads as a number, version, country, reward list, weekday or date, next
// to ones at or past the edge: an int's limits and beyond, a byte that is no UTF-8, an open brace.
// "1" and "ALL" stand here twice and so are drawn twice as often.
constexpr const char* WORDS[] = {
    "",
    "null",
    "0",
    "1",
    "1",
    "2",
    "-1",
    "3",
    "2147483647",
    "-2147483648",
    "99999999999",
    "1e999",
    "NaN",
    "ALL",
    "ALL",
    "google",
    "KR",
    "0.0.0",
    "9.9.9",
    "1..",
    ":",
    "1:0:5",
    "2:0:1,:,3",
    "1:1",
    "-1:-1",
    "1,2,x",
    "repeat",
    "monday 10:00",
    "sunday \xFF",
    "a/b",
    "/",
    "0001-01-01",
    "9999-12-31 23:59:59",
    "2021-03-10 12:00:00+14:00",
    "2021-13-45",
    "{0",
    "attend_level_max",
    "stage_enable_limit_google",
};

const char* AnyWord()
{
    // Relies on Range() leaving out its upper bound; the size itself would be one past the last
    // word.
    return WORDS[Random::Range(0, static_cast<int>(std::size(WORDS)))];
}

// Mostly the node itself, else something of another shape.
JsonNode Mostly(JsonNode node)
{
    const JsonNode others[] = {JsonNode::Null(), true, AnyWord(), JsonNode::Array({JsonNode::Array()}),
                               JsonNode::Object()};
    // Range(0, 12) gives 0 to 11, so about one node in twelve is replaced. With nesting this adds
    // up: a column, its row, the list, the envelope and the answer are each drawn for.
    return Random::Range(0, 12) > 0 ? node : others[Random::Range(0, static_cast<int>(std::size(others)))];
}

JsonNode Envelope(JsonNode data)
{
    return Mostly(JsonNode::Object().Set("version", AnyWord()).Set("data", Mostly(std::move(data))));
}

template <class Row>
JsonNode AnyRow()
{
    JsonNode row = JsonNode::Object();
    // Goes by the columns the row class itself declares, so a new column is covered without a
    // change here.
    for (const auto& column : Row::Columns())
        row.Set(std::string(column.name), Mostly(AnyWord()));
    // True for 1, 2 and 3, so three rows in four get these values. They are set after the random
    // columns so that they are the ones that stand.
    if (Random::Range(0, 4) > 0) // Then it gets past the filter.
        row.Set("market", "google")
            .Set("include_country", "KR")
            .Set("min_ver", "0.0.0")
            .Set("max_ver", "9.9.9");
    return Mostly(row);
}

JsonNode AnyAnswer()
{
    JsonNode answer = JsonNode::Object();
    // Stays empty; it is there because ForEachTable() needs tables to tell their names and types.
    StaticTables tables;
    ForEachTable(tables,
                 [&]<class Table>(std::string_view name, Table&)
                 {
                     JsonNode rows = JsonNode::Array();
                     for (int i = Random::Range(0, 6); i > 0; --i)
                         rows.Add(AnyRow<typename Table::RowType>());
                     answer.Set(std::string(name), Envelope(rows));
                 });
    // The locale is not one of the tables ForEachTable() visits, so its envelope is added by hand.
    return Mostly(answer.Set("locale", Envelope(JsonNode::Object().Set("ko", Mostly(AnyWord())))));
}

void AskEachRow(const Statics& statics)
{
    // The commas only string the calls together. What they return doesn't matter, just that they
    // do return.
    for (const auto& row : statics.events)
        row->GetLeftTime(), row->GetLeftTimeByEndTime(), row->GetSpentTime(), row->GetSeasonNumber();
    for (const auto& row : statics.notice_data)
        row->IsAvailable(), row->GetUrl(), row->GetImageUrl();
    for (const auto& row : statics.assetbundle_url)
        row->GetUrlPath(), AssetbundleUrlExtension::GetCdnDataPath(statics.assetbundle_url, row->file_name);
    for (const auto& row : statics.maintenance)
        row->GetStatus();
    for (const auto& row : statics.episode)
        Episode::GetEpisodeBgImage(row, 0);
    for (const auto& row : statics.episode_cutscene)
        row->pFace();
    for (const auto& row : statics.item)
        Item::ToCount(row->value);
}

void AskTheTables(const Statics& statics, int number)
{
    // The one number stands in for a stage, an item, a level, an amount and more. It runs from -1
    // to 3, so it lies below, on and above the small keys among the words.
    statics.IsMaxStage(number), statics.IsEnabledRemoteReport(), Stage::IsEnableItem(number, number);
    Episode::GetEpisodeIngameImage(number), Episode::CheckComingSoon(), Episode::CheckUpdate();
    EpisodeComment::GetRewardIdByStage(number), EpisodeCutscene::CheckCutsceneCondition(number, {});
    Events::GetEnabledEvents(), EventReward::GetRewardDicById(number), AttendRewardS2::GetAttendData();
    HomeIcon::GetHomeDataType(ESideUIType::ALL), AdvertisementTier::GetTier(number),
        RoyalGrade::GetGrade(number);
    FamilyLevel::GetAttendRewardByType(number, ERewardType::COIN),
        FamilyRankingReward::GetRewardDicByType(number);
    FamilyShop::GetAvailableShopData(statics.family_shop_slot_data.Rows());
    Payment::GetAvailablePayment(Category::cash_shop, {true, true, true}), Payment::GetTotalPaymentValue();
    SettingsInfoExtension::Get(statics.settings_info);
}

using FuzzTest = StaticsFixture;

TEST_F(FuzzTest, AnswersOfAnyShapeAreTakenAndCanBeAsked)
{
    // A value that is no number becomes 0 in atoi, and then no round runs at all.
    const char* asked = std::getenv("FUZZ_ROUNDS");
    // With a count at the limit of an int, any price above 1 for product 1 takes the total paid
    // beyond an int. The list of dates has a part that is no date and an empty one.
    FillModel(R"(payment_stats_total_set: {1: {payment_id: 1, cnt: 2147483647, created: "2021-03-01,x,"}})");
    for (int round = 0; round < (asked ? std::atoi(asked) : ROUNDS); ++round)
    {
        // The seed makes the answer of a round repeatable. The tables are not emptied in between,
        // though, and rows stay where an answer brings none, so a failure may need the rounds
        // before it as well.
        Random::Seed(round);
        const int stage = Random::Range(-1, 4);
        ReachStage(stage);
        ASSERT_NO_THROW({
            statics().Parse(AnyAnswer());
            AskEachRow(statics());
            AskTheTables(statics(), stage);
        }) << "round "
           << round;
        Frames(1);
        // Errors are to be expected from such input, and they would pile up over the rounds.
        errors.clear();
    }
}
}
}
