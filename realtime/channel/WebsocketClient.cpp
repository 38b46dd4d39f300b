/*
 * Runs the one realtime connection. CO_Connect lets a running attempt finish, then Connect fetches
 * a token, opens the socket and waits until Hear has changed _status. End counts up _partings, and
 * the routines compare that count after their waits, so that an attempt stops when somebody has
 * disconnected meanwhile. KeepAlive runs from the constructor on, across all connections.
 */
#include "realtime/channel/WebsocketClient.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/Answer.h"
#include "framework/ui/popups/PopupSimple.h"
#include "platform/net/WebSocket.h"
#include "platform/scene/Global.h"
#include "platform/time/Clock.h"
#include "realtime/ports/GuildChannelPort.h"
#include "realtime/ports/VersusChannelPort.h"

namespace game
{
using platform::Clock;
using platform::Routine;
using platform::SocketEvent;
using platform::Task;
using platform::Until;
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
constexpr int TOKEN_REQUESTS = 4;
constexpr double OPENING_SECONDS = 6;
constexpr double GIVE_UP_SECONDS = 3;
constexpr int HEARTBEAT_MS = 10'000;
}

WebsocketClient& WebsocketClient::Instance()
{
    static platform::SessionGlobal<WebsocketClient> instance;
    return *instance;
}

WebsocketClient::WebsocketClient()
{
    _tasks.Start([this] { return KeepAlive(); });
}

WebsocketClient::~WebsocketClient()
{
    _tasks.Abandon();
}

bool WebsocketClient::IsConnected() const
{
    // The socket is asked as well, because _status stays CONNECTED until the closing is heard.
    return _socket && _socket->IsOpen() && _status > EStatus::DISCONNECTED;
}

Routine WebsocketClient::CO_Connect(RealTimeAddress::EType type)
{
    const int before = _partings;
    // A loop, since another waiting caller may have started the next attempt before this one goes
    // on.
    while (_connecting && !_connecting->IsDone())
        co_await *_connecting;
    if (_partings != before)
        co_return; // Whoever asked has gone meanwhile.
    // FriendMatch and Chatting share one address, so changing between them keeps the connection.
    if (IsConnected() && Address()->Item(type) == _server)
        co_return;
    constexpr double PAUSE_SECONDS = 1;
    if (!IsConnected() && _lastConnectTime && _lastConnectTime->Age().TotalSeconds() < PAUSE_SECONDS)
        co_return; // The player has just been told that it can't be had.
    if (IsConnected())
    {
        // Who subscribed for the new connection must not take the end of the old one for his own.
        LetGo();
        // Unlike End, this leaves _partings alone, so callers who still wait for a connection are
        // not turned away.
        _listeners.RaiseToJoined(&IWebsocketEvent::OnDisconnected);
    }
    _connecting = _tasks.Start([&] { return Connect(type); });
    co_await *_connecting;
}

Task<> WebsocketClient::Connect(RealTimeAddress::EType type)
{
    const int before = _partings;
    const std::string token = co_await AskForToken();
    if (_partings != before)
        co_return;
    // No socket has been opened yet and no time is noted, so this failure does not hold up the
    // next attempt.
    if (IsNullOrEmpty(token) || !Address() || !Address()->IsValid())
    {
        VersusChannelPort::Current().HideSearch();
        PopupSimple::Alert({Locale("E_NETWORK_ERROR"), EAlertPicture::Offline});
        co_return;
    }
    Open(Address()->Item(type), token);
    // Goes on as soon as the socket has opened or closed, or after six seconds without either.
    co_await Until([this] { return _status != EStatus::CONNECTING; }, OPENING_SECONDS, Clock::Now);
    if (_partings != before)
        co_return;
    if (!IsConnected())
        GiveUp();
    // Has to follow GiveUp, whose Disconnect resets the time. Only then is a call 0.4 seconds
    // after a failure turned away, while one after 1.2 seconds tries again.
    _lastConnectTime = platform::RunningTime::Now();
}

Task<std::string> WebsocketClient::AskForToken()
{
    struct Issued
    {
        std::string token;
        bool isNew;
    };
    Issued issued;
    // A failed request yields an empty token, so it is repeated, up to four times in all.
    for (int request = 0; request < TOKEN_REQUESTS && IsNullOrEmpty(issued.token); ++request)
        issued = co_await AwaitGame<Issued>([this](const auto& done) { _tokens.GetTokenAsync(done); });
    co_return issued.token;
}

