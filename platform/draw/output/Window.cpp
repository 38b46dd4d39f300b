/*
 * Runs the world in an SDL window whose picture may keep a fixed shape, with bars around it where
 * the window has another. Run paces the loop; Frame splits the time passed into steps, takes the
 * waiting events once before them, and draws only the last. Measure sets the viewport, the
 * screen's size, _bars, _points and _pixelsPerPoint together, and ToPixels uses them to place
 * mouse and fingers in the picture. Events reach Input with their age, so it can tell when within
 * the coming steps they happened. Device holds the renderer from the end of the constructor to the
 * start of the destructor.
 */
#include "platform/draw/output/Window.h"

#include "platform/draw/output/Device.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/output/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"
#include "platform/time/Time.h"

#include <SDL.h>

#include <chrono>
#include <stdexcept>
#include <thread>

namespace platform
{
namespace
{
constexpr int64_t NO_FINGER = -1;

struct KeyName
{
    SDL_Keycode code;
    Key key;
};

// Keys outside the three ranges of KeyOf. Where two codes share a Key, as left and right Shift do,
// they can't be told apart afterwards.
constexpr KeyName KEYS[]{
    {SDLK_ESCAPE, Key::BACK},      {SDLK_AC_BACK, Key::BACK},
    {SDLK_APPLICATION, Key::MENU}, {SDLK_RETURN, Key::ENTER},
    {SDLK_KP_ENTER, Key::ENTER},   {SDLK_TAB, Key::TAB},
    {SDLK_SPACE, Key::SPACE},      {SDLK_BACKSPACE, Key::BACKSPACE},
    {SDLK_DELETE, Key::DELETE},    {SDLK_LEFT, Key::LEFT},
    {SDLK_RIGHT, Key::RIGHT},      {SDLK_UP, Key::UP},
    {SDLK_DOWN, Key::DOWN},        {SDLK_HOME, Key::HOME},
    {SDLK_END, Key::END},          {SDLK_PAUSE, Key::PAUSE},
    {SDLK_PAGEUP, Key::PAGE_UP},   {SDLK_PAGEDOWN, Key::PAGE_DOWN},
    {SDLK_LSHIFT, Key::SHIFT},     {SDLK_RSHIFT, Key::SHIFT},
    {SDLK_LCTRL, Key::CONTROL},    {SDLK_RCTRL, Key::CONTROL},
    {SDLK_LALT, Key::ALT},         {SDLK_RALT, Key::ALT},
};

Key KeyOf(SDL_Keycode code)
{
    const auto inRow = [code](SDL_Keycode first, SDL_Keycode last, Key start)
    {
        // SDLK_5 lies 5 after SDLK_0 and gives Key::DIGIT_0 + 5, which holds only while Key lists
        // these keys in SDL's order without gaps.
        return code >= first && code <= last ? static_cast<Key>(static_cast<int>(start) + code - first)
                                             : Key::NONE;
    };
    for (const Key key : {inRow(SDLK_a, SDLK_z, Key::A), inRow(SDLK_0, SDLK_9, Key::DIGIT_0),
                          inRow(SDLK_F1, SDLK_F12, Key::F1)})
    {
        if (key != Key::NONE)
            return key;
    }
    const auto* named = std::ranges::find(KEYS, code, &KeyName::code);
    return named == std::end(KEYS) ? Key::NONE : named->key;
}

Vec2 ToVec2(int x, int y)
{
    return {static_cast<float>(x), static_cast<float>(y)};
}

// The largest size of that shape within the room.
Vec2 Fit(Vec2 shape, Vec2 room)
{
    // The tighter side decides: 720x1280 in 1920x1080 is scaled by 0.84375 to 607.5x1080, rounded
    // to 608x1080. Neither side falls below 1, so later divisions by the size never meet a zero.
    const Vec2 size = shape * std::min(room.x / shape.x, room.y / shape.y);
    return {std::max(std::round(size.x), 1.f), std::max(std::round(size.y), 1.f)};
}

Vec2 FitToDesktop(Vec2 size)
{
    constexpr float SHARE = 0.9f; // Leaves room for the title bar.
    SDL_Rect desktop{};
    if (SDL_GetDisplayUsableBounds(0, &desktop) != 0)
        return size;
    // On a usable desktop of 1920x1000 the room is 1728x900, and 720x1280 shrinks to 506x900. Fit
    // would also enlarge a small window, so the result is used only when it is lower than what was
    // asked for.
    const Vec2 largest = Fit(size, ToVec2(desktop.w, desktop.h) * SHARE);
    return largest.y < size.y ? largest : size;
}

void Check(bool ok)
{
    if (!ok)
        throw std::runtime_error(std::string("no window: ") + SDL_GetError());
}
}

Window::Window(const Options& options)
{
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // A finger is no mouse.
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    Vec2 size = ToVec2(options.width, options.height);
    if (options.keepsShape)
    {
        // Keeps the shape that was asked for, not the shrunk size, as Measure needs just its
        // proportions. Left at zero, the picture fills the whole window.
        _shape = size;
        size = FitToDesktop(size);
    }
    _window = SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                               static_cast<int>(size.x), static_cast<int>(size.y),
                               SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    Check(_window);
    _device = SDL_CreateRenderer(_window, -1, SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
    Check(_device);
    // Keeps the driver loaded when the window closes: another one opens at once then.
    static const int keptDriver = SDL_GL_LoadLibrary(nullptr);
    Check(keptDriver == 0);
    SDL_StopTextInput();
    SDL_SetYUVConversionMode(SDL_YUV_CONVERSION_JPEG); // The opaque pictures come in this form.
    // Looked up once the renderer has loaded the driver. It stays null if the function isn't
    // found, and Frame then goes without it.
    if (!IsSeen())
        _finish = reinterpret_cast<void (*)()>(SDL_GL_GetProcAddress("glFinish"));
    Device::Use(_device);
    Measure();
}

Window::~Window()
{
    // Comes first, because it destroys the discarded textures, and these can't outlive their
    // renderer.
    Device::Use(nullptr);
    SDL_DestroyRenderer(_device);
    SDL_DestroyWindow(_window);
    Screen::SetSize(Screen::DESIGN);
}

bool Window::IsSeen() const
{
    // Needs SDL's video to be running, as the driver has no name before; the constructor calls it
    // after that check.
    return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

void Window::Run(World& world)
{
    using Clock = std::chrono::steady_clock;
    constexpr auto FRAME = std::chrono::microseconds(1'000'000 / 60);
    constexpr auto EARLY = std::chrono::milliseconds(1); // The display's own pace may be a little faster.
    auto last = Clock::now();
    while (!world.HasQuit())
    {
        if (_minimized)
        {
            // Looks without taking: the event stays queued for TakeEvents, and no time is spent on
            // frames meanwhile.
            SDL_WaitEvent(nullptr);
            TakeEvents(world);
            continue;
        }
        std::this_thread::sleep_until(last + FRAME - EARLY);
        const auto now = Clock::now();
        Frame(world, std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
}

// More frames make the next picture later, and that calls for more of them again. So where frames take long
// even undrawn, the rest of the time passes in one.
void Window::Frame(World& world, double seconds)
{
    Time::Frames frames = Time::FramesOf(seconds);
    // The first step stands for a moment that lies this far back, as the others still follow it.
    // With four steps of 1/60 that is 0.05 seconds.
    TakeEvents(world, frames.seconds * (frames.count - 1));
    while (frames.count > 0 && !world.HasQuit())
    {
        // Only the last step is presented, so drawing the ones before it to the screen would be
        // wasted.
        world.System<Drawing>().drawsFrames = frames.count == 1;
        const auto start = std::chrono::steady_clock::now();
        world.Step(frames.seconds);
        const std::chrono::duration<double> work = std::chrono::steady_clock::now() - start;
        --frames.count;
        // Say three steps of 1/60 are left after one that took over 8.3 ms: they become one step
        // of 0.05 seconds, which is drawn. With a single step left there is nothing to join.
        if (frames.count > 1 && work.count() > frames.seconds / 2)
            frames = {.count = 1, .seconds = frames.seconds * frames.count};
    }
    SDL_RenderPresent(_device);
    // Waits until the device has done its work, as without a display nothing else holds the loop
    // back.
    if (_finish)
        _finish();
}

void Window::Resize(int width, int height)
{
    SDL_SetWindowSize(_window, width, height);
    // Done at once, because the event about the new size is only read later.
    Measure();
}

void Window::Measure()
{
    SDL_Point pixels{};
    SDL_Point points{};
    SDL_GetRendererOutputSize(_device, &pixels.x, &pixels.y);
    SDL_GetWindowSize(_window, &points.x, &points.y);
    if (pixels.x <= 0 || pixels.y <= 0 || points.x <= 0)
        return; // The window is minimised.

    const Vec2 room = ToVec2(pixels.x, pixels.y);
    const Vec2 size = _shape == Vec2{} ? room : Fit(_shape, room);
    // Centres the picture: 608x1080 in a window of 1920x1080 pixels leaves bars of 656 on the left
    // and right.
    const SDL_Rect picture{static_cast<int>(room.x - size.x) / 2, static_cast<int>(room.y - size.y) / 2,
                           static_cast<int>(size.x), static_cast<int>(size.y)};
    // Drawing to the window now starts at the picture's corner and is cut off at its edges.
    SDL_RenderSetViewport(_device, &picture);
    Screen::SetSize(size);
    _bars = ToVec2(picture.x, picture.y);
    _points = ToVec2(points.x, points.y);
    // Pixels of the whole window, bars included, as the points also span all of it.
    _pixelsPerPoint = room.x / _points.x;
}

// ---- Events

void Window::TakeEvents(World& world, double ahead)
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Take(event, world, ahead);
}

void Window::Take(const SDL_Event& event, World& world, double ahead)
{
    Input& input = world.System<Input>();
    // SDL gives fingers as shares of the window from 0 to 1. Turned into points first, they take
    // the same way as the mouse.
    const auto finger = [&] { return ToPixels(Vec2{event.tfinger.x, event.tfinger.y} * _points); };
    // In seconds, counted from the moment of the first step: 60 ms old with 0.05 ahead gives 0.01.
    // An event later than that step gets a negative age.
    const double age = (SDL_GetTicks() - event.common.timestamp) / 1000.0 - ahead;
    switch (event.type)
    {
    case SDL_QUIT:
        return world.Quit();
    case SDL_WINDOWEVENT:
        return TakeWindowEvent(event, world);
    case SDL_FINGERDOWN:
        return input.Touch(FingerNumber(event.tfinger.fingerId), finger(), age);
    case SDL_FINGERMOTION:
        return input.Move(FingerNumber(event.tfinger.fingerId), finger(), age);
    case SDL_FINGERUP:
    {
        const int number = FingerNumber(event.tfinger.fingerId);
        // Input hears of the last place before the release, and the number is given up only after
        // both.
        input.Move(number, finger(), age);
        input.Release(number);
        _fingers[static_cast<size_t>(number)] = NO_FINGER;
        return;
    }
    case SDL_MOUSEMOTION:
        return input.MoveMouse(ToPixels(ToVec2(event.motion.x, event.motion.y)), age);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        // Moved first, so that the press meets what lies under the click.
        input.MoveMouse(ToPixels(ToVec2(event.button.x, event.button.y)), age);
        if (event.button.button == SDL_BUTTON_LEFT)
            input.PressMouse(event.type == SDL_MOUSEBUTTONDOWN);
        else if (event.button.button == SDL_BUTTON_RIGHT)
            input.PressKey(Key::MENU, event.type == SDL_MOUSEBUTTONDOWN);
        return;
    case SDL_MOUSEWHEEL:
        return input.TurnWheel(event.wheel.preciseY);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        if (const Key key = KeyOf(event.key.keysym.sym); key != Key::NONE)
            input.PressKey(key, event.type == SDL_KEYDOWN);
        return;
    case SDL_TEXTINPUT:
        return input.Type(event.text.text);
    case SDL_TEXTEDITING:
        return input.Compose(event.edit.text, event.edit.start);
    default:
        return;
    }
}

void Window::TakeWindowEvent(const SDL_Event& event, World& world)
{
    switch (event.window.event)
    {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        return Measure();
    case SDL_WINDOWEVENT_FOCUS_GAINED:
    case SDL_WINDOWEVENT_FOCUS_LOST:
        return world.System<Input>().SetFocus(event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED);
    case SDL_WINDOWEVENT_MINIMIZED:
        return SetMinimized(world, true);
    case SDL_WINDOWEVENT_RESTORED:
    case SDL_WINDOWEVENT_MAXIMIZED:
        return SetMinimized(world, false);
    default:
        return;
    }
}

// The world hears of it at once: its next frame may be long in coming.
void Window::SetMinimized(World& world, bool minimized)
{
    // SDL also reports a window restored that was never minimised; the comparison keeps such news
    // from the world.
    if (std::exchange(_minimized, minimized) != minimized)
        world.SetPaused(minimized);
}

Vec2 Window::ToPixels(Vec2 point) const
{
    // With one pixel per point, a left bar of 656 and a picture 1080 high, the point (700, 100)
    // becomes (44, 980). Points on the bars fall outside the picture, below 0 or beyond its size.
    const Vec2 pixel = point * _pixelsPerPoint - _bars;
    return {pixel.x, Screen::Size().y - pixel.y};
}

int Window::FingerNumber(int64_t finger)
{
    // Finds the finger's own place, else the first free one, else adds one at the end. Numbers
    // stay small and steady: lifting one finger doesn't renumber the others.
    auto place = std::ranges::find(_fingers, finger);
    if (place == _fingers.end())
        place = std::ranges::find(_fingers, NO_FINGER);
    if (place == _fingers.end())
        place = _fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - _fingers.begin());
}
}
