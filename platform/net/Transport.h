#pragma once

#include "platform/net/Asio.h"
#include "platform/net/Url.h"

#include <boost/beast/core/error.hpp>
#include <boost/beast/core/role.hpp>

#include <functional>
#include <memory>

namespace platform
{
// A connection, encrypted or not, behind one type: the library's large templates above it are
// compiled once. It has what they ask of a stream.
class Transport
{
public:
    using executor_type = Executor;
    using Handler = std::function<void(boost::system::error_code, size_t)>;

    class Layer
    {
    public:
        virtual ~Layer() = default;
        virtual Socket& LowestLayer() = 0;
        virtual void Read(asio::mutable_buffer into, Handler handler) = 0;
        virtual void Write(asio::const_buffer from, Handler handler) = 0;
    };

    explicit Transport(Socket socket);
    // Connects to the address's host; encrypted for wss and https, when the certificate must fit the host.
    static Async<Transport> Connect(Url url);

    Executor get_executor() { return _layer->LowestLayer().get_executor(); }

    template <class Buffers, class Token>
    void async_read_some(const Buffers& buffers, Token&& token)
    {
        asio::mutable_buffer into;
        for (auto one = asio::buffer_sequence_begin(buffers);
             one != asio::buffer_sequence_end(buffers) && into.size() == 0; ++one)
            into = *one;
        _layer->Read(into, Share(std::forward<Token>(token)));
    }

    // Sent in one piece: a short head that goes out alone would wait for its receipt.
    template <class Buffers, class Token>
    void async_write_some(const Buffers& buffers, Token&& token)
    {
        _outgoing.resize(std::min(asio::buffer_size(buffers), LARGEST_WRITE));
        asio::buffer_copy(asio::buffer(_outgoing), buffers);
        _layer->Write(asio::buffer(_outgoing), Share(std::forward<Token>(token)));
    }

    // Both sides have said all when this is called.
    template <class Token>
    friend void async_teardown(boost::beast::role_type, Transport& transport, Token&& token)
    {
        transport.Close();
        asio::post(transport.get_executor(),
                   [token = std::forward<Token>(token)]() mutable { token(boost::system::error_code()); });
    }
    friend void beast_close_socket(Transport& transport) { transport.Close(); }

private:
    static constexpr size_t LARGEST_WRITE = 64 << 10;

    explicit Transport(std::shared_ptr<Layer> layer) : _layer(std::move(layer)) {}
    void Close();

    // The library's handlers can only be moved.
    template <class Token>
    static Handler Share(Token&& token)
    {
        return [shared = std::make_shared<std::decay_t<Token>>(std::forward<Token>(token))](
                   boost::system::error_code error, size_t size) { (*shared)(error, size); };
    }

    std::shared_ptr<Layer> _layer;
    std::string _outgoing;
};
}
