/*
 * Restarts a server with changed tables and checks that a player's calls still get sensible
 * answers. The constructor prepares a folder of links to the real resources and a player with
 * progress, a guild and a mail. RestartWith then applies an Edit to a fresh copy of the tables,
 * puts the result into that folder, starts a server on it and signs the player in again. Drop and
 * Set build the usual edits. An empty edit brings the unchanged tables back.
 */
#include "server/statics/PackagedStatics.h"
#include "tests/server/statics/OwnPackage.h"
#include "tests/standin/server/ServerTest.h"

#include <filesystem>

namespace
{
using platform::JsonNode;

// The server starts again with other tables, while a player has a game, mail and a guild.
class EditedTablesTest : public ServerTest
{
protected:
    using Edit = std::function<void(JsonNode&)>;

    static constexpr int STAGE = 25; // With three stars in so many, he tells his guild.

    EditedTablesTest()
    {
        platform::Log::SetConsole(platform::LogType::ERROR); // What the tables lack is logged.
        namespace fs = std::filesystem;
        fs::remove_all(_folder);
        fs::create_directories(_folder);
        // Only links are made, so the real resources stay untouched.
        for (const auto& entry : fs::directory_iterator(platform::Paths::Resources()))
            fs::create_symlink(fs::absolute(entry.path()), _folder + "/" + entry.path().filename().string());
        // This removes the link and not the file behind it. Otherwise RestartWith would find the
        // name taken by a link to the real tables.
        fs::remove(_folder + "/statics.json");

        Pass(62 * DAY); // All events run.
        Change(
            [](Player& player)
            {
                player.SkipTo(STAGE);
                player.coins = 1000;
            });
        phone.Call("familymanagement/family/create", {{"name", "Teapots"},
                                                      {"desc", "tea and puzzles"},
                                                      {"badge", "3"},
                                                      {"type", "1"},
                                                      {"req_user_stage", "10"}});
        Pass(DAY); // Nobody attends on the day on which he has joined.
        // Read after the days have passed, so that the mail is dated to the player's present and
        // not to a time 63 days earlier.
        const auto now = static_cast<int64_t>(platform::PhoneTime::Now().Utc().UnixMilliseconds());
        Change([now](Player& player) { player.Receive({.kind = 1, .sent = now}); });
    }

    // Gives the answer to the next sign-in.
    JsonNode RestartWith(const Edit& edit)
    {
        // Each restart edits a new copy, so edits do not add up from one case to the next.
        JsonNode edited = _tables;
        edit(edited);
        // Stays alive to the end of the method and so spans both the start of the server and the
        // sign-in.
        const game::OwnPackage package(_folder);
        package.Put("statics.json", game::OwnPackage::Locked(edited.ToText()));
        _server.reset();
        // Each server gets the same folder. The tests rely on this: the mail given in the
        // constructor has to be found after several restarts.
        _server.emplace(home + "/server");
        _server->SetTime(platform::PhoneTime::Now().Utc());
        // Undoes what an earlier case left behind. Without its result the stage can be cleared
        // afresh, and without purchases the same item can be bought again.
        _server->ChangeBooks(std::stoll(phone.userId),
                             [](Player& player)
                             {
                                 player.results.erase(std::to_string(STAGE));
                                 player.purchases.clear();
                                 player.guildsAsked["7"] = player.created;
                             });
        // The phone still holds the address of the server before, so it has to be told the new one
        // before it calls.
        phone.url = _server->Url();
        return phone.Call("init", {{"platform_id", phone.pid}});
    }

