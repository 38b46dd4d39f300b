#pragma once

#include "platform/net/Asio.h"
#include "platform/net/SocketEnd.h"

#include <deque>
#include <functional>
#include <memory>
#include <string>

namespace platform
{
// An open websocket of either side: reads until the end, writes one message after the other.
// `Stream` is Beast's websocket stream over a plain or an encrypted connection.
template <class Stream>
class SocketPipe final : public SocketEnd, public std::enable_shared_from_this<SocketPipe<Stream>>
{
public:
    using Receiver = std::function<void(std::string message, bool isText)>;

    explicit SocketPipe(Stream stream) : _stream(std::move(stream)) {}

    // Until the other side closes or the connection breaks; gives the closing's code. The library
    // answers pings meanwhile.
    awaitable<int> Read(Receiver receive)
    {
        const auto self = this->shared_from_this();
        boost::system::error_code error;
        while (true)
        {
            beast::flat_buffer buffer;
            co_await _stream.async_read(buffer, asio::redirect_error(use_awaitable, error));
            if (error)
                break;
            receive(beast::buffers_to_string(buffer.data()), _stream.got_text());
        }
        // After a closing from this side, reading ends as aborted, but the answer has come.
        const int code = _stream.reason().code;
        if (error == websocket::error::closed || code != 0)
            co_return code ? code : NO_CODE;
        throw boost::system::system_error(error);
    }

    void SendText(std::string text) override { Push({std::move(text), true}); }
    void SendBinary(std::string bytes) override { Push({std::move(bytes)}); }
    void Close(int code, std::string reason) override
    {
        reason.resize(std::min(reason.size(), LONGEST_REASON));
        Push({std::move(reason), false, static_cast<uint16_t>(code)});
    }

private:
    static constexpr size_t LONGEST_REASON = 123;

    struct Message
    {
        std::string bytes;
        bool isText = false;
        uint16_t closing = 0; // the code; the bytes are the reason then
    };

    void Push(Message message)
    {
        asio::post(_stream.get_executor(),
                   [self = this->shared_from_this(), message = std::move(message)]() mutable
                   {
                       self->_messages.push_back(std::move(message));
                       if (self->_messages.size() == 1)
                           asio::co_spawn(self->_stream.get_executor(), Write(self), asio::detached);
                   });
    }

    // What can't be written any more is dropped: the reading side sees the connection end.
    static awaitable<void> Write(std::shared_ptr<SocketPipe> self)
    {
        boost::system::error_code error;
        auto& stream = self->_stream;
        for (auto& messages = self->_messages; !messages.empty(); messages.pop_front())
        {
            const Message& next = messages.front();
            if (error)
                continue;
            if (next.closing)
            {
                const websocket::close_reason reason(static_cast<websocket::close_code>(next.closing),
                                                     next.bytes.c_str());
                co_await stream.async_close(reason, asio::redirect_error(use_awaitable, error));
                error = websocket::error::closed;
                continue;
            }
            stream.text(next.isText);
            co_await stream.async_write(asio::buffer(next.bytes), asio::redirect_error(use_awaitable, error));
        }
    }

    Stream _stream;
    std::deque<Message> _messages; // the first is being written
};
}
