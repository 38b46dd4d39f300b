#include "platform/net/WebSocket.h"

#include "platform/net/SocketPipe.h"
#include "platform/net/Url.h"
#include "platform/time/MainThread.h"

#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl/host_name_verification.hpp>
#include <boost/beast/ssl/ssl_stream.hpp>
#include <boost/beast/websocket/ssl.hpp>

namespace platform
{
namespace
{
constexpr std::chrono::seconds CONNECT_TIME{30};
constexpr std::chrono::seconds SILENCE{60}; // after half of it the library asks with a ping

using PlainStream = websocket::stream<beast::tcp_stream, false>;
using SecureStream = websocket::stream<beast::ssl_stream<beast::tcp_stream>, false>;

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

    // By copy: the handler may destroy the socket, and itself with it.
    template <class Handler, class... Args>
    static void Call(Handler handler, const Args&... args)
    {
        if (handler)
            handler(args...);
    }
};

namespace
{
awaitable<void> ConnectTo(beast::tcp_stream& stream, const Url& url)
{
    tcp::resolver resolver(stream.get_executor());
    const auto addresses = co_await resolver.async_resolve(url.host, url.port, use_awaitable);
    stream.expires_after(CONNECT_TIME);
    co_await stream.async_connect(addresses, use_awaitable);
}

// Gives the closing's code.
template <class Stream>
awaitable<int> Converse(Stream stream, const Url& url, SocketLine& line)
{
    beast::get_lowest_layer(stream).expires_never();
    stream.set_option(websocket::stream_base::timeout{CONNECT_TIME, SILENCE, true});
    const std::string host = url.host + ':' + url.port;
    co_await stream.async_handshake(host, url.target, use_awaitable);

    const auto pipe = std::make_shared<SocketPipe<Stream>>(std::move(stream));
    line.Open(pipe);
    co_return co_await pipe->Read([&line](std::string message, bool isText)
                                  { line.Receive(std::move(message), isText); });
}

awaitable<int> RunPlain(const Url& url, SocketLine& line)
{
    PlainStream stream(co_await asio::this_coro::executor);
    co_await ConnectTo(stream.next_layer(), url);
    co_return co_await Converse(std::move(stream), url, line);
}

awaitable<int> RunSecure(const Url& url, SocketLine& line)
{
    asio::ssl::context context(asio::ssl::context::tls_client);
    context.set_default_verify_paths();
    context.set_verify_mode(asio::ssl::verify_peer);
    context.set_verify_callback(asio::ssl::host_name_verification(url.host));

    SecureStream stream(co_await asio::this_coro::executor, context);
    auto& encryption = stream.next_layer();
    SSL_set_tlsext_host_name(encryption.native_handle(), url.host.c_str());
    co_await ConnectTo(encryption.next_layer(), url);
    co_await encryption.async_handshake(asio::ssl::stream_base::client, use_awaitable);
    co_return co_await Converse(std::move(stream), url, line);
}

awaitable<void> Run(std::string address, std::shared_ptr<SocketLine> line)
{
    int code = SocketEnd::BROKEN;
    try
    {
        if (const std::string refusal = NetRules::Refusal(address); !refusal.empty())
            throw std::runtime_error(refusal);
        const Url url = *Url::Parse(address);
        if (url.scheme == "wss")
            code = co_await RunSecure(url, *line);
        else if (url.scheme == "ws")
            code = co_await RunPlain(url, *line);
        else
            throw std::runtime_error("No websocket address: " + address);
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
    asio::co_spawn(NetworkThread().Context(), Run(_url, _line), asio::detached);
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
