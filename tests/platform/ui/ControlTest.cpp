/*
 * Plays touches on buttons, toggles, sliders and scroll views and checks who reacts and how far
 * things move. Controls are built under one canvas whose `Panel` listens for them; handlers and
 * listener write to the shared `heard`, so its order shows the order of the calls. The scroll
 * tests look at positions and velocities instead. Some send touches straight to `Input` and step
 * the frames themselves, where several fingers or exact times matter.
 */
#include "Player.h"

#include "platform/draw/CanvasGroup.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/ClickListener.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Picture.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"

#include <gmock/gmock.h>

using namespace platform;
using testing::ElementsAre;

namespace
{
// Shared by `Panel` and by handlers that capture no fixture, so the fixture empties it before each
// test.
std::vector<std::string> heard;

// It sits on the canvas, above every control put there, and so is found as their listener. Its
// entries start with "listener" or "item" to tell them from those of the handlers.
class Panel : public Behaviour, public ClickListener
{
public:
    void OnButtonEvent(Button& button) override { heard.push_back("listener " + button.GetObject().Name()); }
    void OnToggleEvent(Toggle& toggle) override { heard.push_back("listener " + toggle.GetObject().Name()); }
    void OnItem(int number) { heard.push_back("item " + std::to_string(number)); }
};
// Makes `OnItem` reachable by name, as the text in `Button::calls` needs.
FIELDS(Panel, OnItem)

Sprite Named(std::string name)
{
    SpriteData data;
    data.name = std::move(name);
    return Sprite(std::move(data));
}

class ControlTest : public Player
{
protected:
    ControlTest() { heard.clear(); }

    // A picture of 100 x 100 at that place of the screen, with whatever is to be pressed.
    Object& Box(const char* name, Vec2 place, Object* parent = nullptr)
    {
        // Without a parent it goes on the canvas. The later of two boxes at one place lies in
        // front.
        Object& object = Object::Create(name, parent ? parent : &canvas);
        object.Add<Picture>().GetRect().SetSize({100, 100});
        object.SetWorldPosition(place);
        return object;
    }
    Button& AddButton(const char* name, Vec2 place, Object* parent = nullptr)
    {
        auto& button = Box(name, place, parent).Add<Button>();
        // The handler keeps the pointer, not the text, so the name has to outlive the button; the
        // tests pass literals.
        button.Clicks().Subscribe([name](Button*) { heard.push_back(name); });
        return button;
    }

    // Built by a lambda called on the spot, so that the canvas already has its components when a
    // test starts.
    Object& canvas = []() -> Object&
    {
        Object& object = Object::Create("canvas");
        object.Add<Canvas>();
        object.Add<Panel>();
        return object;
    }();
};

TEST_F(ControlTest, AClickTellsHandlersThenTheListenerAbove)
{
    Button& button = AddButton("go", {300, 300});
    // A method's name and its argument, called on the `Panel` above after the handlers and the
    // listener.
    button.calls = "OnItem 3";
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre("go", "listener go", "item 3"));

    heard.clear();
    button.takesInput = false;
    Tap({300, 300});
    button.takesInput = true;
    Press({300, 300}); // Lifted elsewhere.
    // The box reaches from 250 to 350, so the finger is far outside it when it is lifted.
    MoveTo({300, 500});
    Release();
    Press({300, 300}); // Covered before it is lifted.
    // Placed in front while the button is pressed. The finger then lifts over the cover, which
    // must not count as a click on the button.
    Object& cover = Box("cover", {300, 300});
    Release();
    cover.Destroy();
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(ControlTest, ACopyOfADisabledButtonCanBeEnabled)
{
    Button& button = AddButton("go", {300, 300});
    auto& picture = *button.Get<Picture>();
    picture.sprite = Named("green");
    button.disabledSprite = Named("grey");
    // Held for some frames, so that any effect of being pressed on the button's scale has time to
    // show. The copy must have scale 1 all the same.
    Press({300, 300});
    Frames(10);
    button.takesInput = false;
    // Copied while its picture shows "grey". The copy must still know "green" as its usual sprite,
    // and enabling it must leave the original grey.
    Button& copy = Clone(button, &canvas);
    EXPECT_EQ(copy.Get<Picture>()->sprite->Name(), "grey");
    copy.takesInput = true;
    EXPECT_EQ(copy.Get<Picture>()->sprite->Name(), "green");
    EXPECT_EQ(copy.GetObject().Scale(), Vec2(1, 1));
    EXPECT_EQ(picture.sprite->Name(), "grey");
}

TEST_F(ControlTest, AHandlerMayDestroyItsButton)
{
    Button& button = AddButton("go", {300, 300});
    // Runs after the handler that records "go". With the button destroyed here, the listener above
    // is no longer told.
    button.Clicks().Subscribe([](Button* clicked) { clicked->GetObject().Destroy(); });
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre("go"));
}

