/*
 * Runs the realtime client against a fake game server, which answers token requests with socket
 * addresses, and a local socket server, which notes what arrives. A test starts the connect
 * routine, steps frames until it ends or a condition holds, and then compares what the socket
 * side, the listener and the two channel ports have noted. Socket events arrive on their own time,
 * so tests wait for a note before they count notes. The last test checks the built addresses
 * alone, without a connection.
 */
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/device/NetworkState.h"
#include "platform/net/LocalServer.h"
#include "platform/net/Url.h"
#include "platform/net/WebSocket.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/ports/GuildChannelPort.h"
#include "realtime/ports/VersusChannelPort.h"
#include "tests/platform/StepUntil.h"
#include "tests/realtime/channel/ChannelFixture.h"
#include "tests/server/FakeGameServer.h"

#include <chrono>
#include <mutex>
#include <thread>

using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
using platform::LocalServer;
using EType = RealTimeAddress::EType;

// Takes connections, and writes down what comes.
class Rooms
{
public:
    using Texts = std::vector<std::string>;

    // The handlers run beside the test's thread, so whatever they share with it is touched only
    // under the lock.
    Rooms()
    {
        LocalServer::SocketHandlers handlers;
        handlers.opened = [this](const auto& peer, const LocalServer::Request& request)
        {
            const std::lock_guard lock(_mutex);
            _peer = peer;
            // The token comes first, so a test can tell which one was used: "opened t1 game_app_id
            // 2.0.0".
            _notes.push_back("opened " + request.Field("token") + " " + request.Field("game_id") + " " +
                             request.Field("vsn"));
        };
        handlers.received = [this](const auto&, const std::string& message, bool)
        {
            const std::lock_guard lock(_mutex);
            // Decoded before it is noted, so that tests compare readable lines such as "chat:3 |
            // phx_join | null" and not bytes.
            _notes.push_back(PacketMessageExtension::ToLogString(*MsgPacketFormatter::Deserialize(message)));
        };
        handlers.closed = [this](const auto&)
        {
            const std::lock_guard lock(_mutex);
            _notes.push_back("closed");
        };
        _server.Socket("/msg/socket", handlers);
    }

    // The same server under another name gives another address, which is how a test gets two
    // servers out of one.
    std::string Host(const char* name) const { return name + (":" + std::to_string(_server.Port())); }
    // Returns a copy made under the lock, as a handler may add a note while the caller is still
    // reading.
    Texts Notes() const
    {
        const std::lock_guard lock(_mutex);
        return _notes;
    }
    void Send(std::string frame) { Peer()->SendBinary(std::move(frame)); }
    void Close() { Peer()->Close(); }

private:
    // The client may know of a connection before this side does.
    std::shared_ptr<platform::SocketEnd> Peer() const
    {
        // The lock is released at the end of each pass, before the sleep, so the opening handler
        // can store its peer meanwhile. There is no time limit: call this only when a connection
        // is open or on its way.
        for (;; std::this_thread::sleep_for(std::chrono::milliseconds(1)))
        {
            const std::lock_guard lock(_mutex);
            if (const auto peer = _peer.lock())
                return peer;
        }
    }

    mutable std::mutex _mutex;
    Texts _notes;
    std::weak_ptr<platform::SocketEnd> _peer; // The latest.
    // Members are destroyed in reverse order, so the server goes before the mutex and the notes
    // that its handlers use.
    LocalServer _server;                      // Ends first.
};

// The test is itself both channel ports, so that it can note which of them the client tells to
// disconnect.
class ConnectionTest : public ChannelFixture, VersusChannelPort, GuildChannelPort
{
protected:
    ConnectionTest()
    {
        RunServerClock();
        // This setting is shared by the whole process, so the destructor turns it back.
        platform::NetRules::SetDevelopment(true);
        platform::NetworkState::Use(std::make_shared<platform::FixedNetworkState>());
        MorvelantNativeExtension::Instance().Initialize({}, "Main", EPlatformType::Editor);
        // The deleters do nothing: the fixture is the port, and whoever holds the pointer must not
        // delete it.
        VersusChannelPort::Use({static_cast<VersusChannelPort*>(this), [](auto*) {}});
        GuildChannelPort::Use({static_cast<GuildChannelPort*>(this), [](auto*) {}});
        IssueToken("t1", rooms.Host("127.0.0.1"));
        client.SubscribeWebsocketEvent(listener);
    }
    ~ConnectionTest() override { platform::NetRules::SetDevelopment(false); }

