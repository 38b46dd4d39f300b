/*
 * Runs the game's own calls and model against a server and compares what the game then believes
 * with the player's books. Calls only start a request; Play lets time go by, in which answers
 * arrive and callbacks run, so results are checked after it. Spoil makes the server fail in a
 * chosen way, and KeepVisits records the requests that reach it.
 */
#include "tests/standin/server/GameTest.h"
#include "server/records/mail/Message.h"
#include "server/records/player/AdventureItem.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/ItemPackage.h"

namespace
{
using namespace game;
using namespace platform;
using standin::Fault;

TEST_F(GameTest, TheModelReadsTheBooksAndOnlyNewerTablesTravel)
{
    JsonNode versions = JsonNode::Object();
    // The game claims to have the current version of each table but "item_package", for which it
    // reports 1.
    for (const auto& [name, table] : tables.All().Members())
        versions.Set(name, name == "item_package" ? 1 : table["version"]);
    // Both tables are emptied before Init. Only the outdated one is sent and filled again; "item"
    // stays empty, which proves that it did not travel.
    Statics::Instance().item_package.Clear();
    Statics::Instance().item.Clear();
    Init(versions);
    EXPECT_GT(Statics::Instance().item_package.Count(), 0);
    EXPECT_EQ(Statics::Instance().item.Count(), 0);

    calls.message_list({}, true, 0);
    Play(0.1);
    EXPECT_EQ(model.user_id(), phone.userId);
    EXPECT_EQ(model.currentStage(), 1);
    EXPECT_EQ(model.adventure_user_attr()->cash(), Books().coins);
    EXPECT_EQ(ServerDatas::AdventureItem::CountOf(4001), Books().items["4001"].count);
    EXPECT_EQ(model.message_set().Find("1")->rewardType, ERewardType::COIN);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(GameTest, APurchaseThatTheGameTriesAgainIsMadeOnce)
{
    Init();
    for (const Fault& fault :
         {Fault{.kind = Fault::NO_ANSWER}, Fault{.kind = Fault::LOST_ANSWER}, Fault{.kind = Fault::GARBAGE},
          Fault{.kind = Fault::ERROR_CODE, .code = Refusal::BUSY}})
    {
        // The price of 20 is taken off once, before the call. Were the second try charged as well,
        // the books would hold 20 less than this.
        const int64_t coins = Books().coins - 20;
        bool isBought = false;
        server.KeepVisits();
        server.Spoil(fault);
        calls.apayment_package([&](bool success) { isBought = success; }, 601, "", 1);
        Play(1);
        EXPECT_TRUE(isBought) << fault.kind;
        // One spoiled request and one repeated. The count is 2 in each round, so KeepVisits has to
        // start a new list each time.
        EXPECT_EQ(server.Visits().size(), 2u) << fault.kind;
        EXPECT_EQ(Books().coins, coins) << fault.kind;
        EXPECT_EQ(model.adventure_user_attr()->cash(), coins) << fault.kind;
    }
}

TEST_F(GameTest, ALateAnswerWaitsForTheServersClockAndHitsOnlyItsRequest)
{
    Init();
    int answers = 0;
    // The second "stage/info" is the one inside the batch, so it is the batch that comes 3 seconds
    // late.
    server.Spoil({.kind = Fault::LATE, .call = "stage/info", .nth = 2, .seconds = 3});
    calls.stage_info([&](bool) { ++answers; });
    calls.aitem([&](bool) { ++answers; });
    calls.batch([&](bool) { ++answers; }, JsonNode::Array({calls.stage_info({}, true)}));
    // At 2.9 seconds the two single calls are answered; at 3.2 the batch is too.
    Play(2.9);
    EXPECT_EQ(answers, 2);
    Play(0.3);
    EXPECT_EQ(answers, 3);
}

TEST_F(GameTest, ContentAndTheBeaconAreAtTheirOwnAddresses)
{
    HttpRequest texts = HttpRequest::Get(tables.All()["locale"]["data"]["en"].Text());
    EXPECT_EQ(JsonNode::Parse(Send(texts).body)["BT_YES"].Text(), "Yes");

    const std::string bundles = "/pds/AssetBundles/";
    const std::string bundle = bundles + Files::List(Paths::Resources() + "/../content" + bundles).at(0);
    HttpRequest part = HttpRequest::Get(tables.Text("cdn_dev_url") + bundle);
    // Both ends of a range count, so 10-19 means ten bytes, the same as substr(10, 10).
    part.range = "10-19";
    EXPECT_EQ(Send(part).body, Files::Read(Paths::Resources() + "/../content" + bundle)->substr(10, 10));

    // Recording starts after the requests for content, which makes the beacon's visit the first in
    // the list.
    server.KeepVisits();
    EXPECT_TRUE(Send(HttpRequest::Post("https://beacon.example.com/step", "{\"step\":1}", "application/json"))
                    .IsSuccess());
    EXPECT_EQ(server.Visits().at(0).body, "{\"step\":1}");
}
}
