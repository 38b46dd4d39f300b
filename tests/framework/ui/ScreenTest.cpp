/*
 * Checks the helpers that fit a user interface to the screen: panels in the safe area, pictures
 * and scenery that fill a frame, the main camera and the look-ups in the object tree. All of it
 * runs against a made-up phone, which the fixture installs as the display and takes out again.
 * Tests change the phone or the objects, step the world where the helper works by frames, and
 * compare sizes worked out by hand from 720 x 1280.
 */
#include "framework/ui/screen/CameraUtil.h"
#include "framework/ui/screen/CanvasImageScaler.h"
#include "framework/ui/screen/CustomContentSizeFitter.h"
#include "framework/ui/screen/QELUIExtension.h"
#include "framework/ui/screen/RectTransformExtension.h"
#include "framework/ui/screen/SafeAreaHelper.h"
#include "framework/ui/screen/SceneryScaler.h"
#include "platform/device/Display.h"
#include "platform/draw/Camera.h"
#include "platform/scene/World.h"
#include "platform/ui/Picture.h"
#include "tests/framework/FloorsAbove.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;

namespace
{
// A phone of 720 x 1280 pixels.
struct Phone : Display
{
    // Left, bottom, width and height. Tests write to it between steps, and the panels take up the
    // new value in the next one.
    Rect safeArea{0, 0, 720, 1280};
    Orientation orientation = Orientation::PORTRAIT;

