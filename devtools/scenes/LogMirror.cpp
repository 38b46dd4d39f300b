/*
 * Copies each line of the log to the API test editor for as long as the behaviour lives. The
 * number that Listen returns is kept, as it is needed to end the listening on destruction.
 */
#include "devtools/scenes/LogMirror.h"

#include "devtools/apitest/ApiTestEditor.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
namespace
{
std::string_view NameOf(platform::LogType type)
{
    // The type's value is the index, so the names must keep the order of LogType.
    constexpr std::string_view NAMES[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return NAMES[static_cast<size_t>(type)];
}
}

void LogMirror::OnCreated()
{
    _listener = platform::Log::Listen(
        [](const platform::LogLine& line)
        { Morvelant::ApiTestEditor::Log(platform::Format("[{0}] {1}", NameOf(line.type), line.message)); });
}

void LogMirror::OnDestroyed()
{
    platform::Log::StopListening(_listener);
}
}
