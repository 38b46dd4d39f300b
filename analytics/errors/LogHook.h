#pragma once

#include "platform/device/Log.h"

#include <optional>

namespace game
{
// A listener of the log that is hooked once at most, and never longer than its owner lives.
class LogHook
{
public:
    explicit LogHook(platform::Log::Listener listener) : _listener(std::move(listener)) {}
    LogHook(const LogHook&) = delete;
    LogHook& operator=(const LogHook&) = delete;
    ~LogHook() { Set(false); }

    bool IsOn() const { return _id.has_value(); }
    void Set(bool on)
    {
        if (_id)
            platform::Log::StopListening(*_id);
        _id = on ? std::optional(platform::Log::Listen(_listener)) : std::nullopt;
    }

private:
    platform::Log::Listener _listener;
    std::optional<int> _id;
};
}