void WebsocketClient::Open(const std::string& server, const std::string& token)
{
    _server = server;
    // Set before the socket connects, because Hear judges a closing by it: while CONNECTING it is
    // a failed attempt, later the end of a connection.
    _status = EStatus::CONNECTING;
    _socket = std::make_unique<platform::WebSocket>(
        platform::Format("{0}?token={1}&game_id={2}&vsn={3}", server, token, "game_app_id", "2.0.0"));
    _socket->Events().Subscribe([this](const SocketEvent& event) { Hear(event); });
    _socket->Connect();
}

void WebsocketClient::Hear(const SocketEvent& event)
{
    switch (event.kind)
    {
    case SocketEvent::Kind::OPENED:
        _status = EStatus::CONNECTED;
        // Opening counts as a sign of life; otherwise KeepAlive could end a new connection at its
        // first look.
        _isHeard = true;
        return _listeners.TellTurn(&IWebsocketEvent::OnConnected,
                                   "[ChatWebSocketClient] OnConnectedWebSocket:");
    case SocketEvent::Kind::TEXT:
    case SocketEvent::Kind::BINARY:
        return Receive(event.data);
    case SocketEvent::Kind::ERROR:
        return _listeners.Raise(&IWebsocketEvent::OnError, event.data);
    case SocketEvent::Kind::CLOSED:
        if (_status == EStatus::CONNECTING)
            _status = EStatus::FAILED_CONNECTION; // Connect goes on from here.
        else
            End("[ChatWebSocketClient] OnCloseWebSocket");
    }
}

// The servers can't be reached: the token may be to blame.
void WebsocketClient::GiveUp()
{
    _tokens.InitExpire();
    PopupSimple::ForceAlert({Locale("E_REALTIME_SERVER"), EAlertPicture::Offline});
    VersusChannelPort::Current().Disconnect(true);
    GuildChannelPort::Current().Disconnect();
    // If one of the ports has disconnected already, End finds DISCONNECTED and tells nobody a
    // second time.
    Disconnect();
}

void WebsocketClient::Disconnect()
{
    End("[ChatWebSocketClient] Disconnect:");
}

void WebsocketClient::End(std::string_view words)
{
    // Counted even without a connection, since an attempt may still be waiting for its token and
    // has to learn of it.
    ++_partings;
    if (_status == EStatus::DISCONNECTED)
        return;
    // Comes before the listeners are told, so they find the connection gone and may ask for a new
    // one at once.
    LetGo();
    _listeners.TellTurn(&IWebsocketEvent::OnDisconnected, words);
}

void WebsocketClient::LetGo()
{
    _status = EStatus::DISCONNECTED;
    _lastConnectTime.reset(); // Who comes back within the second is let in.
    _socket = nullptr;
    _topics.Clear();
    _members.Clear();
    _userData.clear();
}

// The servers close a connection on which nothing is said for a minute, and a broken one may look
// open for longer than that.
Task<> WebsocketClient::KeepAlive()
{
    while (true)
    {
        co_await platform::Delay(HEARTBEAT_MS);
        if (!IsConnected())
            continue;
        // Reading the flag also lowers it. If it is up at second 10, a heartbeat goes out; if it
        // is still down at second 20, the connection is ended.
        if (std::exchange(_isHeard, false))
            SendPacket(std::nullopt, "phoenix", ENetEvent::heartbeat);
        else
            Disconnect();
    }
}

Routine WebsocketClient::WaitOnConnect()
{
    // Has no time limit, unlike the two waits below.
    co_await Until([this] { return IsConnected(); });
}

Routine WebsocketClient::CO_WaitForWebsocketServer()
{
    // Also ends when time runs out, so the caller has to ask IsConnected afterwards.
    co_await Until([this] { return IsConnected(); }, GIVE_UP_SECONDS, Clock::Now);
}

Routine WebsocketClient::CO_WaitForJoinTopic(std::string topic)
{
    // The topic is taken by value, so it lives as long as the routine whose condition refers to
    // it.
    co_await Until([&] { return IsJoined(topic); }, GIVE_UP_SECONDS, Clock::Now);
}
}