    // Answers the game server's next caller.
    void IssueToken(const std::string& token, const std::string& guildHost,
                    const std::string& expiry = "2000000000")
    {
        const auto server = [](const std::string& type, const std::string& host)
        { return "{type: " + type + ", url: \"" + host + "\"}"; };
        const std::string answer = Text(
            "{royal_token: {token: " + token + ", expired_timestamp: " + expiry + "}, royal_server_list: [" +
            server("quickgame", rooms.Host("localhost")) + ", " + server("familygame", guildHost) + "]}");
        // Copies the text, which must outlive this call. The answer serves every further call
        // until another one is set.
        gameServer.answer = [answer](const auto&) { return answer; };
    }

    platform::RoutineHandle Start(EType type) { return caller.StartRoutine(client.CO_Connect(type)); }
    // Waits for the routine to end, whether or not it got a connection, so tests of failure can
    // use it as well.
    void Connect(EType type = EType::Chatting)
    {
        const platform::RoutineHandle connecting = Start(type);
        EXPECT_TRUE(RunUntil([&] { return !connecting.IsRunning(); }));
    }

    // Steps of a millisecond leave the game's clock almost still: a hundred of them add only 0.1
    // seconds, so waiting for a socket hardly uses up the timed waits under test.
    template <class Condition>
    bool RunUntil(Condition condition)
    {
        return StepUntil(condition, [this] { Frames(1, 0.001); });
    }
    bool RoomsHear(const std::string& note)
    {
        return RunUntil([&] { return std::ranges::count(rooms.Notes(), note) > 0; });
    }
    bool IsHeard(const std::string& note)
    {
        return RunUntil([&] { return std::ranges::count(listener.notes, note) > 0; });
    }
    static bool IsAlertShown() { return !PopupManager::Instance().hasNoPopup(); }

    Rooms rooms;
    FakeGameServer gameServer;
    platform::Behaviour& caller = platform::Object::Create("caller").Add<platform::Behaviour>();
    NotingListener listener;
    Texts managers; // Those that were told to disconnect.

private:
    // The question mark sets an unintended end apart from an intended one.
    void Disconnect(bool isIntended) override { managers.push_back(isIntended ? "versus" : "versus?"); }
    void Disconnect() override { managers.push_back("guild"); }
};

TEST_F(ConnectionTest, OneConnectionServesAllWhoAskForIt)
{
    // The comma starts both routines before any frame is stepped and keeps the handle of the
    // second. Chats and friend matches share the guild's address, so one connection does for both.
    const platform::RoutineHandle second = (Start(EType::Chatting), Start(EType::FriendMatch));
    EXPECT_TRUE(RunUntil([&] { return !second.IsRunning(); }));
    EXPECT_EQ(client.Status(), WebsocketClient::EStatus::CONNECTED);
    // With the connection already open, this must neither ask for another token nor open a second
    // socket.
    Connect();
    EXPECT_EQ(gameServer.calls.size(), 1u);
    EXPECT_TRUE(RoomsHear("opened t1 game_app_id 2.0.0"));
    EXPECT_EQ(rooms.Notes().size(), 1u);
    EXPECT_THAT(listener.notes, ElementsAre("connected"));

    client.JoinTopic("chat:3");
    client.SendText("hello", "chat:3", ENetEvent::shout);
    EXPECT_TRUE(RoomsHear("chat:3 | phx_join | null"));
    EXPECT_TRUE(RoomsHear("chat:3 | shout | {\nbody: hello,\nname: Me,\n}\n"));
}

TEST_F(ConnectionTest, ItsEndIsToldOnce)
{
    Connect();
    // Disconnects from inside the callback, which must not lead to a second "disconnected".
    listener.react = [&](const std::string& note)
    {
        if (note == "disconnected")
            client.Disconnect(); // Managers do so.
    };
    client.JoinTopic("chat:3");
    client.Disconnect();
    EXPECT_THAT(listener.Take(), ElementsAre("connected", "disconnected"));
    EXPECT_TRUE(RoomsHear("closed"));
    client.Disconnect();
    EXPECT_THAT(listener.Take(), IsEmpty());

    Connect(); // Still in the same second.
    EXPECT_EQ(gameServer.calls.size(), 1u) << "the token still holds";
    rooms.Close();
    EXPECT_TRUE(IsHeard("disconnected"));
    // Gives a repeated notice the time to turn up before the notes are compared.
    Frames(3);
    EXPECT_THAT(listener.notes, ElementsAre("connected", "disconnected"));
    EXPECT_FALSE(client.IsConnected());
    EXPECT_FALSE(IsAlertShown());
}

