#include "platform/net/SocketPipe.h"

#include <boost/asio/redirect_error.hpp>
#include <boost/beast/core/buffers_to_string.hpp>
#include <boost/beast/core/flat_buffer.hpp>

namespace platform
{
namespace
{
namespace websocket = boost::beast::websocket;

constexpr std::chrono::seconds HANDSHAKE_TIME{30};
constexpr std::chrono::seconds SILENCE{60}; // After half of it the library asks with a ping.
constexpr size_t LONGEST_REASON = 123;
constexpr const char* QUESTION = "taken?"; // The library's own pings carry no text.
}

SocketPipe::SocketPipe(Transport transport) : _stream(std::move(transport))
{
    _stream.set_option(websocket::stream_base::timeout{HANDSHAKE_TIME, SILENCE, true});
    _stream.control_callback(
        [this](websocket::frame_type kind, boost::beast::string_view text)
        {
            if (kind == websocket::frame_type::pong && text == QUESTION)
                --_questions;
        });
}

Async<> SocketPipe::Ask(Url url)
{
    const std::string host = url.host + ':' + url.port;
    co_await _stream.async_handshake(host, url.target, ASYNC);
}

Async<> SocketPipe::Accept(Request request)
{
    co_await _stream.async_accept(request, ASYNC);
}

Async<int> SocketPipe::Read(Receiver receive)
{
    boost::system::error_code error;
    while (true)
    {
        boost::beast::flat_buffer buffer;
        co_await _stream.async_read(buffer, asio::redirect_error(ASYNC, error));
        if (error)
            break;
        receive(boost::beast::buffers_to_string(buffer.data()), _stream.got_text());
    }
    _hasEnded = true;
    // After a closing from this side, reading ends as aborted, but the answer has come.
    const int code = _stream.reason().code;
    if (error == websocket::error::closed || code != 0)
        co_return code ? code : NO_CODE;
    throw boost::system::system_error(error);
}

void SocketPipe::SendText(std::string text)
{
    Push({std::move(text), true});
}

void SocketPipe::SendBinary(std::string bytes)
{
    Push({std::move(bytes)});
}

void SocketPipe::Close(int code, std::string reason)
{
    reason.resize(std::min(reason.size(), LONGEST_REASON));
    Push({std::move(reason), false, static_cast<uint16_t>(code)});
}

bool SocketPipe::IsTaken()
{
    if (_hasEnded)
        return true;
    if (!_isAsked)
    {
        ++_questions;
        Push({.isQuestion = true});
    }
    return _questions == 0;
}

// The order is settled here. Posted one by one, those of the network's own thread would come after those that
// other threads post meanwhile.
void SocketPipe::Push(Message message)
{
    {
        std::lock_guard lock(_lock);
        if (!message.closing)
            _isAsked = message.isQuestion;
        _messages.push_back(std::move(message));
        if (std::exchange(_isWriting, true))
            return;
    }
    asio::co_spawn(_stream.get_executor(), WriteAll(shared_from_this()), asio::detached);
}

std::vector<SocketPipe::Message> SocketPipe::TakeMessages()
{
    std::lock_guard lock(_lock);
    _isWriting = !_messages.empty();
    return std::exchange(_messages, {});
}

// What can't be written any more is dropped: the reading side sees the connection end.
Async<> SocketPipe::WriteAll(std::shared_ptr<SocketPipe> self)
{
    boost::system::error_code error;
    for (auto messages = self->TakeMessages(); !messages.empty(); messages = self->TakeMessages())
    {
        for (const Message& next : messages)
        {
            if (!error)
                error = co_await self->Write(next);
        }
    }
}

Async<boost::system::error_code> SocketPipe::Write(const Message& message)
{
    boost::system::error_code error;
    if (message.closing)
    {
        // While a callback waits for pongs, the library reads a closing in two steps. An own closing that
        // begins between them waits for the reading, which waits for it.
        _stream.control_callback();
        const auto code = static_cast<websocket::close_code>(message.closing);
        const websocket::close_reason reason(code, message.bytes.c_str());
        co_await _stream.async_close(reason, asio::redirect_error(ASYNC, error));
        co_return websocket::error::closed;
    }
    if (message.isQuestion)
        co_await _stream.async_ping(QUESTION, asio::redirect_error(ASYNC, error));
    else
    {
        _stream.text(message.isText);
        co_await _stream.async_write(asio::buffer(message.bytes), asio::redirect_error(ASYNC, error));
    }
    co_return error;
}
}
