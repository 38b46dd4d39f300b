// The game's own channel in the rooms, as a match uses it.
#include "native/MorvelantNativeExtension.h"
#include "platform/device/NetworkState.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/ports/GuildChannelPort.h"
#include "realtime/ports/VersusChannelPort.h"
#include "tests/realtime/channel/ChannelFixture.h"
#include "tests/standin/server/GameTest.h"
#include "versus/match/BlitzManager.h"

namespace
{
using namespace game;
using EType = RealTimeAddress::EType;
using standin::Fault;

// Loads when it is told to, and keeps the ranking.
class Racer final : public NotingListener
{
public:
    // Answers the loading shout at once, as a client does whose stage is ready. The shout holds
    // one of several types, and those that are not handled here are ignored.
    void OnShout(const std::string& topic, const WSShout& shout) override
    {
        if (std::holds_alternative<WSBlitzLoadingData>(shout))
            client.SendPacket(Payload({{"state", "loaded"}}), topic, ENetEvent::user_status);
        if (const auto* result = std::get_if<WSBlitzGameFinish>(&shout))
            ranking = result->GetRank();
    }

    WebsocketClient& client = WebsocketClient::Instance();
    std::vector<WSBlitzGameFinish::RankData> ranking;
};

class ClientTest : public GameTest
{
protected:
    ClientTest()
    {
        platform::NetworkState::Use(std::make_shared<platform::FixedNetworkState>());
        MorvelantNativeExtension::Instance().Initialize({}, "Main", EPlatformType::Editor);
        Init();
        client.SubscribeWebsocketEvent(racer);
        caller.StartRoutine(client.CO_Connect(EType::QuickMatch));
        // Connecting is a coroutine and needs time to be played. A thousand steps of 0.01 give it
        // at most ten seconds, so a connection that fails ends the loop instead of hanging the
        // test.
        for (int i = 0; i < 1000 && !client.IsConnected(); ++i)
            Play(0.01);
    }

    // A room is found over HTTP with the client's socket token; the topic returned still has to be
    // joined.
    std::string FindGame()
    {
        const platform::HttpAnswer answer = Send(platform::HttpRequest::Post(
            client.Address()->Item(EType::PostQuickMatchRoom), {{"token", client.Tokenizer().WsToken()}}));
        return JsonNode::Parse(answer.body)["selected"].Text();
    }
    void JoinGame()
    {
        topic = FindGame();
        client.JoinTopic(topic);
    }

    WebsocketClient& client = WebsocketClient::Instance();
    Racer racer;
    platform::Behaviour& caller = platform::Object::Create("caller").Add<platform::Behaviour>();
    std::string topic;
};

TEST_F(ClientTest, RacesNineteenOthersToTheRanking)
{
    JoinGame();
    Play(10);
    EXPECT_TRUE(client.IsJoined(topic));
    EXPECT_EQ(client.GetOnlineIdCount(topic), 20);
    // Plays minute by minute and stops as soon as the ranking is there, after ten minutes at the
    // latest.
    for (int minute = 0; minute < 10 && racer.ranking.empty(); ++minute)
        Play(60);
    EXPECT_EQ(racer.ranking.size(), 20u);
    // The player has to be in the ranking exactly once, neither left out nor entered again beside
    // the bots.
    EXPECT_EQ(std::ranges::count(racer.ranking, phone.userId, &WSBlitzGameFinish::RankData::id), 1);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(ClientTest, AMatchIsLedByItsRoomFromTheFirstMemberToThePlaces)
{
    BlitzManager& match = BlitzManager::Instance();
    constexpr int LEAGUE_SCORE = 1234;
    // The score is written into the books before a room is asked for, so that the match finds it
    // there.
    server.ChangeBooks(std::stoll(phone.userId),
                       [](standin::Player& books) { books.leagueScore = LEAGUE_SCORE; });
    // The racer would report that it has loaded by itself. Here that is left to BlitzManager, so
    // that the match stays in LOADING until the test sends the message.
    client.UnsubscribeWebsocketEvent(racer);
    match.JoinQuickMatch(FindGame());
    Play(8);
    EXPECT_EQ(match.GameState(), EGameState::READY);
    Play(8);
    EXPECT_EQ(match.GameState(), EGameState::LOADING);
    match.SendLoadingCompleteMessage();
    Play(1);
    EXPECT_EQ(match.GameState(), EGameState::COUNTDOWN);
    EXPECT_EQ(match.PlayingUserCount(), 20);
    EXPECT_EQ(match.MyUserData()->score, LEAGUE_SCORE) << "bots take him for as strong without a network";
    // The test ends the countdown by hand. The end time is noted before time is added, and a
    // second later it must have moved by exactly 15000.
    match.ChangeGameState(EGameState::PLAYING);
    const int64_t end = match.MyUserData()->until_tm;
    match.sendAddTimeMessage(15000);
    Play(1);
    EXPECT_EQ(match.MyUserData()->until_tm, end + 15000);
    for (int minute = 0; minute < 10 && match.GameState() != EGameState::Finish; ++minute)
        Play(60);
    EXPECT_EQ(match.RankingCount(), 20);
    EXPECT_GE(match.GetMyRanking(), 1);
}

TEST_F(ClientTest, ACutNetworkIsToldOnce)
{
    JoinGame();
    Play(20);
    // From here on the server gives no answers at all. Take empties the notes of joining first, so
    // the single note left after a minute is the one about the lost connection.
    server.Spoil({.kind = Fault::NO_ANSWER, .times = Fault::ALWAYS});
    racer.Take();
    Play(60);
    EXPECT_THAT(racer.notes, testing::ElementsAre("disconnected"));
}
}
