// What only shows with a graphics device.
#include "framework/ui/screen/CameraUtil.h"
#include "framework/ui/text/UIGradient.h"
#include "platform/data/Files.h"
#include "platform/draw/Canvas.h"
#include "platform/ui/Picture.h"
#include "tests/platform/draw/Stage.h"

using namespace game;
using namespace platform;

namespace
{
using DrawnTest = Stage;

// Two equal white boxes stand on one canvas and the gradient sits on the first, so the second
// shows whether the colouring leaks to a neighbour.
TEST_F(DrawnTest, AGradientColoursItsPictureAlone)
{
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    const auto box = [&](float x) -> Object&
    {
        Object& object = Object::Create("box", &canvas);
        object.Add<Picture>().showsBox = true;
        UiRect::On(object).SetSize({200, 200});
        UiRect::On(object).SetAnchoredPosition({x, 0});
        return object;
    };
    auto& gradient = box(0).Add<UIGradient>();
    box(250);
    gradient.SetGradient({.keys = {{0, RED}, {1, BLUE}}});
    world.Step();
    Look();
    // The first box is 200 wide and centred at (360, 640), so it reaches from y 540 to 740. The
    // samples lie two pixels inside those edges, and key 0 belongs to the top.
    EXPECT_EQ(At({360, 738}), RED);
    EXPECT_EQ(At({360, 542}), BLUE);
    EXPECT_EQ(At({610, 738}), WHITE);

    gradient.GradientType = UIGradient::Type::Horizontal;
    gradient.Offset = 0.5f;
    Look();
    // The offset moves the keys by half the width: the left edge stays at the first key, while the
    // right edge gets only as far as 0.5, an even mix of red and blue.
    EXPECT_EQ(At({262, 640}), RED);
    EXPECT_EQ(At({458, 640}), (Color{0.5f, 0, 0.5f, 1}));
}

TEST_F(DrawnTest, AnAreaOfTheScreenIsSavedInFiveFiles)
{
    Object& box = Object::Create("box");
    box.SetPosition({100, 200});
    box.Add<Box>(RED);
    const std::string path = testing::TempDir() + "shot";
    CameraUtil::EncodeJPG({-10, 150, 160, 200}, path);
    for (const char* ending : {".png", "10.jpg", "50.jpg", "75.jpg", "100.jpg"})
    {
        // The ten columns left of the screen are cut off, which leaves 150 of 160. Row 50 of the
        // image is y 200, the middle of the box, and row 150 is y 300, above it. The colour limits
        // are loose because JPG is lossy.
        const Image saved = Image::Decode(Files::Read(path + ending).value());
        ASSERT_EQ(std::pair(saved.width, saved.height), std::pair(150, 200)) << ending;
        EXPECT_GT(At(saved, {100, 50}).r, 0.8f) << ending;
        EXPECT_LT(At(saved, {100, 150}).r, 0.2f) << ending;
    }
    EXPECT_THROW(CameraUtil::EncodeJPG({800, 0, 10, 10}, path), FileError);
}
}
