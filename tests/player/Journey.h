#pragma once

#include "tests/player/Evening.h"
#include "tests/player/Sight.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// A test of the whole game. Whatever the phone's log has complained of by its end is a failure.
class Journey : public testing::Test, public player::Evening
{
protected:
    Journey() : Evening(testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name()) {}

    void TearDown() override
    {
        phone.Quit();
        EXPECT_THAT(phone.TakeComplaints(), testing::IsEmpty());
    }
};
