/*
 * Checks that a listener which throws neither disturbs whoever logs nor keeps later lines from the
 * other listeners.
 */
#include "tests/platform/FreshStart.h"

namespace platform
{
namespace
{
using LogTest = FreshStart;

TEST_F(LogTest, AThrowingListenerSilencesNobody)
{
    const int listener = Log::Listen([](const LogLine&) { throw std::runtime_error("deaf"); });
    Log::Error("one");
    Log::Error("two");
    Log::StopListening(listener);
    EXPECT_EQ(errors, (std::vector<std::string>{"one", "two"}));
}
}
}
