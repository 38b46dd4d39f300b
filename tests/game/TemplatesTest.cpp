#include "platform/scene/World.h"
#include "platform/scene/template/Template.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// Every template under resources/ against the classes of the whole game.
TEST(Templates, AreAllWhole)
{
    const platform::World world;
    EXPECT_THAT(platform::FindTemplateErrors(), testing::IsEmpty());
}
