/*
 * Checks the lines that QelPluginLogger writes: none until a platform is set, coloured in the
 * editor, plain on Android and none again once it is disabled.
 */
#include "framework/core/log/QelPluginLogger.h"
#include "tests/platform/FreshStart.h"

namespace game
{
namespace
{
using PluginLoggerTest = FreshStart;

// Gives the last line logged during the call, or an empty text if there was none.
std::string LineOf(std::string_view plugin)
{
    std::string text;
    const int listener = platform::Log::Listen([&](const platform::LogLine& line) { text = line.message; });
    QelPluginLogger::Verbose(plugin, "Class", "Function", "Begin");
    platform::Log::StopListening(listener);
    return text;
}

TEST_F(PluginLoggerTest, ThePlatformDecidesTheFormOfALine)
{
    // The second registration replaces the first. Its missing # is added and its last two digits
    // are dropped, so "55ffAA80" prints as #55ffAA; the unregistered "B" gets a grey.
    QelPluginLogger::RegisterColor("A", "#000000");
    QelPluginLogger::RegisterColor("A", "55ffAA80");
    EXPECT_EQ(LineOf("A"), "");

    QelPluginLogger::SetPlatformType(EPlatformType::Editor);
    EXPECT_EQ(LineOf("A"), "<color=#55ffAA>[A.Class.Function]</color> Begin");
    EXPECT_EQ(LineOf("B"), "<color=#999999>[B.Class.Function]</color> Begin");

    QelPluginLogger::SetPlatformType(EPlatformType::Android);
    EXPECT_EQ(LineOf("A"), "[A.Class.Function] Begin");

    QelPluginLogger::SetEnable(false);
    EXPECT_EQ(LineOf("A"), "");
}
}
}
