/*
 * Prints each message on stderr, if it weighs enough, and passes it to the listeners. Info,
 * Warning, Error and Exception all end in Write, which prints at once on the calling thread and
 * leaves the listeners to Tell on the main thread. The one Hub holds the state they share: the
 * lock is for the console alone.
 */
#include "platform/device/Log.h"

#include "platform/scene/Guard.h"
#include "platform/time/MainThread.h"

#include <atomic>
#include <cstdio>
#include <map>
#include <mutex>

namespace platform
{
namespace
{
struct Hub
{
    std::mutex console;
    std::atomic<LogType> least = LogType::INFO;
    std::map<int, Log::Listener> listeners; // For the main thread only.
    int nextId = 1;
    bool telling = false;
};

Hub& TheHub()
{
    static Hub& hub = *new Hub; // Other threads may log while the program ends.
    return hub;
}

const char* Label(LogType type)
{
    switch (type)
    {
    case LogType::INFO:
        return "";
    case LogType::WARNING:
        return "warning: ";
    default:
        return "error: ";
    }
}

// The enum's values don't run by severity. With the least at WARNING, which weighs 1, INFO at 0 is
// dropped, while ERROR, ASSERT and EXCEPTION at 2 are printed.
int Weight(LogType type)
{
    return type == LogType::INFO ? 0 : type == LogType::WARNING ? 1 : 2;
}

void Tell(LogType type, const std::string& message, const std::string& trace)
{
    Hub& hub = TheHub();
    // A listener that logs comes back here through Write. No listener hears that line, or the
    // calls would never end.
    if (hub.telling)
        return;
    hub.telling = true;
    // A copy, since a listener may add or remove listeners, itself included, while the loop runs.
    const auto listeners = hub.listeners;
    for (const auto& [id, listener] : listeners)
    {
        if (hub.listeners.contains(id))
            Guarded(listener.target_type(), [&] { listener({type, message, trace}); });
    }
    hub.telling = false;
}

std::string TraceOf(const Log::Source& source)
{
    return std::string(source.file_name()) + ':' + std::to_string(source.line()) + ' ' +
           source.function_name();
}

void Write(LogType type, std::string_view message, const std::string& trace)
{
    Hub& hub = TheHub();
    if (Weight(type) >= Weight(hub.least))
    {
        std::lock_guard lock(hub.console);
        std::fprintf(stderr, "%s%.*s\n", Label(type), static_cast<int>(message.size()), message.data());
    }

    // A posted message outlives the caller's text, so the lambda holds copies of it and of the
    // trace.
    if (MainThread::IsCurrent())
        Tell(type, std::string(message), trace);
    else
        MainThread::Post([=, text = std::string(message)] { Tell(type, text, trace); });
}
}

void Log::Info(std::string_view message, Source source)
{
    Write(LogType::INFO, message, TraceOf(source));
}

void Log::Warning(std::string_view message, Source source)
{
    Write(LogType::WARNING, message, TraceOf(source));
}

void Log::Error(std::string_view message, Source source)
{
    Write(LogType::ERROR, message, TraceOf(source));
}

void Log::Exception(std::string_view where, Source source)
{
    std::string message(where);
    try
    {
        // Rethrown to learn its type. Outside of a catch block this would end the program.
        throw;
    }
    catch (const std::exception& error)
    {
        message += ": ";
        message += error.what();
    }
    catch (...)
    {
        message += ": unknown exception";
    }
    // Most are caught in the same few lines, so the trace begins with what they have escaped from.
    Write(LogType::EXCEPTION, message, std::string(where) + '\n' + TraceOf(source));
}

int Log::Listen(Listener listener)
{
    Hub& hub = TheHub();
    hub.listeners.emplace(hub.nextId, std::move(listener));
    return hub.nextId++;
}

void Log::StopListening(int id)
{
    TheHub().listeners.erase(id);
}

void Log::SetConsole(LogType least)
{
    TheHub().least = least;
}
}