    // Leaves out the rows whose column reads as the given value; the others keep their order, and
    // the table keeps its version. The edit holds only pointers to these texts, so they have to
    // outlive it, as literals do. The table has to exist.
    static Edit Drop(const char* table, const char* column, const char* value)
    {
        return [=](JsonNode& tables)
        {
            JsonNode rows = JsonNode::Array();
            for (const JsonNode& row : tables[table]["data"].Items())
                if (row[column].Text() != value)
                    rows.Add(row);
            tables.Find(table)->Set("data", rows);
        };
    }
    // Changes one column in the rows with the given key and passes the others on as they are. The
    // key may itself be changed, as the coupon case does.
    static Edit Set(const char* table, const char* key, const char* column, const char* value)
    {
        return [=](JsonNode& tables)
        {
            JsonNode rows = JsonNode::Array();
            for (JsonNode row : tables[table]["data"].Items())
            {
                // Rows of "systems" are known by "key", those of the other tables by "id". The
                // std::string makes this compare the letters and not the pointers.
                if (row[table == std::string("systems") ? "key" : "id"].Text() == key)
                    row.Set(column, value);
                rows.Add(row);
            }
            tables.Find(table)->Set("data", rows);
        };
    }

private:
    const JsonNode _tables = game::PackagedStatics::Tables();
    const std::string _folder = testing::TempDir() + "edited";
    // Empty until the first RestartWith; up to then the phone talks to the server of ServerTest.
    std::optional<standin::GameServer> _server;
};

TEST_F(EditedTablesTest, AMistakeCostsNoMoreThanItself)
{
    const JsonNode clear = JsonNode::Object().Set("star_cnt", 3).Set("score", 100);
    const Caller::Entry CLEAR = {"stage/attr/set",
                                 {{"stage", std::to_string(STAGE)}, {"attr_set", clear.ToText()}}};
    const Caller::Entry BUY = {"payment/cash/item", {{"cash_item_id", "1"}, {"count", "1"}}};
    // Each case spoils one row, then makes a call that needs it. With "1:0:5,3:9999:1" as the
    // reward, the good part is still expected and the unknown item 9999 is left out.
    const struct
    {
        Edit edit;
        Caller::Entry then;
        // Left empty, it matches any answer, so that such a case checks only for errors. Where
        // quotes are part of it, the whole text has to agree: "1:0:5" in quotes is not found in
        // "1:0:50".
        const char* granted = "";
    } CASES[] = {
        {Set("systems", "stage_clear_reward_normal", "value", "1:0:5,3:9999:1"), CLEAR, R"("1:0:5")"},
        {Set("item_package", "101", "item_ids", "3:3001:5,3:9999:1"), BUY, R"("3:3001:5")"},
        {Drop("item_package", "id", "101"), BUY, R"("1:0:700")"},
        {Drop("family_shop", "id", "4"), {"familyshop/set/merchandise", {{"merchandises", "1:0,2:10,3:10"}}}},
        {Set("systems", "royal_chest_count", "value", "3:3"), {"royal/chest"}},
        {Drop("attend_reward_s2", "attend_type", "10002"), {"aopen", {{"event_id", "10002"}}}},
        {Drop("message", "id", "1"), {"message/list", {{"reset_stat", "True"}}}},
        {Drop("chat_msg", "id", "5"), {"message/stat"}},
        {Drop("chat_msg", "id", "16"), CLEAR, "1:0:5"},
        {Drop("family_level", "level", "1"), {"familymanagement/attend"}},
        {Set("systems", "coupon:PICNIC", "key", "coupon:Pic-Nic"),
         {"coupon/use", {{"coupon_code", "PICNIC"}}},
         "3:8001:60"},
    };
    for (const auto& [edit, then, granted] : CASES)
    {
        // The sign-in has to succeed too, not only the call that meets the changed row.
        EXPECT_EQ(ErrorOf(RestartWith(edit)), 0) << then.call;
        const JsonNode answer = phone.Call(then.call, then.parameters);
        EXPECT_EQ(ErrorOf(answer), 0) << then.call << ": " << answer["error"]["data"].Text();
        EXPECT_THAT(answer["reward_list"].ToText(), testing::HasSubstr(granted)) << then.call;
    }
}

TEST_F(EditedTablesTest, AnOrderOfWhichTheTablesKnowNothingStaysOwed)
{
    const auto deliver = [this]
    { return phone.Call("payment/cash/item", {{"cash_item_id", "43"}, {"count", "1"}}); };
    // The order fails in two ways: first its package is gone, then the package is there but the
    // item in it is not.
    for (const Edit& edit : {Drop("item_package", "id", "703"), Drop("item", "id", "14003")})
    {
        RestartWith(edit);
        EXPECT_EQ(ErrorOf(deliver()), Refusal::BAD_REQUEST);
    }
    // With whole tables the same order goes through, so the refusals came from the missing rows
    // alone.
    RestartWith([](JsonNode&) {});
    EXPECT_THAT(deliver()["reward_list"].ToText(), testing::HasSubstr("3:14003:1"));
}

TEST_F(EditedTablesTest, AGameThatCountsHeartsByOldRulesGetsTheNewOnes)
{
    Change([](Player& player) { player.hearts = 3; });
    RestartWith(Set("systems", "heart_charge_timer", "value", "3600"));
    const auto news = [this](const char* hearts)
    { return phone.Call("userattr/heart/sync", {{"heart_new", hearts}})["statics"]["systems"]["data"]; };
    // The books hold 3 hearts. A game that reports 3 agrees and gets no tables; one that reports 4
    // has counted differently and is sent "systems" with the new timer.
    EXPECT_TRUE(news("3").IsNone());
    EXPECT_THAT(news("4").ToText(), testing::HasSubstr(R"({"key":"heart_charge_timer","value":"3600"})"));
}

TEST_F(EditedTablesTest, AMailWaitsUntilItsKindIsBack)
{
    const auto countOfMail = [this] { return phone.Call("message/stat")["message_stat"]["total_cnt"].Int(); };
    // The mail is hidden, not deleted: the count falls to 0 and is back at 1 once row 1 of
    // "message" returns.
    RestartWith(Drop("message", "id", "1"));
    EXPECT_EQ(countOfMail(), 0);
    RestartWith([](JsonNode&) {});
    EXPECT_EQ(countOfMail(), 1);
}
}
