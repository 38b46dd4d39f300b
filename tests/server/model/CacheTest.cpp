/*
 * Tests the cache of guild and profile records: what it asks the server for, whom it tells and
 * what it keeps in its file. Each test begins logged in, with a fake server that gives the same
 * records to whatever call comes. Time moves by the fixture's clock, and a restart takes down
 * server and model and logs in again, so that only the file can bring records back.
 */
#include "framework/core/bytes/AES.h"
#include "framework/core/controllers/QelAppController.h"
#include "server/api/Server.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;

namespace game
{
namespace
{
// Records stay fresh for ten minutes.
class CacheTest : public ModelFixture
{
protected:
    CacheTest() { LogIn(); }

    void LogIn()
    {
        AES::Instance().Init("key");
        RunServerClock();
        SetSystem("server_model_cache_update_interval_mins", "10");
        FillModel("user_info: {id: 7}");
        server.emplace().answer = [](const auto&)
        {
            // Profile 9 has no nickname and so is not whole: it never comes back after a restart,
            // while profile 8 does.
            return Text(
                R"({family_info_set: {1: {id: 1}}, adventure_user_profile_set: {8: {id: 8, nickname: Bo}, 9: {id: 9}}})");
        };
    }
    // Gives how many guilds and profiles the file has brought back.
    std::string StartAgain()
    {
        server.reset();
        Restart();
        LogIn();
        // The controller is fetched for its effect alone: the records must be read from the file
        // before they are counted.
        cache();
        return Format("{0} {1}", model().family_info_set().Count(),
                      model().adventure_user_profile_set().Count());
    }
    static ServerModelCacheController& cache() { return ServerModelCacheController::GetController(); }
    request::Callback Note()
    {
        return [this](bool success) { heard.push_back(success); };
    }

    std::optional<FakeGameServer> server;
    std::vector<bool> heard;
};

TEST_F(CacheTest, OnlyWhatIsMissingOrStaleIsAskedForAndOnlyOnce)
{
    cache().LoadFamilyInfo(Note(), {"1"});
    cache().LoadFamilyInfo(Note(), {"1"});
    // The second request finds the first still under way and is told false at once. The third,
    // after the answer, finds a fresh record and is told true without a call.
    EXPECT_THAT(heard, ElementsAre(false));
    Frames(1);
    cache().LoadFamilyInfo(Note(), {"1"});
    EXPECT_THAT(heard, ElementsAre(false, true, true));
    ASSERT_EQ(server->calls.size(), 1u);

    cache().LoadProfileInfo({}, {"5", "8", "4"});
    // Profile 8 came along with the guild's answer, so only 5 and 4 are asked for, in the order
    // given.
    EXPECT_EQ(server->calls.back()["user_ids"], "5,4");
    Frames(1);
    // A record is stale as soon as it is exactly 600 seconds old.
    clock->Advance(600);
    cache().LoadFamilyInfo({}, {"1"});
    EXPECT_EQ(server->calls.back()["family_info_ids"], "1");
}

TEST_F(CacheTest, ACallThatIsDroppedWithoutAWordDoesNotBarTheNext)
{
    cache().LoadFamilyInfo(Note(), {"1"});
    server.emplace(); // The transport begins anew.
    Frames(1);
    Server::Instance().todo({});
    cache().LoadFamilyInfo(Note(), {"1"});
    Frames(2);
    EXPECT_THAT(heard, ElementsAre(true));
}

TEST_F(CacheTest, AnAnswerThatOutlivesTheControllerReachesOnlyItsCaller)
{
    cache().LoadFamilyInfo(Note(), {"1"});
    const std::string file = cache().savePath();
    QelAppController::Instance().Release();
    Frames(1);
    EXPECT_THAT(heard, ElementsAre(true));
    EXPECT_FALSE(Files::Exists(file));
}

TEST_F(CacheTest, ABatchGetsTheCallAndWhatFollowsIt)
{
    request::Callback completion;
    // The lambda holds completion by reference, as it is filled in only by the request built in
    // the next argument. A copy might be taken while it is still empty.
    Server::Instance().batch([&](bool success) { completion(success); },
                             JsonNode::Array({cache().LoadProfileInfoInBatch(Note(), {"8"}, completion)}));
    Frames(1);
    EXPECT_EQ(server->calls.at(0).Entries().at(0)["user_ids"], "8");
    EXPECT_TRUE(Files::Exists(cache().savePath()));

    // Guild 1 came with the batch's answer, so there is nothing to send: the callback runs at once
    // and completion is emptied.
    EXPECT_TRUE(cache().LoadFamilyInfoInBatch(Note(), {"1"}, completion).IsNone());
    EXPECT_FALSE(completion);
    EXPECT_THAT(heard, ElementsAre(true, true));
}

TEST_F(CacheTest, WholeRecordsOutlastARestartUntilTheyExpire)
{
    cache().LoadFamilyInfo({}, {"1"});
    Frames(1);
    FillModel("family_info_set: {2: {id: 2}}");
    cache().Save(); // This is too soon.
    clock->Advance(590);
    EXPECT_EQ(StartAgain(), "1 1");
    // Ten more seconds make 600. The restart in between has not renewed the age of the records.
    clock->Advance(10);
    EXPECT_EQ(StartAgain(), "0 0");
}

TEST_F(CacheTest, AFailedCallSavesNothingAndADamagedFileIsIgnored)
{
    server->answer = [](const auto&) { return FakeGameServer::Failure(1); };
    cache().LoadFamilyInfo(Note(), {"1"});
    Frames(1);
    EXPECT_THAT(heard, ElementsAre(false));
    EXPECT_FALSE(Files::Exists(cache().savePath()));

    // The last content is properly encrypted, so it can be decrypted but holds no records.
    for (const std::string& content :
         {std::string("?!"), std::string("AAAA"), AES::Instance().Encrypt("AAAA")})
    {
        Files::Write(cache().savePath(), content);
        EXPECT_EQ(StartAgain(), "0 0");
    }
}
}
}
