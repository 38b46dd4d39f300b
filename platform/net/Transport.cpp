/*
 * Puts a plain TCP socket and a TLS stream behind the same Layer, so that the code above reads and
 * writes without knowing which it has. Connect resolves the host, picks the layer by the scheme,
 * connects its lowest socket and, for a secure one, shakes hands before it gives the Transport
 * out. Copies of a Transport share one layer, so closing one closes the connection for the others
 * too.
 */
#include "platform/net/Transport.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/ssl.hpp>

namespace platform
{
namespace
{
constexpr std::chrono::seconds CONNECT_TIME{30};

class PlainLayer final : public Transport::Layer
{
public:
    explicit PlainLayer(Socket socket) : _socket(std::move(socket)) {}

    Socket& LowestLayer() override { return _socket; }
    void Read(asio::mutable_buffer into, Transport::Handler handler) override
    {
        _socket.async_read_some(into, std::move(handler));
    }
    void Write(asio::const_buffer from, Transport::Handler handler) override
    {
        _socket.async_write_some(from, std::move(handler));
    }

private:
    Socket _socket;
};

class SecureLayer final : public Transport::Layer
{
public:
    SecureLayer(Socket socket, const std::string& host) : _stream(std::move(socket), _context)
    {
        _context.set_default_verify_paths();
        // The stream took over the context's verify mode when it was made, so the mode is set on
        // the stream itself.
        _stream.set_verify_mode(asio::ssl::verify_peer);
        _stream.set_verify_callback(asio::ssl::host_name_verification(host));
        // Names the host in the handshake, so that a server with several hosts can choose the
        // fitting certificate.
        SSL_set_tlsext_host_name(_stream.native_handle(), host.c_str());
    }

    Async<> ShakeHands() { co_await _stream.async_handshake(asio::ssl::stream_base::client, ASYNC); }

    Socket& LowestLayer() override { return _stream.next_layer(); }
    void Read(asio::mutable_buffer into, Transport::Handler handler) override
    {
        _stream.async_read_some(into, std::move(handler));
    }
    void Write(asio::const_buffer from, Transport::Handler handler) override
    {
        _stream.async_write_some(from, std::move(handler));
    }

private:
    // Must stand before _stream: members are made in this order, and the stream is built from the
    // context.
    asio::ssl::context _context{asio::ssl::context::tls_client};
    asio::ssl::stream<Socket> _stream;
};
}

Transport::Transport(Socket socket) : _layer(std::make_shared<PlainLayer>(std::move(socket))) {}

void Transport::Close()
{
    boost::system::error_code ignored;
    _layer->LowestLayer().shutdown(Socket::shutdown_both, ignored);
    _layer->LowestLayer().close(ignored);
}

Async<Transport> Transport::Connect(Url url)
{
    const Executor executor = co_await asio::this_coro::executor;
    asio::ip::basic_resolver<asio::ip::tcp, Executor> resolver(executor);
    const auto addresses = co_await resolver.async_resolve(url.host, url.port, ASYNC);

    const bool isSecure = url.scheme == "wss" || url.scheme == "https";
    // Kept under its own type as well, because ShakeHands isn't part of Layer.
    const auto secure = isSecure ? std::make_shared<SecureLayer>(Socket(executor), url.host) : nullptr;
    Transport transport(secure ? std::shared_ptr<Layer>(secure)
                               : std::make_shared<PlainLayer>(Socket(executor)));

    // Limits connecting and the handshake together, but not the resolving above. When it fires,
    // closing the socket makes the pending step fail. If Connect ends first, the timer's
    // destruction cancels the wait, and the handler gets an error and leaves the connection alone.
    Timer timer(executor, CONNECT_TIME);
    timer.async_wait(
        [transport](boost::system::error_code stopped) mutable
        {
            if (!stopped)
                transport.Close();
        });
    co_await asio::async_connect(transport._layer->LowestLayer(), addresses, ASYNC);
    // A small message doesn't wait until the one before it has been confirmed.
    transport._layer->LowestLayer().set_option(asio::ip::tcp::no_delay(true));
    if (secure)
        co_await secure->ShakeHands();
    co_return transport;
}
}