TEST_F(ConnectionTest, AnotherServerGetsAConnectionOfItsOwn)
{
    Connect(EType::Chatting);
    client.JoinTopic("chat:3");
    // Subscribes only after the first connection is open, so it should hear of the second one and
    // not of the first one's end.
    NotingListener match;
    client.SubscribeWebsocketEvent(match);
    Connect(EType::QuickMatch);
    EXPECT_TRUE(client.IsConnected());
    EXPECT_THAT(listener.notes, ElementsAre("connected", "disconnected", "connected"));
    EXPECT_THAT(match.notes, ElementsAre("connected")) << "his own connection has not ended";
    EXPECT_TRUE(RoomsHear("closed"));
    // One answer names both servers, so changing from one to the other needs no new token.
    EXPECT_EQ(gameServer.calls.size(), 1u);
}

TEST_F(ConnectionTest, WithoutATokenThePlayerIsToldOnce)
{
    // The first pair has "none" for a token, the second an expiry that is not a number. Neither
    // may lead to a socket.
    const std::pair<const char*, const char*> ANSWERS[] = {{"none", "2000000000"}, {"t", "abc"}};
    for (const auto& [token, expiry] : ANSWERS)
    {
        gameServer.calls.clear();
        IssueToken(token, rooms.Host("127.0.0.1"), expiry);
        Connect();
        // Four requests are made before the player is told. The calls are cleared in each round,
        // so that the second round is counted by itself.
        EXPECT_EQ(gameServer.calls.size(), 4u);
        EXPECT_TRUE(IsAlertShown());
        EXPECT_THAT(rooms.Notes(), IsEmpty());
        PopupSimple::CloseAll();
        // The popup has to be gone before the next round, or its alert would pass for the new one.
        RunUntil([] { return !IsAlertShown(); });
    }

    // Now the request itself fails, with a code that has a message in the table. Still only one
    // popup may show.
    FillTable("error_msgs", "{code: 100, msg: E_REFUSED, type: 3}");
    gameServer.answer = [](const auto&) { return FakeGameServer::Failure(100); };
    Connect();
    EXPECT_EQ(PopupManager::Instance().displayedPopupCount(), 1);
}

TEST_F(ConnectionTest, AServerThatCantBeReachedEndsEverything)
{
    // Nothing of this test listens on port 1, so the token is issued but the socket fails to open.
    IssueToken("t1", "127.0.0.1:1");
    Connect();
    EXPECT_TRUE(IsAlertShown());
    EXPECT_THAT(managers, ElementsAre("versus", "guild"));
    EXPECT_THAT(listener.notes, ElementsAre("error", "disconnected"));
    EXPECT_EQ(client.Status(), WebsocketClient::EStatus::DISCONNECTED);
    // The token is given up after the failure although its expiry lies far ahead, so a later
    // attempt has to fetch a new one.
    EXPECT_TRUE(client.Tokenizer().CheckExpire());

    Connect(); // This is a double tap.
    EXPECT_EQ(gameServer.calls.size(), 1u);
    // The attempt just before made no request, as no time had passed since the failure. After a
    // second the next one may go ahead, and it gets t2.
    Frames(1, 1);
    IssueToken("t2", rooms.Host("127.0.0.1"));
    Connect();
    EXPECT_TRUE(client.IsConnected());
}

TEST_F(ConnectionTest, WhoLeavesWhileItOpensIsLeftAlone)
{
    Start(EType::Chatting);
    // Leaves before a frame has been stepped, so no socket may be opened at all.
    client.Disconnect();
    Frames(5);
    EXPECT_THAT(rooms.Notes(), IsEmpty());
    Start(EType::Chatting);
    RunUntil([&] { return client.Status() == WebsocketClient::EStatus::CONNECTING; });
    client.Disconnect();
    // Twelve seconds in all, so that a late result of the abandoned attempt would show itself as a
    // note or an alert.
    Frames(60, 0.2);
    EXPECT_THAT(listener.notes, ElementsAre("disconnected"));
    EXPECT_THAT(managers, IsEmpty());
    EXPECT_FALSE(IsAlertShown());
}

