/*
 * Runs a WebSocket client against a LocalServer on the same machine and checks which events the
 * client tells, and in what order. Listen turns events into short strings in a list; a test steps
 * the world until an awaited string is there and then compares the list. The server calls its
 * handlers while the test merely spins or yields, so they run on another thread, and the counters
 * they share with the test are atomic. The list is a plain vector and has to stay with the test's
 * own thread.
 */
#include "NetTest.h"

#include "platform/net/WebSocket.h"

using namespace platform;

namespace
{
class WebSocketTest : public NetTest
{
protected:
    using Kind = SocketEvent::Kind;

    // Writes down what the socket tells.
    void Listen(WebSocket& socket)
    {
        socket.Events().Subscribe(
            [this](const SocketEvent& event)
            {
                switch (event.kind)
                {
                case Kind::OPENED:
                    return events.push_back("opened");
                case Kind::TEXT:
                    return events.push_back("text " + event.data);
                case Kind::BINARY:
                    // Just the size is kept, so 200,000 zero bytes read as "binary 200000" in a
                    // comparison.
                    return events.push_back("binary " + std::to_string(event.data.size()));
                case Kind::ERROR:
                    return events.push_back("error");
                case Kind::CLOSED:
                    return events.push_back("closed " + std::to_string(event.code));
                }
            });
    }
    // Adds a further subscriber beside the one from Listen, so the same event can be both written
    // down and acted upon. The call is copied into the subscriber.
    template <class Call>
    static void On(Kind kind, WebSocket& socket, Call call)
    {
        socket.Events().Subscribe(
            [kind, call](const SocketEvent& event)
            {
                if (event.kind == kind)
                    call();
            });
    }

    bool WaitFor(const std::string& event)
    {
        // The whole list is searched, so an event told before this call counts as well. Whoever
        // waits for the same text twice must clear the list in between.
        return RunUntil([&] { return std::ranges::find(events, event) != events.end(); });
    }

    void ServeEcho()
    {
        LocalServer::SocketHandlers handlers;
        // Without a token in the address the greeting is "hello " with the space at its end, and
        // the tests expect it so.
        handlers.opened = [](const auto& peer, const LocalServer::Request& request)
        { peer->SendText("hello " + request.Field("token")); };
        handlers.received = [](const auto& peer, const std::string& message, bool isText)
        {
            if (message == "leave")
                peer->Close(4000, "as you wish");
            else
                isText ? peer->SendText(message) : peer->SendBinary(message);
        };
        handlers.closed = [this](const auto&) { ++closings; };
        server.Socket("/echo", handlers);
    }

