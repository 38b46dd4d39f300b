/*
 * Runs each websocket connection as a coroutine on one network thread and brings what it tells
 * back to the main thread. Connect makes a SocketLine and starts Run, which checks the address,
 * connects, opens the pipe and reads until the end; the line posts each event to the main thread.
 * The socket's state, its end and the line's pointer to it are touched only there, so they need no
 * lock. LetGo cuts the line, after which posts still under way find no socket and do nothing.
 */
#include "platform/net/WebSocket.h"

#include "platform/net/SocketPipe.h"
#include "platform/net/Url.h"
#include "platform/time/MainThread.h"

#include <atomic>
#include <set>

namespace platform
{
namespace
{
IoThread& NetworkThread()
{
    static auto* thread = new IoThread; // Sockets may outlive every static.
    // Its deleter stops the thread when the statics end but doesn't delete the object, which late
    // sockets may still use.
    static const std::unique_ptr<IoThread, void (*)(IoThread*)> STOP(thread,
                                                                     [](IoThread* it) { it->Stop(); });
    return *thread;
}

// Counts connections from Connect until they have opened or failed. Raised on the main thread,
// lowered on the network's.
std::atomic<int> opening = 0;

// Those that exist, for the main thread.
std::set<const WebSocket*>& Sockets()
{
    static auto* sockets = new std::set<const WebSocket*>; // Some sockets outlive every static.
    return *sockets;
}
}

// Carries what a connection tells from the network's thread to its socket, if that still listens.
class SocketLine : public std::enable_shared_from_this<SocketLine>
{
public:
    explicit SocketLine(WebSocket* listener) : socket(listener) { ++opening; }

    void Open(std::shared_ptr<SocketEnd> end)
    {
        MainThread::Post(
            [line = shared_from_this(), end = std::move(end)]
            {
                WebSocket* socket = line->socket;
                // The socket was let go or closed while the connection was still being made, so
                // the new end is closed at once.
                if (!socket || socket->_state == WebSocket::State::CLOSING)
                    return end->Close(SocketEnd::GOING_AWAY);
                socket->_end = end;
                socket->_state = WebSocket::State::OPEN;
                // Comes last, since a handler may destroy the socket.
                socket->_events.Send({SocketEvent::Kind::OPENED, {}});
            });
        // Lowered after the post, so that whoever sees zero finds the event already queued.
        EndOpening();
    }

    void Tell(SocketEvent::Kind kind, std::string data)
    {
        MainThread::Post(
            [line = shared_from_this(), event = SocketEvent{kind, std::move(data)}]
            {
                if (line->socket && line->socket->_state != WebSocket::State::CLOSING)
                    line->socket->_events.Send(event);
            });
    }

    void Close(int code)
    {
        MainThread::Post(
            [line = shared_from_this(), code]
            {
                if (!line->socket)
                    return;
                WebSocket& closed = *line->socket;
                // Let go before the event is sent: a handler may call Connect, and a later LetGo
                // would cut off the new connection.
                closed.LetGo();
                closed._events.Send({SocketEvent::Kind::CLOSED, {}, code});
            });
        EndOpening();
    }

    WebSocket* socket; // For the main thread only. Null once the socket has let go.

private:
    void EndOpening()
    {
        // Close follows Open on a connection that succeeded, and comes alone on one that failed;
        // the exchange lowers the count once in both cases.
        if (std::exchange(_isOpening, false))
            --opening;
    }

    bool _isOpening = true; // For the network's thread.
};

namespace
{
// Gives the closing's code.
Async<int> Converse(std::string address, std::shared_ptr<SocketLine> line)
{
    if (const std::string refusal = NetRules::Refusal(address); !refusal.empty())
        throw std::runtime_error(refusal);
    // Refusal has already turned away what can't be parsed, so there is a value here.
    const Url url = *Url::Parse(address);
    if (url.scheme != "wss" && url.scheme != "ws")
        throw std::runtime_error("No websocket address: " + address);

    const auto pipe = std::make_shared<SocketPipe>(co_await Transport::Connect(url));
    co_await pipe->Ask(url);
    // Before the reading starts, so that OPENED is posted ahead of the first message.
    line->Open(pipe);
    co_return co_await pipe->Read(
        [line](std::string message, bool isText)
        { line->Tell(isText ? SocketEvent::Kind::TEXT : SocketEvent::Kind::BINARY, std::move(message)); });
}

Async<> Run(std::string address, std::shared_ptr<SocketLine> line)
{
    // Stays if Converse throws. The error is then told first and the closing after it.
    int code = SocketEnd::BROKEN;
    try
    {
        code = co_await Converse(address, line);
    }
    catch (const std::exception& error)
    {
        line->Tell(SocketEvent::Kind::ERROR, error.what());
    }
    line->Close(code);
}
}

WebSocket::WebSocket(std::string url) : _url(std::move(url))
{
    Sockets().insert(this);
}

WebSocket::~WebSocket()
{
    Sockets().erase(this);
    LetGo();
}

bool WebSocket::IsIdle()
{
    // A socket without an end has nothing to wait for here: while it connects, the count covers
    // it.
    return opening == 0 && std::ranges::all_of(Sockets(), [](const WebSocket* socket)
                                               { return !socket->_end || socket->_end->IsTaken(); });
}

void WebSocket::LetGo()
{
    if (_end)
        _end->Close(SocketEnd::GOING_AWAY); // Does nothing if it is closed.
    _end = nullptr;
    if (_line)
        _line->socket = nullptr;
    _line = nullptr;
    _state = State::CLOSED;
}

void WebSocket::Connect()
{
    LetGo();
    _state = State::CONNECTING;
    // Every connection gets its own line, so that late posts of the former one can't reach the
    // socket.
    _line = std::make_shared<SocketLine>(this);
    NetworkThread().Start(Run(_url, _line));
}

void WebSocket::SendText(std::string text)
{
    if (IsOpen())
        _end->SendText(std::move(text));
}

void WebSocket::SendBinary(std::string bytes)
{
    if (IsOpen())
        _end->SendBinary(std::move(bytes));
}

void WebSocket::Close(int code, std::string reason)
{
    if (_state == State::CLOSED)
        return;
    // Null while connecting; Open then sees CLOSING and closes the end when it arrives.
    if (_end)
        _end->Close(code, std::move(reason));
    _state = State::CLOSING;
}
}
