#pragma once

#include "platform/data/DateTime.h"
#include "platform/device/Log.h"

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Log lines that tell the seconds since the one before: what takes long in a start-up.
class TimeDiffLogger
{
public:
    struct LogData
    {
        int Id = -1; // Counts from 1 after each Init.
        platform::DateTime Time;
        std::string Message;
        platform::LogType Type = platform::LogType::EXCEPTION;

        std::string ToString() const;
    };

    static TimeDiffLogger& Instance();

    std::string Key = DEFAULT_KEY;
    void Init(std::string_view key = DEFAULT_KEY);
    void Clear() { Init(); }

    // All give the line that they write.
    std::string Log(std::string message);
    std::string LogWarning(std::string message);

    // ---- Given by the interface, not used by the game
    std::string LogError(std::string message);

private:
    static constexpr const char* DEFAULT_KEY = "TIME_DIFF_LOGGER";

    std::string Add(std::string message, platform::LogType type);

    std::vector<LogData> _logs;
};
}
