#include "framework/core/BrisvelAExtension.h"
#include "platform/scene/World.h"

using namespace game;
using platform::Vec2;

namespace
{
TEST(BrisvelAExtension, NearerObjectsComeLater)
{
    platform::World world;
    platform::Object& object = platform::Object::Create("object");
    for (const auto& [z, order] : {std::pair(0.0f, 100), {0.5f, 50}, {-0.5f, 150}})
    {
        object.SetPosition({0, 0, z});
        EXPECT_EQ(BrisvelAExtension::OrderByZ(object), order);
    }
}

TEST(BrisvelAExtension, PlacesOnASegment)
{
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{5, 3}, Vec2{0, 0}, Vec2{10, 0}), 0.5f);
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{50, 3}, Vec2{0, 0}, Vec2{10, 0}), 1);
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{5, 3}, Vec2{1, 1}, Vec2{1, 1}), 0);
}

TEST(BrisvelAExtension, UpperEdgesLieOutside)
{
    const platform::Rect outer{0, 0, 10, 10};
    EXPECT_TRUE(BrisvelAExtension::Contains(outer, {0, 0, 9, 9}));
    EXPECT_FALSE(BrisvelAExtension::Contains(outer, outer));
}
}
