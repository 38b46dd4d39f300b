/*
 * Keeps a list of timed entries and writes each with the seconds that passed since the one before.
 * The log methods differ only in their level: Add stores the entry and builds the line, which they
 * write and return. Init empties the list, so that numbers and differences start afresh.
 */
#include "framework/core/log/TimeDiffLogger.h"

#include "framework/core/text/StringHelper.h"
#include "platform/scene/Global.h"
#include "platform/time/PhoneTime.h"

namespace game
{
using platform::LogType;

std::string TimeDiffLogger::LogData::ToString() const
{
    return StringHelper::Format("{0}: {1} ({2})", Id, Message, Time.ToText("HH:mm:ss.fff"));
}

TimeDiffLogger& TimeDiffLogger::Instance()
{
    static platform::Global<TimeDiffLogger> instance;
    return *instance;
}

void TimeDiffLogger::Init(std::string_view key)
{
    _logs.clear();
    Key = key;
}

std::string TimeDiffLogger::Log(std::string message)
{
    const std::string line = Add(std::move(message), LogType::INFO);
    platform::Log::Info(line);
    return line;
}

std::string TimeDiffLogger::LogWarning(std::string message)
{
    const std::string line = Add(std::move(message), LogType::WARNING);
    platform::Log::Warning(line);
    return line;
}

std::string TimeDiffLogger::LogError(std::string message)
{
    const std::string line = Add(std::move(message), LogType::ERROR);
    platform::Log::Error(line);
    return line;
}

std::string TimeDiffLogger::Add(std::string message, LogType type)
{
    const auto now = platform::PhoneTime::Now().Calendar();
    // Must be worked out before the push: afterwards back() would be the new entry and the
    // difference 0. The first entry has none before it and shows 0.
    const double difference = _logs.empty() ? 0 : (now - _logs.back().Time).TotalSeconds();
    _logs.push_back({static_cast<int>(_logs.size()) + 1, now, std::move(message), type});
    return StringHelper::Format("[{0}] {1} + {2}", Key, _logs.back().ToString(), difference);
}
}
