/*
 * Checks the HUD's widget tree and its geometry: the paths to certain widgets must exist, and no
 * button may reach into the rows of the board.
 */
#include "HudFixture.h"

#include "platform/ui/Button.h"
#include "puzzle/hud/top/IGTopUI.h"

namespace game
{
namespace
{
using LayoutTest = HudFixture;

TEST_F(LayoutTest, TutorialsFindTheirWidgets)
{
    Start(BoardAround());
    for (const char* name : {"IMG_mission_L", "IMG_mission_R", "IMG_Title", "Mission_1_1", "Mission_1_2"})
        EXPECT_NO_THROW(Widget(std::string("SafeArea/LayoutTop/IGTopUI(Clone)/Background/") + name)) << name;
    for (int slot = 1; slot <= 3; ++slot)
        EXPECT_NE(ItemButton(slot).Get<platform::Button>(), nullptr) << slot;
}

// Touches reach the board through any widget. On taller screens the bars only move further out.
TEST_F(LayoutTest, NoButtonLiesOverTheBoard)
{
    Start(BoardAround());
    Hud().TopUI().setTutoBTN("video");
    Frames(60);
    // The board extends half a tile beyond the centres of its first and last rows. The first row
    // is the upper one, as y grows upwards.
    const float top = Hand::Over(At(1, 1)).y + EConfig::TileObject::HALF_HEIGHT;
    const float bottom = Hand::Over(At(1, 9)).y - EConfig::TileObject::HALF_HEIGHT;
    const auto buttons = Hud().GetObject().GetAllInChildren<platform::Button>();
    // With an empty list the loop below would pass without checking anything.
    ASSERT_GE(buttons.size(), 5u);
    for (const auto* button : buttons)
    {
        const auto area = platform::UiRect::Of(button->GetObject())->WorldArea();
        // A button is clear of the board if its lower edge is not below the top or its upper edge
        // is not above the bottom.
        EXPECT_TRUE(area.y >= top || area.y + area.height <= bottom) << button->GetObject().Name();
    }
}
}
}
