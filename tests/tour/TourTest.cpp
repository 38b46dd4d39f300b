/*
 * The tour is tested on the game itself: once over all stops, where it must find nothing, and once
 * over a screen that is spoilt step by step, where it must find each kind of fault. A fault is
 * expected under the name of the look that first met it, so the order of damage, look and repair
 * in the second test decides what the list at its end has to say.
 */
#include "tests/tour/Tour.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "tests/tour/Edition.h"
#include "tests/tour/Visitor.h"

#include <gmock/gmock.h>

namespace tour
{
using namespace platform;
using testing::Contains;
using testing::HasSubstr;

namespace
{
Object& Shown(std::string_view name)
{
    return *player::Sight::Find(name).at(0);
}

void Shift(Object& object, Vec2 distance)
{
    object.SetWorldPosition(object.WorldPosition() + distance);
}

// Its texts are the longer ones, and its screen has a notch.
class TourTest : public testing::Test
{
protected:
    // Without a folder for pictures, so looks are inspected but not saved.
    Tour tour{PhoneOf("en-tall"), testing::TempDir() + "tour"};
};

TEST_F(TourTest, FindsNothingWrong)
{
    tour.VisitAll(4);
    // Relies on the popups that the four processes reported back.
    tour.MissPopups();
    EXPECT_THAT(tour.Faults(), testing::IsEmpty());
}

TEST_F(TourTest, FindsEachKindOfFault)
{
    tour.Visit("spoilt",
               [](Visitor& visitor)
               {
                   visitor.Arrive();
                   Object& wall = Object::Create("Wall", Shown("Pager").Parent());
                   wall.Add<Picture>().GetRect().SetSize({200, 200});
                   visitor.Look("wall");
                   // Gone before the next look, which must find nothing.
                   wall.Destroy();
                   visitor.player.Tap("BTN_Setting");
                   // Nothing is spoilt here, and the look makes PopupSetting count as shown. Both
                   // are checked at the end.
                   visitor.LookAt("PopupSetting", "sound");
                   Label& title = *Shown("PopupSetting/TXT_Title").Get<Label>();
                   // Too wide, and then, with six lines, too high.
                   title.text = std::string(60, 'W');
                   visitor.Look("long");
                   title.text = "A\nB\nC\nD\nE\nF";
                   visitor.Look("high");
                   // Repaired, so that the next look meets only the button's fault.
                   title.text = "Settings";
                   Label& copy = *Shown("BTN_Copy").GetInChildren<Label>();
                   copy.text = "Copy the number of this player";
                   // The label's own box grows too, and the text is still expected to be reported.
                   copy.GetRect().SetSize({2000, 60});
                   visitor.Look("button");
                   // Expected twice: on the screen and in the log.
                   title.text = game::ProjectExtensions::Locale("NO_KEY");
                   visitor.Look("key");
                   // No look of its own: the unfilled placeholder is reported under "notch",
                   // together with the moved button.
                   title.text = "Stage {0}";
                   Object& close = Shown("BTN_exit");
                   // Target less present centre, so the centre ends at 1500 from wherever it was:
                   // from 1300 it moves up by 200.
                   Shift(close, {0, 1500 - player::Sight::AreaOf(close).Center().y}); // its rim reaches in
                   visitor.Look("notch");
                   Object& link = Shown("BTN_LinkAccount");
                   Shift(Shown("BTN_Copy"), {200, 0}); // a third of it is still there
                   visitor.Look("edge");
                   Shift(link, {0, -1000});
                   visitor.Look("beyond");
                   Log::Error("Out of clover");
                   // Has to be last, since waiting in vain ends the walk.
                   visitor.player.Tap("BTN_Nowhere");
               });
    // A single stop leaves most popups unseen; PopupAppExit stands for them.
    tour.MissPopups();

    for (const char* fault :
         {"spoilt-long: leaves its box", "spoilt-high: leaves its box", "spoilt-button: leaves its box",
          "spoilt-key: no text for a player", "spoilt-notch: no text for a player",
          "spoilt-notch: outside of the safe area", "spoilt-edge: outside of the safe area",
          "spoilt-beyond: outside of the safe area", "spoilt-wall: loses swipes",
          "in the log: no text NO_KEY", "in the log: Out of clover", "waited in vain for \"BTN_Nowhere\"",
          "never shown: Prefab/Popup/PopupAppExit"})
        EXPECT_THAT(tour.Faults(), Contains(HasSubstr(fault)));
    for (const char* sound : {"spoilt-sound:", "never shown: Prefab/Popup/PopupSetting"})
        EXPECT_THAT(tour.Faults(), testing::Not(Contains(HasSubstr(sound))));
}
}
}