TEST_F(ControlTest, ATouchMeansWhatIsInFront)
{
    AddButton("back", {300, 300});
    Object& front = Box("front", {300, 300});
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre()); // It is covered by a mere picture.

    // A picture that takes no touch lets it through to what lies behind.
    front.Get<Picture>()->takesTouch = false;
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre("back", "listener back"));

    heard.clear();
    AddButton("child", {300, 300}, &front);
    auto& group = front.Add<CanvasGroup>();
    Tap({300, 300});
    // The second tap adds nothing: neither the child nor "back" is heard, so the list below comes
    // from the first tap alone.
    group.takesInput = false; // It still keeps the touch from what lies behind.
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre("child", "listener child"));

    heard.clear();
    Object& above = Object::Create("above");
    // Its order must win over the place among siblings, which is why it is then moved to the first
    // place. This canvas has no `Panel`, so no listener is heard.
    above.Add<Canvas>().sorting.order = 5;
    above.SetAsFirstSibling();
    AddButton("popup", {300, 300}, &above);
    Tap({300, 300});
    EXPECT_THAT(heard, ElementsAre("popup"));
}

TEST_F(ControlTest, NothingIsTouchedOutsideOfAMask)
{
    // The window ends at x = 350 and the button spans 300 to 400. A touch at 380 is on the button
    // but outside the mask; one at 340 is within both.
    Object& window = Box("window", {300, 300});
    window.Add<Mask>();
    AddButton("button", {350, 300}, &window); // Half of it shows.
    Tap({380, 300});
    EXPECT_THAT(heard, ElementsAre());
    Tap({340, 300});
    EXPECT_THAT(heard, ElementsAre("button", "listener button"));
}

TEST_F(ControlTest, AChangeByCodeCountsLikeThePlayers)
{
    auto& toggle = Box("sound", {300, 300}).Add<Toggle>();
    toggle.Changes().Subscribe([](bool on) { heard.push_back(on ? "on" : "off"); });
    // It starts off, so the first assignment is a change and the second is not. `SetQuietly`
    // changes the state and tells neither handlers nor listener.
    toggle.isOn = true;
    toggle.isOn = true;
    toggle.SetQuietly(false);
    EXPECT_THAT(heard, ElementsAre("on", "listener sound"));

    heard.clear();
    auto& slider = Box("volume", {300, 500}).Add<Slider>();
    slider.most = 10;
    slider.isWhole = true;
    slider.Changes().Subscribe([](float value) { heard.push_back(std::to_string(std::lround(value))); });
    // Rounded to 3 before it is compared, so 3.3 brings no second event. The 99 is held at `most`,
    // giving 10, and the quiet 5 changes the value without being heard.
    slider.value = 3.4f;
    slider.value = 3.3f; // It stays 3.
    slider.value = 99;
    slider.SetQuietly(5);
    EXPECT_THAT(heard, ElementsAre("3", "10"));
    EXPECT_EQ(slider.value, 5);
}

// ---- Scrolling

class ScrollTest : public ControlTest
{
protected:
    // A window of 400 x 400 on a content of 1000 x 1000 at its upper left. Nothing is drawn there.
    ScrollView& AddView(const char* name, Object& parent, bool isHorizontal, bool isVertical)
    {
        Object& object = Object::Create(name, &parent);
        // The window spans 160 to 560 across and 440 to 840 upwards, which leaves 600 of the
        // content to scroll each way.
        UiRect::On(object).SetSize({400, 400});
        object.SetWorldPosition({360, 640});
        auto& view = object.Add<ScrollView>();
        view.isHorizontal = isHorizontal;
        view.isVertical = isVertical;
        UiRect& content = UiRect::On(Object::Create("content", &object));
        content.SetSize({1000, 1000});
        // The anchor is the window's upper left corner. With its centre 500 to the right and 500
        // below, the content's own upper left corner lies exactly there.
        content.SetAnchors({0, 1});
        content.SetAnchoredPosition({500, -500});
        view.content = &content;
        return view;
    }

