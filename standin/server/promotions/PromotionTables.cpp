/*
 * Reads the promotion tables once, fills in what each row needs and hands them out. The
 * constructor makes all changes to `_tables`; from then on News and Find only read, which keeps
 * the references that Find returns good for as long as the object lives. News translates the rows,
 * puts dates on weekly offers and takes each version from the resulting text, so the version
 * follows what is really sent.
 */
#include "standin/server/promotions/PromotionTables.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Paths.h"

#include <cstdlib>

using namespace platform;

namespace standin
{
namespace
{
constexpr const char* TABLES_FILE = "web/promotion.example.com/tables.json";
const std::string PICTURES = "https://content.example.com/xpromo/";
constexpr int DAYS_OF_WEEK = 7;

// With Monday as day 1, Monday goes back (1 + 6) % 7 = 0 days, Wednesday 2 and Sunday, day 0, goes
// back 6.
DateTime MondayBefore(DateTime day)
{
    return day.Date() - TimeSpan::FromDays((day.DayOfWeek() + DAYS_OF_WEEK - 1) % DAYS_OF_WEEK);
}

// A row as it is sent in a language, at a time.
JsonNode Said(const JsonNode& node, const std::string& language)
{
    // An object with a member for the language is replaced by that member: {"ko": ..., "en":
    // "Visit"} becomes "Visit" for "en". Other objects are searched to any depth, while lists are
    // passed on as they are.
    if (node.Has(language))
        return node[language];
    if (!node.IsObject())
        return node;
    JsonNode said = JsonNode::Object();
    for (const auto& [name, member] : node.Members())
        said.Set(name, Said(member, language));
    return said;
}

// "week" stands for the current week, from its Monday to the next. Any other date is left alone.
void SetWeek(JsonNode& offer, DateTime now)
{
    const DateTime monday = MondayBefore(now);
    if (offer["started"].Text() == "week")
        offer.Set("started", monday.ToText());
    if (offer["ended"].Text() == "week")
        offer.Set("ended", (monday + TimeSpan::FromDays(DAYS_OF_WEEK)).ToText());
}
}

PromotionTables::PromotionTables() : _tables(JsonNode::ParseRelaxed(Paths::ReadResource(TABLES_FILE)))
{
    Complete("xpromo",
             [](JsonNode& xpromo)
             {
                 xpromo.Set("enabled", 1).Set("google_chk", 1).Set("dest_google_chk", 1);
                 xpromo.Set("ios_chk", 1).Set("dest_ios_chk", 1);
                 xpromo.Set("started", "2026-01-01 00:00:00").Set("ended", "2099-12-31 23:59:59");
                 xpromo.Set("src_description_2", "XP_REWARD_HERE");
                 xpromo.Set("dest_description_2", "XP_REWARD_THERE");
                 xpromo.Set("banner_btn", JsonNode::Object().Set("ko", "놀러 가기").Set("en", "Visit"));
             });
    Complete("special_offer", [](JsonNode& offer) { offer.Set("google_chk", 1); });
}

// All promotions run, in every build, and have pictures by the names of app and reward.
void PromotionTables::Complete(const char* table, const std::function<void(JsonNode&)>& change)
{
    // The loop changes copies and puts them in place after it has ended, as setting the table
    // earlier would replace the rows being walked through.
    JsonNode rows = JsonNode::Array();
    for (JsonNode row : _tables[table].Items())
    {
        // Pictures show the app that the promotion leads to, so the tables completed here need
        // `dest_app_id`, and `app` must be loaded.
        const std::string app = Find("app", "id", row["dest_app_id"].Long())["name"].Text();
        row.Set("banner_url", PICTURES + app + "-banner.png").Set("app_icon", PICTURES + app + "-icon.png");
        if (row.Has("reward_key"))
            row.Set("reward_icon", PICTURES + row["reward_key"].Text() + ".png");
        // Runs last, so its values win over those of the file and those set above.
        change(row);
        rows.Add(std::move(row));
    }
    _tables.Set(table, std::move(rows));
}

JsonNode PromotionTables::News(const JsonNode& versions, const std::string& language, DateTime now) const
{
    JsonNode news = JsonNode::Object();
    for (const auto& [name, rows] : _tables.Members())
    {
        JsonNode said = JsonNode::Array();
        for (const JsonNode& row : rows.Items())
        {
            JsonNode sent = Said(row, language);
            if (name == "special_offer")
                SetWeek(sent, now);
            said.Add(std::move(sent));
        }
        // Halving first keeps std::abs in range: -2147483648 becomes -1073741824, whose positive
        // fits an int. Adding 1 keeps the version above 0. Another language or a new week gives
        // another text and so, as a rule, another version.
        const int version = std::abs(game::StringHelper::HashCode(said.ToText()) / 2) + 1;
        if (versions[name].Int() != version)
            news.Set(name, JsonNode::Object().Set("version", version).Set("data", std::move(said)));
    }
    return news;
}

const JsonNode& PromotionTables::Find(const char* table, const char* column, int64_t value) const
{
    // Static, because a reference to it is returned. If several rows match, the first one counts.
    static const JsonNode NONE;
    for (const JsonNode& row : _tables[table].Items())
        if (row[column].Long() == value)
            return row;
    return NONE;
}
}
