#pragma once

#include "platform/net/SocketEnd.h"
#include "platform/time/Subject.h"

#include <memory>
#include <string>

namespace platform
{
class SocketLine;

struct SocketEvent
{
    enum class Kind
    {
        OPENED,
        TEXT,
        BINARY,
        ERROR,  // The closing follows.
        CLOSED, // Comes once for every Connect.
    };
    Kind kind;
    std::string data; // What was received, or what went wrong.
    int code = 0;     // The closing's code.
};

// A websocket connection to a server. All that it tells reaches the main thread early in a frame,
// in the order in which it happened; nothing is told once the socket has been destroyed. A handler
// may destroy it.
class WebSocket
{
public:
    explicit WebSocket(std::string url); // An address with wss, or ws as NetRules allow.
    ~WebSocket();
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;

    const Stream<SocketEvent>& Events() const { return _events; }

    // Whether none of this process's sockets is opening, and the servers have taken all that was sent. For a
    // world whose time isn't the real one, as HttpClient::IsIdle.
    static bool IsIdle();

    // Returns at once. Also connects again after a closing.
    void Connect();
    bool IsOpen() const { return _state == State::OPEN; }

    // Dropped unless it is open.
    void SendText(std::string text);
    void SendBinary(std::string bytes);
    // Only the closing is told from here on.
    void Close(int code = SocketEnd::NORMAL_CLOSURE, std::string reason = {});

private:
    enum class State
    {
        CLOSED,
        CONNECTING,
        OPEN,
        CLOSING,
    };
    friend class SocketLine;

    void LetGo();

    std::string _url;
    Subject<SocketEvent> _events;
    State _state = State::CLOSED;
    std::shared_ptr<SocketLine> _line; // The present connection's way to here.
    std::shared_ptr<SocketEnd> _end;   // Null unless it is open.
};
}
