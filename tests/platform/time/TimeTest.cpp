#include "platform/time/Time.h"

#include <gmock/gmock.h>

#include <numeric>

using platform::Time;
using namespace testing;

TEST(TimeTest, ASlowDeviceRunsMoreFramesForAPictureAndNoneIsLong)
{
    constexpr double LONGEST = 1.0 / 30;
    for (const double usual : {0.0, 1.0 / 144, 1.0 / 60, LONGEST})
        EXPECT_THAT(Time::FramesOf(usual), ElementsAre(usual));
    for (const auto& [picture, lived] : {std::pair(1.0 / 15, 1.0 / 15), {0.25, 0.25}, {5.0, 1.0 / 3}})
    {
        const std::vector<double> frames = Time::FramesOf(picture);
        EXPECT_THAT(frames, Each(Le(LONGEST + 1e-9)));
        EXPECT_NEAR(std::accumulate(frames.begin(), frames.end(), 0.0), lived, 1e-9);
    }
}
