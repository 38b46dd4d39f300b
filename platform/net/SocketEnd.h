#pragma once

#include <string>

namespace platform
{
// One end of an open websocket. For any thread; what is sent after the closing is dropped.
class SocketEnd
{
public:
    static constexpr int NORMAL_CLOSURE = 1000;
    static constexpr int GOING_AWAY = 1001;
    static constexpr int NO_CODE = 1005; // The other side closed without giving a code.
    static constexpr int BROKEN = 1006;  // The connection ended without a closing.

    virtual ~SocketEnd() = default;
    virtual void SendText(std::string text) = 0;
    virtual void SendBinary(std::string bytes) = 0;
    virtual void Close(int code = NORMAL_CLOSURE, std::string reason = {}) = 0;
    // Whether the other program has taken all that was sent. It is asked on the way, so look again until it
    // is so.
    virtual bool IsTaken() = 0;
};
}
