#include "platform/net/WebSocket.h"

#include "platform/net/SocketPipe.h"
#include "platform/net/Url.h"
#include "platform/time/MainThread.h"

namespace platform
{
namespace
{
IoThread& NetworkThread()
{
    static auto* thread = new IoThread; // sockets may outlive every static
    static const std::unique_ptr<IoThread, void (*)(IoThread*)> STOP(thread,
                                                                     [](IoThread* it) { it->Stop(); });
    return *thread;
}
}

// Carries what a connection tells from the network's thread to its socket, if that still listens.
class SocketLine : public std::enable_shared_from_this<SocketLine>
{
public:
    explicit SocketLine(WebSocket* listener) : socket(listener) {}

    void Open(std::shared_ptr<SocketEnd> end)
    {
        MainThread::Post(
            [line = shared_from_this(), end = std::move(end)]
            {
                WebSocket* socket = line->socket;
                if (!socket || socket->_state == WebSocket::State::CLOSING)
                    return end->Close(SocketEnd::GOING_AWAY);
                socket->_end = end;
                socket->_state = WebSocket::State::OPEN;
                Call(socket->onOpened);
            });
    }

    void Receive(std::string message, bool isText)
    {
        Tell([message = std::move(message), isText](WebSocket& to)
             { Call(isText ? to.onText : to.onBinary, message); });
    }

    void Fail(std::string reason)
    {
        Tell([reason = std::move(reason)](WebSocket& to) { Call(to.onError, reason); });
    }

    void Close(int code)
    {
        MainThread::Post(
            [line = shared_from_this(), code]
            {
                if (!line->socket)
                    return;
                WebSocket& closed = *line->socket;
                closed.LetGo();
                Call(closed.onClosed, code);
            });
    }

    WebSocket* socket; // for the main thread only; none once it has let go

private:
    void Tell(std::function<void(WebSocket&)> event)
    {
        MainThread::Post(
            [line = shared_from_this(), event = std::move(event)]
            {
                if (line->socket && line->socket->_state != WebSocket::State::CLOSING)
                    event(*line->socket);
            });
    }

    template <class Handler, class... Args>
    static void Call(const Handler& handler, const Args&... args)
    {
        // The handler may destroy the socket, and itself with it.
        const Handler held = handler;
        if (held)
            held(args...);
    }
};

namespace
{
// Gives the closing's code.
Async<int> Converse(std::string address, std::shared_ptr<SocketLine> line)
{
    if (const std::string refusal = NetRules::Refusal(address); !refusal.empty())
        throw std::runtime_error(refusal);
    const Url url = *Url::Parse(address);
    if (url.scheme != "wss" && url.scheme != "ws")
        throw std::runtime_error("No websocket address: " + address);

    const auto pipe = std::make_shared<SocketPipe>(co_await Transport::Connect(url));
    co_await pipe->Ask(url);
    line->Open(pipe);
    co_return co_await pipe->Read([line](std::string message, bool isText)
                                  { line->Receive(std::move(message), isText); });
}

Async<> Run(std::string address, std::shared_ptr<SocketLine> line)
{
    int code = SocketEnd::BROKEN;
    try
    {
        code = co_await Converse(address, line);
    }
    catch (const std::exception& error)
    {
        line->Fail(error.what());
    }
    line->Close(code);
}
}

WebSocket::WebSocket(std::string url) : _url(std::move(url)) {}

WebSocket::~WebSocket()
{
    LetGo();
}

void WebSocket::LetGo()
{
    if (_end)
        _end->Close(SocketEnd::GOING_AWAY); // does nothing if it is closed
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
    if (_end)
        _end->Close(code, std::move(reason));
    _state = State::CLOSING;
}
}