    Rect SafeArea() const override { return safeArea; }
    Orientation GetOrientation() const override { return orientation; }
    float DotsPerInch() const override { return 300; }
    void KeepAwake(bool) override {}
};

// Members are built in the order they are declared, so the world is there before frame is created
// in it. The constructor's body then makes the frame as large as the phone, so that one unit is
// one pixel in the sizes below.
class ScreenTest : public testing::Test
{
protected:
    FloorsAbove above;
    ScreenTest()
    {
        Display::Use(phone);
        UiRect::On(frame).SetSize({720, 1280});
    }
    // The display is set for the whole program, so it is reset here, before the members go, and
    // the next test doesn't inherit this phone.
    ~ScreenTest() override { Display::Use(nullptr); }

    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
    World world;
    Object& frame = Object::Create("Frame");
};

TEST_F(ScreenTest, PanelsFollowTheSafeArea)
{
    auto& first = Object::Create("Panel", &frame).Add<SafeAreaHelper>();
    auto& second = Object::Create("Panel", &frame).Add<SafeAreaHelper>();
    world.Step();
    phone->safeArea = {10, 60, 700, 1120}; // A gap of 60 below and of 100 above.
    world.Step();
    for (const SafeAreaHelper* panel : {&first, &second})
    {
        const UiRect& rect = *panel->Get<UiRect>();
        EXPECT_EQ(rect.OffsetMin().x, 10);
        // The panel gives up 30 of the 60 below and 60 of the 100 above. This leaves 1280 - 30 -
        // 60 = 1190 for the canvas height, and 720 - 10 - 10 = 700 for its width.
        EXPECT_FLOAT_EQ(rect.OffsetMin().y, 30);
        EXPECT_EQ(rect.OffsetMax(), Vec2(-10, -60));
    }
    EXPECT_EQ(SafeAreaHelper::GetCanvasSize(), Vec2(700, 1190));

    int turns = 0;
    // The handler adds 1 when told that the phone lies on its side. The panel switched off and on
    // again and the destroyed one must not lead to a second report of the same turn.
    SafeAreaHelper::onOrientationChange().Subscribe(first, [&](bool lies) { turns += lies; });
    first.GetObject().SetActive(false);
    second.GetObject().Destroy();
    first.GetObject().SetActive(true);
    phone->orientation = Orientation::LANDSCAPE_LEFT;
    world.Step();
    EXPECT_EQ(turns, 1);

    above.lobbyScene = "BlitzModeScene";
    // With this lobby scene the sizes above and below read 0 although the phone still has its
    // gaps. The sideways size stays.
    EXPECT_EQ(SafeAreaHelper::SafeAreaTopSize() + SafeAreaHelper::SafeAreaBottomSize(), 0);
    EXPECT_EQ(SafeAreaHelper::BottomClearance(), 60); // Its buttons stay off the edge.
    EXPECT_EQ(SafeAreaHelper::SafeAreaRightSize(), 10);
}

TEST_F(ScreenTest, PicturesCoverTheScreen)
{
    auto& picture = frame.Add<Picture>();
    SpriteData square;
    square.size = {512, 512};
    picture.sprite = Sprite(square);
    auto& scaler = frame.Add<CanvasImageScaler>();
    world.Step();
    // The square must cover both sides, so the larger ratio wins: 1280 / 512 = 2.5 rather than 720
    // / 512. For the target of 600 x 300 below, the width decides in the same way.
    EXPECT_EQ(picture.Size(), Vec2(1280, 1280));
    UiRect& target = UiRect::On(Object::Create("Target"));
    target.SetSize({600, 300});
    scaler.ScaleType = CanvasImageScaler::EType::Expand;
    scaler.TargetTransform = &target;
    scaler.ProcessScaleAll();
    EXPECT_EQ(picture.Size(), Vec2(600, 600));
}

TEST_F(ScreenTest, SceneryGrowsOnlyWhereItWouldEnd)
{
    const auto scaleFor = [this](Vec2 painted)
    {
        // Created inactive so that painted is set before the scaler wakes. The scale is read
        // straight after activation, without a step of the world.
        auto& scaler = Object::Create("Scenery", &frame, false).Add<SceneryScaler>();
        scaler.painted = painted;
        scaler.GetObject().SetActive(true);
        return scaler.GetObject().Scale();
    };
    EXPECT_EQ(scaleFor({1120, 1600}), Vec2(1, 1));
    EXPECT_EQ(scaleFor({360, 1600}), Vec2(2, 2));
    // 720 / 480 is 1.5 and 1280 / 640 is 2. The larger one goes to both axes, so the scenery keeps
    // its proportions.
    EXPECT_EQ(scaleFor({480, 640}), Vec2(2, 2));
    // A painted size of 0 leaves that axis alone: the width doubles and the height keeps its scale
    // of 1.
    EXPECT_EQ(scaleFor({360, 0}), Vec2(2, 1));
}

TEST_F(ScreenTest, TheMainCameraIsRemembered)
{
    EXPECT_EQ(CameraUtil::camera(), nullptr);
    EXPECT_FALSE(CameraUtil::IsWorldPositionInScreen({0, 0}));
    auto& camera = Object::Create("Camera").Add<Camera>();
    EXPECT_EQ(CameraUtil::camera(), &camera);
    CameraUtil::SetMainPosition({100, 0, 0});
    EXPECT_TRUE(CameraUtil::IsOrthoCameraEqual({100, 0}));
    // The point lies 370 to the right of the camera, just out of view. The margin of 0.1 takes it
    // in.
    EXPECT_FALSE(CameraUtil::IsWorldPositionInScreen({470, 0}));
    EXPECT_TRUE(CameraUtil::IsWorldPositionInScreen({470, 0}, 0.1f));
    camera.GetObject().Destroy();
    // The remembered camera must be forgotten once it is destroyed, or callers would get a
    // dangling pointer.
    EXPECT_EQ(CameraUtil::camera(), nullptr);

    const auto at = [](Vec2 place)
    {
        Object& object = Object::Create("At");
        object.SetPosition({place.x, place.y, 3});
        return &object;
    };
    // The middle is that of the box around the places, not their average: x runs from 0 to 4 and y
    // from 0 to 6, which gives (2, 3), while the average of y would be 8 / 3. The null entry is
    // skipped. Several objects give a z of 0, a single one keeps its own.
    const Vec3 middle = CameraUtil::GetObjectsCentroidPosition({at({0, 0}), nullptr, at({4, 2}), at({2, 6})});
    EXPECT_EQ(middle, Vec3(2, 3, 0));
    EXPECT_EQ(CameraUtil::GetObjectsCentroidPosition({at({4, 2})}), Vec3(4, 2, 3));
}

TEST_F(ScreenTest, BoundsFollowTheCameraAndShakesKeepToTheirAxis)
{
    auto& camera = Object::Create("Camera").Add<Camera>();
    CameraUtil::SetOrthoSize(320);
    CameraUtil::SetMainPosition({180, 320, 0});
    // Set behind the helper's back. The bounds still come from the size of 320, 180 to either side
    // and 320 up and down, until Reset makes the helper read the camera again.
    camera.size = 640;
    EXPECT_EQ(CameraUtil::OrthographicBounds(), (Rect{0, 0, 360, 640}));
    CameraUtil::Reset();
    EXPECT_EQ(CameraUtil::OrthographicBounds().Size(), Vec2(720, 1280));

    const Tween shake = CameraUtil::CameraShake(1, {30, 0});
    float farthest = 0;
    while (shake.IsRunning())
    {
        world.Step();
        // Checked in every frame, as a shake that strays upwards for a moment would be back in
        // place at the end.
        ASSERT_EQ(CameraUtil::MainPosition().y, 320);
        farthest = std::max(farthest, std::abs(CameraUtil::MainPosition().x - 180));
    }
    EXPECT_GT(farthest, 1);
}

TEST_F(ScreenTest, RectanglesAndLookUps)
{
    using namespace RectTransformExtension;
    Object& row = Object::Create("Row", &frame);
    // Read from the inside out: anchors first, then offsets, each call handing the rectangle on.
    // The insets 10 and 20 are given as positive numbers and become negative offsets from the
    // upper right corner.
    UiRect& rect =
        SetOffsetTop(SetOffsetRight(SetAnchorTypeY(SetAnchorTypeX(UiRect::On(row), EAnchorTypeX::STRETCH),
                                                   EAnchorTypeY::STRETCH),
                                    10),
                     20);
    EXPECT_EQ(rect.OffsetMax(), Vec2(-10, -20));
    SetAnchorTypeY(rect, EAnchorTypeY::TOP);
    EXPECT_EQ(rect.AnchorMin(), Vec2(0, 1));
    EXPECT_THROW(SetAnchorTypeX(rect, EAnchorTypeX(4)), std::out_of_range);

    Object& icon = Object::Create("Icon", &row);
    EXPECT_EQ(QELUIExtension::FindObject(frame, "Frame"), &frame);
    EXPECT_EQ(QELUIExtension::FindComponent<UiRect>(frame, "Row"), &rect);
    // Icon is a grandchild and is written with a capital letter. The plain call misses it, the one
    // with the flag finds it in spite of both.
    EXPECT_EQ(QELUIExtension::FindFirstChild(frame, "icon"), nullptr);
    EXPECT_EQ(QELUIExtension::FindFirstChild(frame, "icon", true), &icon);
}
}
