/*
 * Runs a real SDL window and checks what it makes of SDL's events, of slow frames and of its own
 * size. A test pushes events into SDL's queue, Window::Frame takes them from there, hands them to
 * Input and steps the world, and the test then reads Input, Time or Screen. Pushing alone changes
 * nothing before the next Frame. SDL counts y from the top and the platform from the bottom, so
 * expected heights are turned over.
 */
#include "platform/draw/output/Window.h"
#include "platform/device/DeviceInfo.h"
#include "platform/draw/Camera.h"
#include "platform/draw/output/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <thread>

using namespace platform;

namespace
{
class WindowTest : public testing::Test
{
protected:
    // The event is a copy, so callers can change theirs and push it again. SDL_Event is a union
    // whose structs all begin with the type, so setting it leaves the other fields alone.
    static void Push(SDL_Event event, uint32_t type)
    {
        event.type = type;
        SDL_PushEvent(&event);
    }
    static void PushWindowEvent(SDL_WindowEventID what)
    {
        SDL_Event event{};
        event.window.event = static_cast<uint8_t>(what);
        Push(event, SDL_WINDOWEVENT);
    }

    Window window{{"test", 400, 800}};
    World world;
};

TEST_F(WindowTest, FingersGetSmallNumbersAndPlacesInPixels)
{
    SDL_Event event{};
    // SDL may number fingers with large 64-bit values; the window hands out the smallest free
    // numbers from 0 instead.
    event.tfinger.fingerId = 7'000'000'001;
    event.tfinger.x = 0.25f;
    event.tfinger.y = 0.25f;
    Push(event, SDL_FINGERDOWN);
    event.tfinger.fingerId = 7'000'000'002;
    Push(event, SDL_FINGERDOWN);
    window.Frame(world);
    ASSERT_EQ(Input::Fingers().size(), 2u);
    // SDL gives fractions of the window: 0.25 * 400 = 100 across, and 800 - 0.25 * 800 = 600 from
    // the bottom.
    EXPECT_EQ(Input::Fingers()[0].position, (Vec2{100, 600}));
    EXPECT_EQ(Input::Fingers()[1].id, 1);

    event.tfinger.fingerId = 7'000'000'001;
    Push(event, SDL_FINGERUP);
    window.Frame(world);
    event.tfinger.fingerId = 7'000'000'003;
    Push(event, SDL_FINGERDOWN);
    window.Frame(world);
    ASSERT_EQ(Input::Fingers().size(), 2u);
    // The newest finger comes last in the list, although it has taken over number 0.
    EXPECT_EQ(Input::Fingers()[1].id, 0) << "a number is free again once its finger has left";
}

TEST_F(WindowTest, TheDeviceKnowsWhatItsGraphicsCanDo)
{
    const DeviceInfo device = DeviceInfo::OfThisMachine();
    EXPECT_EQ(device.graphics, "opengles2");
    // Lower bounds only, as the real values depend on the machine.
    EXPECT_GE(device.largestTexture, 2048);
    EXPECT_GE(device.shaderLevel, 10);
}

// Neither the second of two fingers that one-finger screens don't feel, nor one from before the focus left.
TEST_F(WindowTest, AnUnfeltFingerIsNoTapWhenItMovesOrLeaves)
{
    const auto tell = [this](int64_t finger, std::initializer_list<uint32_t> events)
    {
        SDL_Event event{};
        event.tfinger.fingerId = finger;
        for (const uint32_t type : events)
            Push(event, type);
        window.Frame(world);
    };
    Input::SetMultiTouch(false);
    tell(1, {SDL_FINGERDOWN});
    tell(2, {SDL_FINGERDOWN});
    tell(1, {SDL_FINGERUP});
    // Finger 2 went down while finger 1 was felt. Now that it is alone, its motion must not be
    // taken for a new touch.
    tell(2, {SDL_FINGERMOTION, SDL_FINGERUP});
    EXPECT_TRUE(Input::Fingers().empty());

    tell(1, {SDL_FINGERDOWN});
    // The focus leaves and returns within one frame, which still cancels the finger. The rest of
    // its events then belong to nothing.
    PushWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    PushWindowEvent(SDL_WINDOWEVENT_FOCUS_GAINED);
    window.Frame(world);
    tell(1, {SDL_FINGERMOTION, SDL_FINGERUP});
    EXPECT_TRUE(Input::Fingers().empty());
}

TEST_F(WindowTest, MouseKeysAndText)
{
    Input::StartText();
    SDL_Event event{};
    event.button.x = 10;
    event.button.y = 20;
    event.button.button = SDL_BUTTON_LEFT;
    Push(event, SDL_MOUSEBUTTONDOWN);
    for (const SDL_Keycode code : {SDLK_ESCAPE, SDLK_a, SDLK_F12, SDLK_9})
    {
        // The members of the union share their bytes, so what the mouse button left behind would
        // be read as part of the key.
        event = {};
        event.key.keysym.sym = code;
        Push(event, SDL_KEYDOWN);
    }
    event = {};
    std::strcpy(event.text.text, "글");
    Push(event, SDL_TEXTINPUT);
    window.Frame(world);
    // 20 from the top of 800 is 780 from the bottom.
    EXPECT_EQ(Input::MousePosition(), (Vec2{10, 780}));
    EXPECT_EQ(Input::FingersAndMouse().size(), 1u);
    for (const Key key : {Key::BACK, Key::A, Key::F12, Key::DIGIT_9})
        EXPECT_TRUE(Input::WasPressed(key)) << static_cast<int>(key);
    // The keys pressed before may be listed as typed too, so only the last entry is compared.
    EXPECT_EQ(Input::Typed().back().text, "글");
}

class FrameCount : public Behaviour
{
public:
    explicit FrameCount(int& frames) : _frames(frames) {}
    void OnFrame() override
    {
        ++_frames;
        // Asks to quit in each frame, so that Window::Run comes to an end even if a frame does
        // run.
        PushQuit();
    }
    // A pause leaves a number that cannot be mistaken for a few frames; resuming leaves the count
    // as it is.
    void OnPause(bool paused) override { _frames = paused ? 1000 : _frames; }

private:
    static void PushQuit()
    {
        SDL_Event event{};
        event.type = SDL_QUIT;
        SDL_PushEvent(&event);
    }

