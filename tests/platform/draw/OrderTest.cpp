/*
 * Checks what ends up on top where boxes and canvases overlap, and which part of the world a
 * camera or canvas covers. A test builds objects in the stage's world, calls Look to capture a
 * picture and reads colours from it with At. A change to an object therefore shows in At after the
 * next Look, not before. Steps within a test build on each other, so a later one relies on the
 * orders, depths and cameras set above it. ScreenTest at the end runs one test over several window
 * sizes.
 */
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/Lifted.h"
#include "platform/scene/Layers.h"
#include "tests/platform/draw/Stage.h"

using namespace platform;

namespace
{
// The stage's camera stands here too, in the centre of 720 x 1280.
constexpr Vec2 MIDDLE{360, 640};

class OrderTest : public Stage
{
protected:
    Box& AddBox(const Color& color, Object* parent = nullptr, Vec3 place = MIDDLE)
    {
        // The place is set in the world once the parent is known, so the box lands there wherever
        // its parent stands.
        Object& object = Object::Create("box", parent);
        object.SetWorldPosition(place);
        return object.Add<Box>(color);
    }
    Canvas& AddCanvas(const Sorting& sorting = {}) { return AddCanvas(sorting, nullptr); }
    Canvas& AddCanvas(const Sorting& sorting, Object* parent)
    {
        Canvas& canvas = Object::Create("canvas", parent).Add<Canvas>();
        canvas.sorting = sorting;
        return canvas;
    }
};

TEST_F(OrderTest, LayerThenOrderThenDepthThenTree)
{
    Box& first = AddBox(RED);
    Box& second = AddBox(GREEN);
    Look();
    EXPECT_EQ(At(MIDDLE), GREEN) << "the later one in the tree lies on top";

    // A smaller z is nearer, and a thousandth is enough to beat the order in the tree.
    first.GetObject().SetWorldPosition({360, 640, -0.001f});
    Look();
    EXPECT_EQ(At(MIDDLE), RED) << "the nearer one";

    second.SetOrder(1);
    Look();
    EXPECT_EQ(At(MIDDLE), GREEN) << "the higher order";

    first.SetSortingLayer(SortingLayers::Number("Front"));
    second.SetOrder(30000);
    Look();
    EXPECT_EQ(At(MIDDLE), RED) << "the higher sorting layer";
    // Back in layer 0, red has -5 against -4, so green wins although red is still nearer.
    first.SetSorting(Sorting{0, -5});
    second.SetOrder(-4);
    Look();
    EXPECT_EQ(At(MIDDLE), GREEN) << "orders below 0 too";
}

TEST_F(OrderTest, CamerasDrawTheirLayersByDepth)
{
    const int front = Layers::Number("Front");
    // Clears the one bit of Front, so the stage's camera leaves that layer to the second one.
    camera->layers = ~(1u << front);
    Camera& second = Object::Create("second").Add<Camera>();
    second.GetObject().SetPosition(MIDDLE);
    second.ShowLayer(front);
    second.depth = 1;

    Object& lifted = Object::Create("lifted");
    AddBox(RED, &lifted);
    // Order 100 against 0 doesn't help green while the camera with the greater depth draws red
    // later.
    AddBox(GREEN).SetOrder(100);
    lifted.SetLayer(front); // Its tree follows.
    Look();
    EXPECT_EQ(At(MIDDLE), RED);
    second.depth = -1;
    Look();
    EXPECT_EQ(At(MIDDLE), GREEN);
    second.depth = 1;
    second.background = BLUE;
    Look();
    EXPECT_EQ(At({10, 10}), BLUE);
}

TEST_F(OrderTest, WhatIsLiftedStandsBeforeWhatCoveredItAndGoesBack)
{
    Camera& over = Object::Create("over").Add<Camera>();
    over.GetObject().SetPosition(MIDDLE);
    over.depth = 1;
    // It shows no layer by itself, just what is handed to it: the canvas that follows it and,
    // later, the lifted widget.
    over.layers = 0;
    Canvas& screen = AddCanvas();
    screen.Follow(camera);
    Box& widget = AddBox(RED, &screen.GetObject());
    widget.SetOrder(7);
    Canvas& dim = AddCanvas();
    dim.Follow(&over);
    AddBox(BLUE, &dim.GetObject());
    Look();
    EXPECT_EQ(At(MIDDLE), BLUE);

    auto& lifted = widget.GetObject().Add<Lifted>();
    lifted.camera = &over;
    lifted.sortingLayer = SortingLayers::Number("Front");
    Look();
    EXPECT_EQ(At(MIDDLE), RED);
    over.SetEnabled(false);
    Look();
    EXPECT_EQ(At(MIDDLE), RED) << "its own camera shows it while the other rests";

    over.SetEnabled(true);
    widget.GetObject().Remove(lifted);
    Look();
    EXPECT_EQ(At(MIDDLE), BLUE);
}

TEST_F(OrderTest, ACanvasStandsAsOneAmongTheOthers)
{
    Canvas& canvas = AddCanvas({0, 5});
    canvas.Follow(camera);
    Object& dim = Object::Create("dim", &canvas.GetObject());
    // Box gives itself order 0. With no sorting of its own it takes the place of its canvas, 5,
    // which lies between the board's 4 and 6.
    dim.Add<Box>(RED).SetSorting(std::nullopt);
    Box& board = AddBox(GREEN);
    board.SetOrder(4);
    Look();
    EXPECT_EQ(At(MIDDLE), RED);
    board.SetOrder(6);
    Look();
    EXPECT_EQ(At(MIDDLE), GREEN);

    canvas.SetMode(Canvas::Mode::OVERLAY);
    Look();
    EXPECT_EQ(At(MIDDLE), RED) << "over all cameras";
    dim.Get<Box>()->SetColor({1, 0, 0, 0.5f});
    // Under the canvas's 5 again, so that a second drawing by the camera would show: half red laid
    // on twice leaves 0.75 red and 0.25 green, not a half of each.
    board.SetOrder(4);
    Look();
    EXPECT_EQ(At(MIDDLE), (Color{0.5f, 0.5f, 0, 1})) << "and only there";
    dim.Get<Box>()->SetColor(RED);
    board.SetOrder(6);

    canvas.Follow(camera);
    dim.Get<Box>()->SetOrder(7);
    Look();
    EXPECT_EQ(At(MIDDLE), RED) << "a renderer with an order of its own leaves the canvas's place";
}

TEST_F(OrderTest, OfTwoCanvasesTheMoreDistantLiesBelow)
{
    Canvas& near = AddCanvas();
    Canvas& far = AddCanvas();
    Object::Create("near", &near.GetObject()).Add<Box>(RED).SetSorting(std::nullopt);
    Object::Create("far", &far.GetObject()).Add<Box>(GREEN).SetSorting(std::nullopt);
    // Both canvases have the same sorting and green comes later in the tree, so it is the distance
    // that puts green below.
    far.distance = 400;
    Look();
    EXPECT_EQ(At(MIDDLE), RED);
    AddCanvas({0, 1}, &far.GetObject()); // It has no members, so it changes nothing.
    Canvas& inner = AddCanvas({0, 1}, &far.GetObject());
    Object::Create("inner", &inner.GetObject()).Add<Box>(BLUE).SetSorting(std::nullopt);
    Look();
    EXPECT_EQ(At(MIDDLE), BLUE) << "a canvas inside another one sorts its own part";
}

// What a canvas shows stays put on the screen, whatever its camera does.
TEST_F(OrderTest, ACanvasBelowWhatGrowsFromNothingFillsTheScreenOnceThereIsRoom)
{
    Object& growing = Object::Create("growing");
    growing.SetScale(0);
    const Object& screen = AddCanvas({}, &growing).GetObject();
    EXPECT_EQ(screen.World().Scale().x, 0); // There must be no impossible number.
    // Under a parent of 0.5 the canvas needs a scale of 2 of its own to come out at 1.
    growing.SetScale(0.5f);
    world.Step();
    EXPECT_FLOAT_EQ(screen.World().Scale().x, 1);
}

TEST_F(OrderTest, ACanvasFollowsItsCamera)
{
    Canvas& canvas = AddCanvas();
    canvas.Follow(camera);
    Object& mark = Object::Create("mark", &canvas.GetObject());
    // Counted from the centre: the box covers 10 to 110 pixels from the left and 1090 to 1190 from
    // the bottom, so x = 60 hits it and x = 120 just misses.
    mark.SetPosition({-300, 500});
    mark.Add<Box>(RED).SetSorting(std::nullopt);
    for (const float size : {640.f, 200.f})
    {
        camera->size = size;
        camera->GetObject().SetPosition({size, 100});
        Look();
        EXPECT_EQ(At(picture, {60, 1140}), RED) << size;
        EXPECT_EQ(At(picture, {120, 1140}), BLACK) << size;
    }
}

TEST_F(OrderTest, GroupsTintAndFadeTheirTree)
{
    Object& tree = Object::Create("tree");
    CanvasGroup& outer = tree.Add<CanvasGroup>();
    CanvasGroup& inner = Object::Create("inner", &tree).Add<CanvasGroup>();
    AddBox(WHITE, &inner.GetObject());
    outer.color = {1, 0, 1, 0.5f};
    inner.color = {1, 1, 0.4f, 1};
    Look();
    // White times both colours is {1, 0, 0.4} at alpha 0.5, which over black leaves {0.5, 0, 0.2}.
    EXPECT_EQ(At(MIDDLE), (Color{0.5f, 0, 0.2f, 1}));
    outer.SetAlpha(0);
    Look();
    EXPECT_EQ(At(MIDDLE), BLACK);
    inner.ignoresGroupsAbove = true;
    Look();
    EXPECT_EQ(At(MIDDLE), (Color{1, 1, 0.4f, 1}));

    outer.takesInput = false;
    EXPECT_TRUE(CanvasGroup::AllowsInput(inner.GetObject()));
    EXPECT_FALSE(CanvasGroup::AllowsInput(tree));
}

struct ScreenCase
{
    int width;
    int height;
    Rect view; // Centred on the design's middle.
};

// GoogleTest finds this by the type of its argument, so it must stay in the namespace of
// ScreenCase.
void PrintTo(const ScreenCase& c, std::ostream* out)
{
    *out << c.width << "x" << c.height;
}

class ScreenTest : public Stage, public testing::WithParamInterface<ScreenCase>
{
};

// Taller and wider screens show more; nothing of 720 x 1280 is ever lost.
TEST_P(ScreenTest, TheDesignAlwaysFits)
{
    const ScreenCase& c = GetParam();
    window->Resize(c.width, c.height);
    EXPECT_EQ(camera->View(), c.view);
    EXPECT_EQ(Screen::View(), c.view);
    Canvas& canvas = Object::Create("canvas").Add<Canvas>();
    EXPECT_EQ(canvas.Size(), c.view.Size());
    EXPECT_EQ(canvas.GetObject().World().Scale(), (Vec2{1, 1}));
    EXPECT_EQ(camera->ToWorld(camera->ToScreen({100, 200})), (Vec2{100, 200}));
    // The view's x and y are its lower left corner, which is pixel (0, 0).
    EXPECT_EQ(camera->ToScreen({c.view.x, c.view.y}), (Vec2{0, 0}));
}
// The tighter side sets the scale and the other gets more room, half at each end. At 1280 x 640
// the height needs 2 units per pixel, so the width is 2560 and x is (720 - 2560) / 2 = -920.
INSTANTIATE_TEST_SUITE_P(Sizes, ScreenTest,
                         testing::Values(ScreenCase{720, 1280, {0, 0, 720, 1280}},
                                         ScreenCase{360, 780, {0, -140, 720, 1560}},
                                         ScreenCase{960, 1280, {-120, 0, 960, 1280}},
                                         ScreenCase{1280, 640, {-920, 0, 2560, 1280}}));
}
