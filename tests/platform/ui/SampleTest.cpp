/*
 * Taps, drags and writes on the sample screen of widgets and checks after each action which parts
 * of it have changed. Note walks the tree of objects and writes each widget's state into a map
 * under its path; Changes compares that map with the one kept from its last call and returns the
 * names that differ. The kept map starts out empty, so a test calls Changes once before its first
 * action, or everything would count as changed. The toys are checked by their positions instead,
 * and the last test by the pixels of the whole picture.
 */
#include "Player.h"

#include "platform/draw/output/Screen.h"
#include "platform/draw/output/Window.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/DropDown.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "platform/ui/TextField.h"
#include "platform/ui/Toggle.h"
#include "tests/samples/SampleResources.h"

#include <gmock/gmock.h>

#include <map>

using namespace platform;
using testing::ElementsAre;

namespace
{
// Plays on the screen that shows all widgets. Every action is followed by a look at the state of
// the whole screen: nothing may change but what was meant.
class SampleTest : public Player
{
protected:
    using State = std::map<std::string, std::string>;

    SampleTest() { Frames(2); }

    // The path starts below content, as in "Music/Slider", and has to lead to an object that has a
    // T.
    template <class T>
    T& At(std::string_view path)
    {
        Object* object = content.Find(path);
        EXPECT_TRUE(object) << path;
        return *object->Get<T>();
    }

    // Values are kept as printed text, so that switches, numbers and strings fit in one map. An
    // object with several of these widgets gets an entry for each, told apart by the word behind
    // the path.
    static void Note(const Object& object, const std::string& path, State& state)
    {
        const auto note = [&](const char* what, const auto& value)
        { state[path + what] = testing::PrintToString(value); };
        if (const auto* label = object.Get<Label>())
            note(" text", *label->text);
        if (const auto* toggle = object.Get<Toggle>())
            note(" on", *toggle->isOn);
        if (const auto* slider = object.Get<Slider>())
            note(" value", *slider->value);
        if (const auto* choice = object.Get<DropDown>())
            note(" chosen", *choice->chosen);
        // Whole hundredths are kept, so a list that creeps from 0.501 to 0.504 counts as unmoved.
        if (const auto* view = object.Get<ScrollView>())
            note(" position", std::lround(100 * view->Position().y));
        // The root has an empty path and adds no slash. Siblings need different names, or the
        // later one overwrites the entries of the earlier.
        for (const Object* child : object.Children())
            Note(*child, path.empty() ? child->Name() : path + '/' + child->Name(), state);
    }
    // What is not as it was at the last call.
    std::vector<std::string> Changes()
    {
        State now;
        Note(panel, "", now);
        std::vector<std::string> changes;
        for (const auto& [name, value] : now)
        {
            // A name that is new finds an empty string here and counts as changed; one that has
            // gone isn't reported. "Scroll/viewport/content/Alerts/Switch on" is shortened to
            // "Alerts/Switch on", 8 being the length of "content/".
            if (before[name] != value)
                changes.push_back(
                    name.substr(name.rfind("content/") == name.npos ? 0 : name.rfind("content/") + 8));
        }
        // The next call tells only what happens from here on.
        before = std::move(now);
        return changes;
    }