    // How far the list goes when it is pushed upwards by 90 pixels in 60 ms. The hand knows nothing of
    // frames: the first one falls `offset` seconds after it has come down.
    float Push(ScrollView& view, double frame, double offset)
    {
        constexpr int SAMPLES = 8; // of the finger, on its way
        constexpr double BETWEEN = 0.06 / SAMPLES;
        // Back to the top, where y is 1; it falls to 0 at the lower end. So one view can be pushed
        // again and again from the same place.
        view.SetPosition({0, 1});
        const float start = view.content->AnchoredPosition().y;
        // The time of the next frame, counted from the moment the finger comes down.
        double now = offset;
        for (int sample = 0; sample <= SAMPLES; ++sample)
        {
            const double moment = sample * BETWEEN;
            // Runs the frames that fall before this sample. At 60 frames a second and an offset of
            // 10 ms, the samples at 0 and 7.5 ms come before the first frame, and the one at 15 ms
            // after it.
            for (; now < moment; now += frame)
                world.Step(frame);
            const float way = 90.f * static_cast<float>(sample) / SAMPLES;
            // The last argument tells how long before the next frame the finger was there: 10, 2.5
            // and about 11.7 ms for those three samples. Without it, samples within one frame
            // would seem to come at once.
            Input::Current().Touch(1, {360, 500 + way}, now - moment);
        }
        Input::Current().Release(1);
        // Five seconds for the list to glide out, so that the result holds the whole way and not
        // just the push.
        for (double glide = 0; glide < 5; glide += frame)
            world.Step(frame);
        return view.content->AnchoredPosition().y - start;
    }
};

TEST_F(ScrollTest, ADragAcrossAListMovesThePagerAroundIt)
{
    ScrollView& pager = AddView("pager", canvas, true, false);
    ScrollView& list = AddView("list", pager.content->GetObject(), false, true);
    list.GetObject().SetWorldPosition({360, 640});

    struct Case
    {
        Vec2 way;
        bool movesPager;
    };
    // The steeper direction decides who moves, and the other must stay where it is. An even
    // diagonal goes to the inner list.
    for (const auto& [way, movesPager] :
         {Case{{-60, 15}, true}, Case{{-15, 60}, false}, Case{{-40, 40}, false}})
    {
        SCOPED_TRACE(way.x);
        pager.SetPosition({0, 1});
        list.SetPosition({0, 1});
        Drag({360, 640}, way);
        EXPECT_EQ(pager.Position().x > 0.01f, movesPager);
        EXPECT_EQ(list.Position().y < 0.99f, !movesPager);
    }
}

TEST_F(ScrollTest, APushMovesItEquallyFarAtAnyLengthOfTheFrames)
{
    ScrollView& view = AddView("list", canvas, false, true);
    // Long enough that no push reaches the end, which would make all distances equal for the wrong
    // reason.
    view.content->SetSize({1000, 9000});
    const float usual = Push(view, 1.0 / 60, 0.01);
    // Far more than the 90 pixels of the finger, so it is mostly the glide that is compared.
    EXPECT_GT(usual, 300);
    for (const int frames : {120, 60, 30, 20, 15})
    {
        // Where in a frame the touch begins. At 30 frames a second, a share of 0.5 puts the first
        // frame about 16.7 ms after it.
        for (const double share : {0.1, 0.5, 0.9})
        {
            SCOPED_TRACE(std::to_string(frames) + " a second, " + std::to_string(share));
            EXPECT_NEAR(Push(view, 1.0 / frames, share / frames), usual, 0.05f * usual);
        }
    }
}

TEST_F(ScrollTest, AFingerThatStopsItPressesNothing)
{
    ScrollView& view = AddView("list", canvas, false, true);
    Button& row = AddButton("row", {360, 640}, &view.content->GetObject());
    // Taller than the window, so the row is under the finger although the list has glided on.
    UiRect::On(row.GetObject()).SetSize({400, 1000});
    view.SetVelocity({0, 600});
    Frames(5);
    // This touch stops the list and is used up by that. The next one finds it at rest and presses
    // the row.
    Tap({360, 640});
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_EQ(view.Velocity(), Vec2());
    Tap({360, 640});
    EXPECT_THAT(heard, ElementsAre("row", "listener row"));

    heard.clear();
    view.SetVelocity({0, 250}); // It only creeps.
    Frames(1);
    Tap({360, 640});
    EXPECT_THAT(heard, ElementsAre("row", "listener row"));
}

