/*
 * Checks helpers for sorting, animation events, rectangles and simple geometry. Most tests build a
 * few objects in a world of their own, apply one helper and compare the fields it should change
 * with those it must leave alone. The last two need no world, as they work on plain numbers.
 */
#include "framework/core/math/BrisvelAExtension.h"
#include "framework/core/behaviours/RectanglePresets.h"
#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/JsonNode.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Layers.h"
#include "platform/scene/World.h"
#include "platform/ui/UiRect.h"

using namespace game;
using platform::Vec2;

namespace
{
TEST(BrisvelAExtension, NearerObjectsComeLater)
{
    platform::World world;
    platform::Object& object = platform::Object::Create("object");
    // The order is 100 - 100 * z, so a smaller z is drawn later: 0.5 gives 50 and -0.5 gives 150.
    for (const auto& [z, order] : {std::pair(0.0f, 100), {0.5f, 50}, {-0.5f, 150}})
    {
        object.SetPosition({0, 0, z});
        EXPECT_EQ(BrisvelAExtension::OrderByZ(object), order);
    }
}

TEST(BrisvelAExtension, TreesMoveToAnotherSortingLayer)
{
    platform::World world;
    platform::Object& block = platform::Object::Create("block");
    auto& sprite = platform::Object::Create("look", &block, false).Add<platform::SpriteRenderer>();
    sprite.SetOrder(7);
    platform::Object& panel = platform::Object::Create("panel", &block);
    auto& canvas = panel.Add<platform::Canvas>();
    auto& label = platform::Object::Create("label", &panel).Add<platform::SpriteRenderer>();
    // Without a sorting of its own the label follows the canvas above it. The change of layer must
    // not give it one.
    label.SetSorting(std::nullopt);

    // Takes the number of an object layer, whereas sprites and canvases use sorting layers. The
    // two are numbered apart and matched by their name, here Tutorial. The sprite keeps its order
    // of 7 within the new layer.
    BrisvelAExtension::ChangeSortingLayer(block, platform::Layers::Number("Tutorial"));
    const int layer = platform::SortingLayers::Number("Tutorial");
    EXPECT_EQ(sprite.GetSorting(), (platform::Sorting{layer, 7}));
    EXPECT_EQ(canvas.sorting.layer, layer);
    EXPECT_FALSE(label.GetSorting()) << "its canvas sorts it";
}

TEST(BrisvelAExtension, ClipsTellTheirEvents)
{
    platform::World world;
    // An event is listed as its time, its name and its number, so this one carries the number 1.
    const auto file =
        platform::JsonNode::ParseRelaxed("{clips: {open: {events: [[0.2, OnTriggerAnimation, 1]]}}}");
    const auto book = std::make_shared<platform::ClipBook>(file);
    auto& animator = platform::Object::Create("chest").Add<platform::Animator>(book);
    EXPECT_TRUE(QelExtensionMethod::HasAnimation(&animator, "open"));
    EXPECT_FALSE(QelExtensionMethod::HasAnimation(&animator, "close"));
    // No animator means no animation, not a crash.
    EXPECT_FALSE(QelExtensionMethod::HasAnimation(nullptr, "open"));

    const platform::AnimationClip& clip = *book->Find("open");
    EXPECT_EQ(BrisvelAExtension::GetEvent(clip, "OnTriggerAnimation")->number, 1);
    EXPECT_EQ(BrisvelAExtension::GetEvent(clip, "OnCompleteAnimation"), nullptr);
}

TEST(BrisvelAExtension, PresetsPlaceRectangles)
{
    // Equal corners pin the rectangle to one point, different ones stretch it along that axis.
    // BottomStretch leaves the anchors as they were, so its row repeats the values set at the
    // start of each round.
    struct
    {
        UIAnchorPresets preset;
        Vec2 minimum, maximum;
    } const cases[] = {
        {UIAnchorPresets::TopLeft, {0, 1}, {0, 1}},
        {UIAnchorPresets::MiddleRight, {1, 0.5f}, {1, 0.5f}},
        {UIAnchorPresets::BottomCenter, {0.5f, 0}, {0.5f, 0}},
        {UIAnchorPresets::VertStretchRight, {1, 0}, {1, 1}},
        {UIAnchorPresets::StretchAll, {0, 0}, {1, 1}},
        {UIAnchorPresets::BottomStretch, {0.2f, 0.2f}, {0.3f, 0.3f}},
    };
    platform::World world;
    platform::Object& panel = platform::Object::Create("panel");
    for (const auto& [preset, minimum, maximum] : cases)
    {
        auto& rectangle = platform::Object::Create("hand", &panel).Add<platform::UiRect>();
        // Values that no other preset yields, so that anchors left untouched can be told from
        // changed ones.
        rectangle.SetAnchors({0.2f, 0.2f}, {0.3f, 0.3f});
        BrisvelAExtension::SetPivot(rectangle, UIPivotPresets::BottomRight);
        // The last two numbers become the anchored position. The pivot was set to another corner
        // beforehand, to show that the anchor doesn't move it.
        BrisvelAExtension::SetAnchor(rectangle, preset, 3, 4);
        EXPECT_EQ(rectangle.AnchoredPosition(), (Vec2{3, 4}));
        EXPECT_EQ(rectangle.AnchorMin(), minimum);
        EXPECT_EQ(rectangle.AnchorMax(), maximum);
        EXPECT_EQ(rectangle.Pivot(), (Vec2{1, 0})) << "the pivot is left alone";

        TransformExtention::SetSizeDelta(&rectangle.GetObject(), 30, 40);
        EXPECT_EQ(rectangle.SizeDelta(), (Vec2{30, 40}));
    }
    TransformExtention::SetSizeDelta(&panel, 30, 40); // It has no rectangle.
}

TEST(BrisvelAExtension, PlacesOnASegment)
{
    // The result is a share of the segment's length, not a point: (5, 3) falls on (5, 0), half of
    // the way to 10. A point beyond the end is held at 1, and a segment without length gives 0
    // instead of dividing by zero.
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{5, 3}, Vec2{0, 0}, Vec2{10, 0}), 0.5f);
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{50, 3}, Vec2{0, 0}, Vec2{10, 0}), 1);
    EXPECT_EQ(BrisvelAExtension::ClosestPointOnSegment(Vec2{5, 3}, Vec2{1, 1}, Vec2{1, 1}), 0);
}

TEST(BrisvelAExtension, UpperEdgesLieOutside)
{
    const platform::Rect outer{0, 0, 10, 10};
    EXPECT_TRUE(BrisvelAExtension::Contains(outer, {0, 0, 9, 9}));
    // A rectangle doesn't contain itself: its far corner at 10, 10 lies on the upper edges, which
    // no longer belong to it.
    EXPECT_FALSE(BrisvelAExtension::Contains(outer, outer));
}
}