    int& _frames;
};

TEST_F(WindowTest, NoFrameRunsWhileMinimised)
{
    int frames = 0;
    Object::Create("count").Add<FrameCount>(frames);
    PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
    PushWindowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    window.Frame(world); // Takes the events.
    // The frame that took the events may have counted itself or told of the pause, so the count
    // begins anew.
    frames = 0;
    // That frame may also have asked to quit. The queue is cleared so that exactly one request
    // waits for Run.
    SDL_FlushEvent(SDL_QUIT);
    Push({}, SDL_QUIT);
    window.Run(world);
    EXPECT_EQ(frames, 0);
    EXPECT_TRUE(world.HasQuit());
}

// ---- Several frames for one picture

constexpr double SLOW = 0.1; // seconds from picture to picture

// The hand moves evenly, and the system tells when it was where.
TEST_F(WindowTest, AFingerIsAsQuickOnASlowDevice)
{
    constexpr float SPEED = 0.5f; // of the window's width, in a second
    const uint32_t start = SDL_GetTicks();
    SDL_Event event{};
    Push(event, SDL_FINGERDOWN);
    // Five pictures of 100 milliseconds, with a motion about every 5 milliseconds in between.
    for (uint32_t last = start; last < start + 500;)
    {
        while (SDL_GetTicks() < last + 1000 * SLOW)
        {
            // After 200 milliseconds this is 0.5 * 200 / 1000 = 0.1 of the width, or 40 pixels.
            event.tfinger.x = SPEED * static_cast<float>(SDL_GetTicks() - start) / 1000;
            Push(event, SDL_FINGERMOTION);
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        const uint32_t now = SDL_GetTicks();
        // exchange returns the time of the last picture and stores the new one, so the frame gets
        // the time that really passed, and the loop moves on.
        window.Frame(world, (now - std::exchange(last, now)) / 1000.0);
    }
    ASSERT_FALSE(Input::Fingers().empty());
    // 400 * 0.5 = 200 pixels a second, give or take 50, as the sleeps are not exact.
    EXPECT_NEAR(Input::Fingers()[0].velocity.x, 400 * SPEED, 0.25 * 400 * SPEED);
}

class SlowFrames : public Behaviour
{
public:
    void OnFrame() override
    {
        ++frames;
        // Half of SLOW, so two such frames fill the time of one picture.
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    int frames = 0;
};

TEST_F(WindowTest, WhereFramesAreSlowNoMoreAreRunThanHelp)
{
    auto& slow = Object::Create("slow").Add<SlowFrames>();
    window.Frame(world, SLOW);
    EXPECT_EQ(slow.frames, 2) << "the first tells that they are slow, and the other has the rest of the time";
    // However many frames are run for a picture, their times add up to that of the picture.
    EXPECT_NEAR(Time::Now(), SLOW, 1e-6);
}

// Takes a picture into a texture, for which it has one frame.
class Photographer : public Behaviour
{
public:
    void OnFrame() override
    {
        Camera& camera = *Get<Camera>();
        // The first frame draws into the texture; from the second on, exchange yields true and the
        // camera gets an empty target again.
        camera.target = std::exchange(_hasTaken, true) ? Texture() : picture;
    }
    Texture picture = Texture::Target(8, 8);

private:
    bool _hasTaken = false;
};

TEST_F(WindowTest, APictureIntoATextureIsTakenInAnyFrame)
{
    Object& object = Object::Create("camera");
    object.Add<Camera>().background = Color{1, 0, 0, 1};
    const auto& photographer = object.Add<Photographer>();
    // So slow a picture may be made of several frames, and the one with the texture is not the
    // last of them. It has to be drawn all the same.
    window.Frame(world, SLOW);
    // The first byte is the red of the background, 1.0 stored as 255.
    EXPECT_EQ(photographer.picture.Read().pixels[0], 255);
}

TEST_F(WindowTest, TheScreenTakesTheWindowsSize)
{
    EXPECT_EQ(Screen::Size(), (Vec2{400, 800}));
    window.Resize(500, 600);
    EXPECT_EQ(Screen::Size(), (Vec2{500, 600}));
}

TEST(ShapedWindowTest, FitsTheDesktopAndKeepsItsShapeBetweenBars)
{
    World world;
    // Far larger than a usual desktop, so the window has to shrink while it stays twice as high as
    // wide.
    Window window({.title = "test", .width = 3600, .height = 7200, .keepsShape = true});
    SDL_Rect desktop{};
    SDL_GetDisplayUsableBounds(0, &desktop);
    EXPECT_LT(Screen::Size().y, desktop.h);
    // One pixel of tolerance, as sizes are rounded to whole pixels.
    EXPECT_NEAR(Screen::Size().y, 2 * Screen::Size().x, 1);

    window.Resize(500, 600);
    // At a height of 600 the shape allows a width of 300, which leaves a bar of (500 - 300) / 2 =
    // 100 on either side.
    EXPECT_EQ(Screen::Size(), (Vec2{300, 600}));
    SDL_Event event{};
    event.type = SDL_MOUSEMOTION;
    event.motion.x = 110;
    event.motion.y = 20;
    SDL_PushEvent(&event);
    window.Frame(world);
    // The left bar is taken off, 110 - 100 = 10, and the height is turned over, 600 - 20 = 580.
    EXPECT_EQ(Input::MousePosition(), (Vec2{10, 580}));
}
}
