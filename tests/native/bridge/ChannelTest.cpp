/*
 * Checks the channel between the game and the phone's plugin: one request at a time, its answer,
 * and news that arrives unasked. The tests send requests through Phone(), speak for the phone with
 * Say or with raw text to the receiver, and read the outcome from two heard texts and the logged
 * errors.
 */
#include "native/bridge/MorvelantResponseHandler.h"
#include "platform/device/NetworkState.h"
#include "tests/native/Heard.h"
#include "tests/native/ScriptedPhone.h"

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::HasSubstr;

struct ChannelTest : ScriptedPhone
{
    std::string first, second;
};

// Refused calls still tell their callbacks, with False and a default value. The status query
// without a callback answers NOT_CONNECTED and logs nothing, hence two errors for three calls.
TEST_F(ChannelTest, WithoutAPluginAllIsRefused)
{
    Phone().Initialize(Heard{first}, "Main", EPlatformType::iOS);
    Phone().GetFreeSpaceMb(Heard{second});
    EXPECT_EQ(first, "False");
    EXPECT_EQ(second, "False 0");
    EXPECT_FALSE(Phone().IsInited());
    EXPECT_EQ(Phone().GetNetworkStatus(), "NOT_CONNECTED");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Invalid platform."), HasSubstr("is not initialized.")));
}

TEST_F(ChannelTest, TheEditorAnswersBeforeTheCallReturns)
{
    platform::NetworkState::Use(std::make_shared<platform::FixedNetworkState>());
    Phone().Initialize({}, "Main", EPlatformType::Editor);
    Phone().GetFreeSpaceMb(Heard{first});
    Phone().GetNetworkStatus(Heard{second});
    EXPECT_EQ(first, "True 0");
    EXPECT_EQ(second, "True WIFI");
    // A good result is kept here as well, and the network query that came later has not replaced
    // it.
    EXPECT_EQ(Phone().LastError().Action(), "GET_FREE_SPACE_MB");
    EXPECT_THAT(errors, ElementsAre());
}

// Traces "False 0FalseTrue": the free space is refused while the language is awaited, the first
// clearing is refused because the callback is still running, and the second goes through. The
// refused ones are not sent, which leaves three requests.
TEST_F(ChannelTest, OneRequestIsAwaitedUntilItsCallbackHasReturned)
{
    Open();
    Phone().ClearSchemeData({}); // holds nobody up
    Phone().GetLanguage(
        [&](bool, const std::string& language)
        {
            first = language;
            Phone().ClearSchemeData(Heard{second});
        });
    Phone().GetFreeSpaceMb(Heard{second});
    Say("GET_LANGUAGE", R"({"language":"ko"})");
    Phone().ClearSchemeData(Heard{second});

    EXPECT_EQ(first, "ko");
    EXPECT_EQ(second, "False 0FalseTrue");
    EXPECT_EQ(requests.size(), 3u);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Already request"), HasSubstr("Already request")));
}

// Without a waiting request, news goes to its subscribers, while a stray answer and text that
// isn't JSON are dropped without an error. While the language is awaited, the news about MOBILE is
// taken for its answer: it has no language, so the callback hears "True " and the listener
// nothing.
TEST_F(ChannelTest, NewsReachesItsListenerUnlessAnAnswerIsAwaited)
{
    Open();
    Phone().OnChangedNetworkStatus.Subscribe(MorvelantResponseHandler::Instance(),
                                             [&](const std::string& type) { first += type; });
    Say("ON_CHANGED_NETWORK_STATUS", R"({"network_type":"WIFI"})");
    Say("CLEAR_SCHEME_DATA", "{}");
    receiver("no JSON");
    Phone().GetLanguage(Heard{second});
    Say("ON_CHANGED_NETWORK_STATUS", R"({"network_type":"MOBILE"})");

    EXPECT_EQ(first, "WIFI");
    EXPECT_EQ(second, "True ");
    EXPECT_THAT(errors, ElementsAre());
}

// Broken text ends the waiting request as failed. An exception from a callback is caught and
// logged, and the next request can be sent in both cases.
TEST_F(ChannelTest, NeitherGarbageNorAThrowingCallbackShutsIt)
{
    Open();
    Phone().GetFreeSpaceMb(Heard{first});
    receiver(R"({"action":)");
    Phone().GetFreeSpaceMb([](bool, int) { throw std::runtime_error("oops"); });
    Say("GET_FREE_SPACE_MB", "{}");
    Phone().ClearSchemeData(Heard{second});

    EXPECT_EQ(first, "False 0");
    EXPECT_EQ(second, "True");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("no JSON"), HasSubstr("oops")));
}

TEST_F(ChannelTest, ARequestThatThePhoneLeavesWithoutAnAnswerGivesWayToTheNext)
{
    Open();
    Phone().GetLanguage(Heard{first});
    // 35 frames of 0.3 seconds make 10.5 seconds, longer than the channel waits for an answer.
    Frames(35, 0.3);
    Phone().GetFreeSpaceMb(Heard{second});
    EXPECT_EQ(first, "False ");
    // The late answer must not be given to the request that waits now; its own answer still
    // reaches it afterwards.
    Say("GET_LANGUAGE", R"({"language":"ko"})");
    EXPECT_EQ(second, "") << "that was the first one's answer";
    Say("GET_FREE_SPACE_MB", R"({"size":7})");
    EXPECT_EQ(second, "True 7");
    EXPECT_THAT(errors, ElementsAre(HasSubstr("hasn't answered GET_LANGUAGE")));
}

// Neither the waiting callback nor the receiver may belong to the scene, or the load would take
// them along.
TEST_F(ChannelTest, AnAnswerArrivesAcrossASceneLoad)
{
    platform::World::DefineScene("Elsewhere", [] {});
    Open();
    Phone().GetFreeSpaceMb(Heard{first});
    world->LoadScene("Elsewhere");
    Frames(2);
    Say("GET_FREE_SPACE_MB", R"({"size":7})");
    EXPECT_EQ(first, "True 7");
}
}
}