    // Members are made in this order, and each object is looked up through the one above it, so
    // the order has to stay.
    const SampleResources samples;
    Object& screen = Instantiate("Sample/Widgets");
    Object& panel = *screen.Find("Screen/Panel");
    Object& content = *panel.Find("Scroll/viewport/content");
    State before;
};

TEST_F(SampleTest, ATapSwitchesWhatLiesBelowIt)
{
    Changes();
    Tap(At<Toggle>("Alerts/Switch").GetObject());
    EXPECT_THAT(Changes(), ElementsAre("Alerts/Switch on"));
    Tap(At<Toggle>("Language/English").GetObject());
    // The "on" belongs to the name of the entry and isn't its value: both are listed because one
    // went on and the other off.
    EXPECT_THAT(Changes(), ElementsAre("Language/English on", "Language/Korean on"));
    Tap(At<Toggle>("Language/English").GetObject()); // One language always counts.
    EXPECT_THAT(Changes(), ElementsAre());
}

TEST_F(SampleTest, ADragMovesTheKnobOrTheList)
{
    auto& slider = At<Slider>("Music/Slider");
    const Vec2 knob = MiddleOf(slider.knob->GetObject());
    Changes();
    Drag(knob, {-60, 20});
    EXPECT_THAT(Changes(), ElementsAre("Music/Slider value"));
    // The knob starts at 0.7 and has 222 pixels to go, so 60 to the left take off about 0.27 and
    // leave 0.43. The 20 pixels upwards or downwards count for nothing.
    EXPECT_NEAR(slider.value, 0.7f - 60 / 222.f, 0.001f);
    // This begins where the knob was before the first drag. The way is mostly vertical, so the
    // list takes it and the slider keeps its value.
    Drag(knob, {20, 100});
    EXPECT_THAT(Changes(), ElementsAre("Scroll position"));
    // A drag doesn't press what it began on. What the list has carried out of sight can't be pressed.
    Drag(MiddleOf(At<Toggle>("Alerts/Switch").GetObject()), {0, 400});
    EXPECT_THAT(Changes(), ElementsAre("Scroll position"));
    Tap(slider.GetObject());
    EXPECT_THAT(Changes(), ElementsAre());
}

TEST_F(SampleTest, AListOpensOverWhatLiesBelow)
{
    auto& choice = At<DropDown>("Graphics/Quality");
    Changes();
    Tap(choice.GetObject());
    ASSERT_TRUE(choice.IsOpen());
    Tap(*choice.list->Children().back());
    EXPECT_FALSE(choice.IsOpen());
    // The map is sorted by path and a space comes before a slash, so the choice stands before its
    // caption.
    EXPECT_THAT(Changes(), ElementsAre("Graphics/Quality chosen", "Graphics/Quality/caption text"));
    EXPECT_EQ(*choice.caption->text, "낮음 Low");

    // This time the list is left by a tap elsewhere, without a choice.
    Tap(choice.GetObject());
    Tap(At<Toggle>("Alerts/Switch").GetObject());
    EXPECT_FALSE(choice.IsOpen());
}

TEST_F(SampleTest, ANameIsWritten)
{
    auto& name = At<TextField>("Profile/Name");
    Changes();
    Tap(name.GetObject());
    name.SetQuietly("");
    Compose("ㅂ");
    Compose("별");
    // A syllable that is still being built shows in the label alone; the text gets it when it is
    // typed.
    EXPECT_EQ(*name.text, "");
    EXPECT_EQ(*name.label->text, "별");
    Type("별");
    Type("e");
    Tap(At<Toggle>("Alerts/Switch").GetObject()); // Ends the writing.
    EXPECT_EQ(*name.text, "별e");
    EXPECT_FALSE(name.IsEdited());
    // Note has no entry for a text field itself, so the name appears through its label.
    EXPECT_THAT(Changes(), ElementsAre("Alerts/Switch on", "Profile/Name/Window/label text"));
}

TEST_F(SampleTest, APressedToyPushesTheOthers)
{
    auto& list = *panel.Find("Scroll")->Get<ScrollView>();
    list.SetPosition({0, 0});
    // The toys need time to come to rest before their places are noted.
    Frames(300);
    std::map<const Object*, Vec2> places;
    for (const Object* toy : content.Find("Toys/Box")->Children())
        places[toy] = toy->Position();
    const Object& pressed = *content.Find("Toys/Box/Toy3");
    const Object& floor = *content.Find("Toys/Box/Floor");
    EXPECT_NEAR(places[&pressed].y - places[&floor].y, 20 + 35, 2) << "it lies there";

    // The touch is held to the end of the test, since the toy has to be still pressed at the last
    // check.
    Press(MiddleOf(pressed));
    Frames(60);
    const auto hasMoved = [&](const auto& entry)
    { return entry.first != &pressed && (Vec2(entry.first->Position()) - entry.second).Length() > 5; };
    EXPECT_TRUE(std::ranges::any_of(places, hasMoved));
    list.SetPosition({0, 1});
    Frames(1);
    // The toy's share of the distance, 35, is 1.25 times as large while it is pressed, which makes
    // 63.75 in all. Measured from the floor, the way that the list has gone drops out.
    EXPECT_NEAR(pressed.Position().y - floor.Position().y, 20 + 35 * 1.25f, 3) << "all move with the list";
}

// Pressed, switched and dragged back, the screen shows the same picture again.
TEST_F(SampleTest, NoTraceIsLeftInThePicture)
{
    Window window({"test", 720, 1280});
    // Particles and the skeleton move by themselves, and two pictures would differ without
    // anybody's doing.
    for (Particles* particles : screen.GetAllInChildren<Particles>(true))
        particles->GetObject().Destroy();
    screen.GetInChildren<Skeleton>()->SetSpeed(0);
    const auto look = [this]
    {
        Frames(30);
        return Screen::Capture().pixels;
    };
    const auto first = look();
    auto& slider = At<Slider>("Music/Slider");
    const Vec2 knob = MiddleOf(slider.knob->GetObject());

    Tap(At<Toggle>("Alerts/Switch").GetObject());
    Tap(At<Toggle>("Language/English").GetObject());
    Tap(At<DropDown>("Graphics/Quality").GetObject());
    Press(knob);
    MoveTo(knob + Vec2{40, 0});
    // Shows that the comparison notices a change; otherwise the equality at the end would prove
    // little.
    EXPECT_NE(look(), first);

    Release();
    slider.value = 0.7f;
    Tap(At<Toggle>("Alerts/Switch").GetObject());
    // Korean is switched on instead of English off, because a tap on the language that is on
    // changes nothing.
    Tap(At<Toggle>("Language/Korean").GetObject());
    Tap(*panel.Find("Buttons/Save"));
    EXPECT_EQ(look(), first);
}
}
