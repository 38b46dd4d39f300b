/*
 * Checks how the time of one picture is split into frames: up to 1/30 s it stays one frame, beyond
 * that it becomes several.
 */
#include "platform/time/Time.h"

#include <gtest/gtest.h>

using platform::Time;

TEST(TimeTest, ASlowDeviceRunsMoreFramesForAPictureAndNoneIsLong)
{
    constexpr double LONGEST = 1.0 / 30;
    for (const double usual : {0.0, 1.0 / 144, 1.0 / 60, LONGEST})
    {
        EXPECT_EQ(Time::FramesOf(usual).count, 1);
        EXPECT_EQ(Time::FramesOf(usual).seconds, usual);
    }
    // Pairs of picture time and the time lived through: 0.25 s needs at least 8 frames, and 5 s is
    // cut to 1/3 s.
    for (const auto& [picture, lived] : {std::pair(1.0 / 15, 1.0 / 15), {0.25, 0.25}, {5.0, 1.0 / 3}})
    {
        const Time::Frames frames = Time::FramesOf(picture);
        EXPECT_LE(frames.seconds, LONGEST + 1e-9);
        EXPECT_NEAR(frames.count * frames.seconds, lived, 1e-9);
    }
}
