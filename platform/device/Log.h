#pragma once

#include <functional>
#include <source_location>
#include <string>
#include <string_view>

namespace platform
{
enum class LogType
{
    ERROR = 0,
    ASSERT = 1,
    WARNING = 2,
    INFO = 3,
    EXCEPTION = 4,
};

// One line of the log. `trace` names the line of code; the same line always gives the same text.
struct LogLine
{
    LogType type;
    std::string_view message;
    std::string_view trace;
};

// Every message of the program passes here: it goes to the console and to whoever listens.
// May be called from any thread; listeners hear it on the main thread.
class Log
{
public:
    using Source = std::source_location;
    using Listener = std::function<void(const LogLine&)>;

    static void Info(std::string_view message, Source source = Source::current());
    static void Warning(std::string_view message, Source source = Source::current());
    static void Error(std::string_view message, Source source = Source::current());
    // The exception being handled; `where` names the callback or routine it escaped from.
    static void Exception(std::string_view where, Source source = Source::current());

    // A listener that logs is not called again for its own lines; what it throws goes to the console.
    static int Listen(Listener listener);
    static void StopListening(int id);
    // Messages below this one (in the order error, warning, info) stay off the console.
    static void SetConsole(LogType least);
};
}
