/*
 * Checks that UseDevices() answers every port but the one declared here, which is then reported by
 * name and throws when it is used.
 */
#include "platform/device/Port.h"
#include "standin/Devices.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace
{
class ForgottenPort : public platform::Port<ForgottenPort>
{
public:
    virtual bool Send() = 0;
};
}

TEST(Ports, AreAllAnsweredAndAForgottenOneIsFound)
{
    standin::UseDevices();
    EXPECT_THAT(platform::Ports::Unanswered(), testing::ElementsAre(testing::EndsWith("ForgottenPort")));
    EXPECT_THROW(ForgottenPort::Current().Send(), std::logic_error);
}