    std::vector<std::string> events;
    std::atomic<int> closings = 0;
};

TEST_F(WebSocketTest, TellsWhatHappensInOrder)
{
    ServeEcho();
    // The plus in the query stands for a space, so the greeting must come back as "hello a b".
    WebSocket socket(server.SocketUrl("/echo?token=a+b"));
    Listen(socket);
    On(Kind::OPENED, socket,
       [&]
       {
           for (int i = 0; i < 3; ++i)
               socket.SendText(std::to_string(i));
           // More bytes than a 16-bit length can express, put between two texts to show that a
           // large message neither overtakes nor is overtaken.
           socket.SendBinary(std::string(200'000, '\0'));
           socket.SendText("leave");
       });
    socket.Connect();
    EXPECT_TRUE(WaitFor("closed 4000"));
    // "leave" has no echo, since the server answers it by closing. That makes seven entries.
    EXPECT_EQ(events, (std::vector<std::string>{"opened", "text hello a b", "text 0", "text 1", "text 2",
                                                "binary 200000", "closed 4000"}));
    EXPECT_FALSE(socket.IsOpen());

    // The old "closed 4000" would satisfy the next WaitFor at once. The subscriptions are still in
    // place, so the second connection must give seven entries again.
    events.clear();
    socket.Connect(); // Connects once more.
    EXPECT_TRUE(WaitFor("closed 4000"));
    EXPECT_EQ(events.size(), 7u);
}

TEST_F(WebSocketTest, AfterClosingOnlyTheClosingIsTold)
{
    ServeEcho();
    WebSocket socket(server.SocketUrl("/echo"));
    Listen(socket);
    On(Kind::TEXT, socket,
       [&]
       {
           // The server would echo this text, but Close follows in the same handler, so the echo
           // must not be told. Close without a code shows up as 1000.
           socket.SendText("too late to be heard");
           socket.Close();
       });
    socket.Connect();
    EXPECT_TRUE(WaitFor("closed 1000"));
    EXPECT_EQ(events, (std::vector<std::string>{"opened", "text hello ", "closed 1000"}));
    // The server counts the closing on its own side, perhaps later than the client tells it, so it
    // is awaited and not just compared.
    EXPECT_TRUE(RunUntil([&] { return closings == 1; }));
}

TEST_F(WebSocketTest, AHandlerMayDestroyItsSocket)
{
    ServeEcho();
    auto socket = std::make_unique<WebSocket>(server.SocketUrl("/echo"));
    On(Kind::OPENED, *socket,
       [&, name = std::string("a text too long to lie in the handler itself")]
       {
           // Destroys the socket while it is telling this very event. The name is read afterwards,
           // so the subscriber and its captures must outlive the socket until the call returns.
           socket = nullptr;
           events.push_back(name);
       });
    socket->Connect();
    EXPECT_TRUE(RunUntil([&] { return closings == 1; })) << "the server hears of it";
    EXPECT_EQ(events.size(), 1u);
}

TEST_F(WebSocketTest, BothSidesLearnWhenTheirMessagesWereTaken)
{
    std::shared_ptr<SocketEnd> visitor;
    std::atomic<bool> hasVisitor = false;
    std::atomic<int> received = 0;
    LocalServer::SocketHandlers handlers;
    handlers.opened = [&](const auto& peer, const LocalServer::Request&)
    {
        peer->SendText("one");
        peer->SendText("two");
        // The flag is set after the plain pointer. Once the test reads true, the pointer is
        // written and may be read; swapping the two lines would make that a race.
        visitor = peer;
        hasVisitor = true;
    };
    handlers.received = [&](const auto&, const std::string&, bool) { ++received; };
    server.Socket("/talk", handlers);
    WebSocket socket(server.SocketUrl("/talk"));
    Listen(socket);
    socket.Connect();
    // No frame runs here, so the connection has to progress without the world. The one step that
    // follows is enough for the socket to count as open.
    while (!WebSocket::IsIdle())
        std::this_thread::yield();
    world.Step();
    ASSERT_TRUE(socket.IsOpen());
    // The flag is asked first, which keeps the pointer from being followed while it is still
    // empty.
    while (!hasVisitor || !visitor->IsTaken())
        std::this_thread::yield();
    // The limit of 100 frames turns a lost text into a failed comparison instead of an endless
    // loop.
    for (int frame = 0; frame < 100 && events.size() < 3; ++frame)
        world.Step();
    EXPECT_EQ(events, (std::vector<std::string>{"opened", "text one", "text two"}));

    for (int i = 0; i < 100; ++i)
        socket.SendText("three");
    while (!WebSocket::IsIdle())
        std::this_thread::yield();
    // The count is read without further waiting: idle must mean that the server's handler has
    // already had all 100 texts.
    EXPECT_EQ(received, 100);
}

TEST_F(WebSocketTest, AFailureIsAnErrorAndAClosing)
{
    LocalServer::SocketHandlers handlers;
    handlers.admits = [](const LocalServer::Request& request) { return request.Field("token") == "good"; };
    server.Socket("/guarded", handlers);
    // In turn: a path with no handler, a token that admits refuses, a port where no server is
    // expected, an unencrypted address beyond this machine, the server's Url in place of its
    // SocketUrl, and no address at all.
    for (const std::string& url : {server.SocketUrl("/missing"), server.SocketUrl("/guarded?token=bad"),
                                   std::string("ws://127.0.0.1:1/"), std::string("ws://example.com/"),
                                   server.Url("/echo"), std::string("nonsense")})
    {
        SCOPED_TRACE(url);
        events.clear();
        WebSocket socket(url);
        Listen(socket);
        socket.Connect();
        // 1006 is the code for a connection that ended without a closing handshake. "opened" must
        // not appear before it.
        EXPECT_TRUE(WaitFor("closed 1006"));
        EXPECT_EQ(events, (std::vector<std::string>{"error", "closed 1006"}));
    }
}
}
