#pragma once

#include "platform/net/SocketEnd.h"
#include "platform/net/Transport.h"

#include <boost/beast/http/string_body.hpp>
#include <boost/beast/websocket/stream.hpp>

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

namespace platform
{
// An open websocket of either side: reads until the end, writes one message after the other.
class SocketPipe final : public SocketEnd, public std::enable_shared_from_this<SocketPipe>
{
public:
    using Request = boost::beast::http::request<boost::beast::http::string_body>;
    using Receiver = std::function<void(std::string message, bool isText)>;

    explicit SocketPipe(Transport transport);

    // One of the two opens it.
    Async<> Ask(Url url);
    Async<> Accept(Request request);
    // Reads until the other side closes or the connection breaks; gives the closing's code. The library
    // answers pings meanwhile.
    Async<int> Read(Receiver receive);

    void SendText(std::string text) override;
    void SendBinary(std::string bytes) override;
    void Close(int code, std::string reason) override;
    bool IsTaken() override;

private:
    struct Message
    {
        std::string bytes{};
        bool isText = false;
        uint16_t closing = 0;    // If set, it closes with this code, and the bytes are the reason.
        bool isQuestion = false; // Asks whether the messages before it were taken.
    };

    void Push(Message message);
    std::vector<Message> TakeMessages();
    static Async<> WriteAll(std::shared_ptr<SocketPipe> self);
    Async<boost::system::error_code> Write(const Message& message);

    boost::beast::websocket::stream<Transport, false> _stream;

    std::mutex _lock; // For the two below.
    std::vector<Message> _messages;
    bool _isWriting = false;

    // Any thread may use these.
    std::atomic<bool> _isAsked = true; // True if no message was sent since the last question.
    std::atomic<int> _questions = 0;   // How many are not answered yet.
    std::atomic<bool> _hasEnded = false;
};
}