TEST_F(ConnectionTest, AnExpiredTokenIsIssuedAnew)
{
    const int64_t now = static_cast<int64_t>(ServerTime::Now().UnixSeconds());
    IssueToken("t1", rooms.Host("127.0.0.1"), std::to_string(now + 60));
    Connect();
    client.Disconnect();
    // The token holds for 60 seconds, so a step of 61 takes the clock just past its end.
    Frames(1, 61);
    IssueToken("t2", rooms.Host("127.0.0.1"));
    Connect();
    EXPECT_TRUE(RoomsHear("opened t2 game_app_id 2.0.0"));
}

TEST_F(ConnectionTest, SilenceAfterAHeartbeatMeansThatItIsLost)
{
    Connect();
    // Ten seconds bring the first heartbeat. Its answer keeps the connection through the next ten;
    // the heartbeat after that gets none, so by the thirtieth second the connection counts as
    // lost.
    Frames(10, 1);
    EXPECT_TRUE(RoomsHear("phoenix | heartbeat | null"));
    rooms.Send(Frame("phoenix", ENetEvent::phx_reply, Payload({{"status", "ok"}})));
    EXPECT_TRUE(RunUntil([&] { return listener.messages == 1; }));
    Frames(10, 1);
    EXPECT_TRUE(client.IsConnected());
    Frames(10, 1);
    EXPECT_FALSE(client.IsConnected());
    EXPECT_THAT(listener.notes, ElementsAre("connected", "disconnected"));
}

TEST_F(ConnectionTest, ATopicThatEndsIsJoinedAgainWithGrowingWaits)
{
    Connect();
    client.JoinTopic("chat:3");
    const auto joins = [&] { return std::ranges::count(rooms.Notes(), "chat:3 | phx_join | null"); };
    // `count` is the total since the start, not the number of new joins. After the frames it waits
    // for the sockets to fall idle without moving the game's clock, so that joins already sent are
    // counted.
    const auto joinsWithin = [&](int seconds, int count)
    {
        Frames(seconds * 10, 0.1);
        return StepUntil(platform::WebSocket::IsIdle, [] {}) && joins() == count;
    };
    EXPECT_TRUE(joinsWithin(1, 1));
    client.Receive(Frame("chat:3", ENetEvent::phx_error, MsgMap()));
    // Refusals that come while a new join is still waiting must not add to the wait: the second
    // join is due within two seconds all the same.
    for (int line = 0; line < 3; ++line) // that he says meanwhile
        client.Receive(Frame("chat:3", ENetEvent::phx_reply, Payload({{"status", "error"}})));
    EXPECT_TRUE(joinsWithin(2, 2));
    // This refusal answers the second join, so the wait grows: nothing after one second, the third
    // join within the next two.
    client.Receive(Frame("chat:3", ENetEvent::phx_reply, Payload({{"status", "error"}})));
    EXPECT_TRUE(joinsWithin(1, 2));
    EXPECT_TRUE(joinsWithin(2, 3));
    client.Receive(Frame("chat:3", ENetEvent::phx_reply, Payload({{"status", "ok"}})));
    // The closing would bring a fourth join, but leaving the topic calls it off: the total is
    // still 3 after five seconds.
    client.Receive(Frame("chat:3", ENetEvent::phx_close, MsgMap()));
    client.LeaveTopic("chat:3");
    EXPECT_TRUE(joinsWithin(5, 3));
    EXPECT_THAT(listener.notes, ElementsAre("connected"));
}
}

TEST(RealTimeAddress, IsBuiltForEachUse)
{
    const RealTimeAddress address("quick", "guild:80", EDeploy::STAGE);
    EXPECT_EQ(address.Item(EType::QuickMatch), "ws://quick/msg/socket");
    EXPECT_EQ(address.Item(EType::PostQuickMatchRoom), "http://quick/api/v1/game/quickjoin");
    EXPECT_EQ(address.Item(EType::Chatting), "ws://guild:80/msg/socket");
    EXPECT_EQ(address.Item(EType::FriendMatch), "ws://guild:80/msg/socket");
    // A value without an address gives an empty text.
    EXPECT_EQ(address.Item(EType{9}), "");
    // SERVICE turns ws and http into wss and https. A guild host of "null" makes the whole address
    // invalid, though the quick match's part is still built.
    const RealTimeAddress encrypted("quick", "null", EDeploy::SERVICE);
    EXPECT_EQ(encrypted.Item(EType::QuickMatch), "wss://quick/msg/socket");
    EXPECT_EQ(encrypted.Item(EType::PostQuickMatchRoom), "https://quick/api/v1/game/quickjoin");
    EXPECT_FALSE(encrypted.IsValid());
}
}