TEST_F(ScrollTest, PulledThereAndBackItStaysBelowTheFinger)
{
    constexpr float STEP = 10;
    // More than two steps of 10, so the drag begins while the finger is already ahead of the list.
    Pointers::Current().dragThreshold = 25;
    ScrollView& view = AddView("list", canvas, false, true);
    // In the middle, with 300 to go either way, so neither end disturbs the 150 up and 200 down.
    view.SetPosition({0, 0.5f});
    const float start = view.content->AnchoredPosition().y;
    float finger = 640;
    Press({360, finger});
    const auto pull = [&](float way)
    {
        const float before = view.content->AnchoredPosition().y;
        MoveTo({360, finger += way});
        return view.content->AnchoredPosition().y - before;
    };
    // The way lost to the threshold is made up bit by bit: no step moves the list by 20 or more,
    // yet after 15 steps it has gone the full 150. From there it follows the finger back step for
    // step.
    for (int i = 0; i < 15; ++i)
        EXPECT_LT(pull(STEP), 2 * STEP); // It never leaps.
    EXPECT_NEAR(view.content->AnchoredPosition().y, start + 150, 0.01f);
    for (int i = 0; i < 20; ++i)
        EXPECT_NEAR(pull(-STEP), -STEP, 0.01f);
}

TEST_F(ScrollTest, OfTwoFingersTheLastMovesIt)
{
    ScrollView& view = AddView("list", canvas, false, true);
    const auto move = [&](int finger, float y)
    {
        // A frame after each touch lets the view take it in before its position is read.
        Input::Current().Touch(finger, {360, y});
        Frames(1);
        return view.content->AnchoredPosition().y;
    };
    const float start = move(1, 500);
    EXPECT_EQ(move(1, 600), start + 100);
    // The second finger takes over where it comes down, without a leap. From then on moving the
    // first changes nothing, and lifting it does not disturb the second.
    move(2, 700);
    EXPECT_EQ(move(2, 800), start + 200);
    EXPECT_EQ(move(1, 650), start + 200);
    Input::Current().Release(1);
    EXPECT_EQ(move(2, 820), start + 220);
}

TEST_F(ScrollTest, TheFirstFingerMovesItAgainWhenTheSecondIsLifted)
{
    ScrollView& view = AddView("list", canvas, false, true);
    const auto move = [&](int finger, float y)
    {
        Input::Current().Touch(finger, {360, y});
        Frames(1);
        return view.content->AnchoredPosition().y;
    };
    move(1, 500);
    move(1, 600);
    move(2, 700);
    const float start = move(2, 800);
    // The view must remember this place though it does not follow. Once the second finger is gone,
    // it counts from 560: moving to 590 gives 30, while counting from 600 would give -10.
    move(1, 560); // It only rests there, and trembles.
    Input::Current().Release(2);
    Frames(30);
    EXPECT_EQ(view.content->AnchoredPosition().y, start); // It is held.
    EXPECT_EQ(move(1, 590), start + 30);
    Input::Current().Release(1);
    Frames(1);
    EXPECT_FALSE(view.IsDragged());
}

TEST_F(ScrollTest, ItGlidesOnAndComesToRestWithinItsEnds)
{
    ScrollView& view = AddView("list", canvas, false, true);
    Press({360, 500});
    for (int step = 1; step <= 5; ++step)
        MoveTo({360, 500 + 30.f * static_cast<float>(step)});
    // Pushing the content up lowers y, so gliding on shows as a smaller value; 0.05 is 30 of the
    // 600 pixels.
    const float atRelease = view.Position().y;
    Release();
    Frames(10);
    EXPECT_LT(view.Position().y, atRelease - 0.05f);
    Press({360, 500}); // Holds it.
    const float held = view.Position().y;
    Frames(10);
    EXPECT_EQ(view.Position().y, held);
    Release();

    // Fast enough to run past the lower end, where y drops below 0. It must then come back and
    // stop with a velocity of exactly zero.
    view.SetVelocity({0, 9000});
    Frames(10);
    EXPECT_LT(view.Position().y, 0); // It lies beyond the end.
    Frames(120);
    EXPECT_NEAR(view.Position().y, 0, 0.001f);
    EXPECT_EQ(view.Velocity(), Vec2());
}
}
