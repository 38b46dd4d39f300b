/*
 * Places the top and bottom bars of a match on a screen whose safe area is smaller than the
 * display. The display and the scene are replaced before the game starts, and the same screen
 * object later reports the versus scene, so one test sees both layouts.
 */
#include "framework/ui/ports/LobbyScreenPort.h"
#include "platform/device/Display.h"
#include "tests/versus/hud/ArenaFixture.h"

namespace game
{
namespace
{
// A phone with a notch, on which the player has just played a stage.
struct Phone : platform::Display
{
    // The area runs from y = 60 to y = 1180, which leaves 100 units free at the top of a screen
    // 1280 high.
    platform::Rect SafeArea() const override { return {0, 60, 720, 1120}; }
    platform::Orientation GetOrientation() const override { return platform::Orientation::PORTRAIT; }
    float DotsPerInch() const override { return 300; }
    void KeepAwake(bool) override {}
};
struct Screen : LobbyScreenPort
{
    std::string SceneType() const override { return scene; }
    std::string scene = "Match3PuzzleScene";
};

TEST_F(ArenaFixture, TheArenaMeetsTheBoardAlsoBelowANotch)
{
    platform::Display::Use(std::make_shared<Phone>());
    const auto screen = std::make_shared<Screen>();
    LobbyScreenPort::Use(screen);
    Start(BoardAround());
    const float sign = Widget("SafeArea/LayoutTop/IGTopUI(Clone)").WorldPosition().y;
    EXPECT_LE(sign, 1280 - 60);

    // In the versus scene the upper bar goes right up to the edge at 1280, whereas the sign of a
    // normal stage had to stay below it.
    screen->scene = "BlitzModeScene";
    StartMatch();
    EXPECT_EQ(Top().GetObject().WorldPosition().y, 1280);
    EXPECT_EQ(Bottom().GetObject().WorldPosition().y, 60) << "its buttons stay off the edge";
}
}
}
