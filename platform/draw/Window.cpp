/*
 * Opens an SDL window with a renderer and runs the world in it at about 60 frames a second. Run
 * keeps the pace and Frame does one turn: waiting events go to Input or to the world, the world
 * takes its step, and the renderer presents the result. Measure keeps the screen's size and
 * _pixelsPerPoint in line with the window, and places of the mouse are worked out from both. The
 * constructor makes the window, then the renderer, and only then hands it to Device; the
 * destructor takes it back before destroying either.
 */
#include "platform/draw/Window.h"

#include "platform/draw/Device.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/World.h"

#include <SDL.h>

#include <chrono>
#include <stdexcept>
#include <thread>

namespace platform
{
namespace
{
// Marks a free place in _fingers, whose index is the number that Input knows a finger by.
constexpr int64_t NO_FINGER = -1;

struct KeyName
{
    SDL_Keycode code;
    Key key;
};

constexpr KeyName KEYS[]{
    {SDLK_ESCAPE, Key::BACK},
    {SDLK_AC_BACK, Key::BACK},
    {SDLK_RETURN, Key::ENTER},
    {SDLK_KP_ENTER, Key::ENTER},
    {SDLK_TAB, Key::TAB},
    {SDLK_SPACE, Key::SPACE},
    {SDLK_BACKSPACE, Key::BACKSPACE},
    {SDLK_DELETE, Key::DELETE},
    {SDLK_LEFT, Key::LEFT},
    {SDLK_RIGHT, Key::RIGHT},
    {SDLK_UP, Key::UP},
    {SDLK_DOWN, Key::DOWN},
    {SDLK_HOME, Key::HOME},
    {SDLK_END, Key::END},
    {SDLK_PAGEUP, Key::PAGE_UP},
    {SDLK_PAGEDOWN, Key::PAGE_DOWN},
    {SDLK_LSHIFT, Key::SHIFT},
    {SDLK_RSHIFT, Key::SHIFT},
    {SDLK_LCTRL, Key::CONTROL},
    {SDLK_RCTRL, Key::CONTROL},
    {SDLK_LALT, Key::ALT},
    {SDLK_RALT, Key::ALT},
};

Key KeyOf(SDL_Keycode code)
{
    const auto inRow = [code](SDL_Keycode first, SDL_Keycode last, Key start)
    {
        // SDLK_c lies 2 after SDLK_a and so gives Key::A + 2. This needs Key to list its letters,
        // digits and F keys in the same unbroken order as SDL.
        return code >= first && code <= last ? static_cast<Key>(static_cast<int>(start) + code - first)
                                             : Key::NONE;
    };
    // The three ranges don't overlap, so at most one of these results is a real key.
    for (const Key key : {inRow(SDLK_a, SDLK_z, Key::A), inRow(SDLK_0, SDLK_9, Key::DIGIT_0),
                          inRow(SDLK_F1, SDLK_F12, Key::F1)})
    {
        if (key != Key::NONE)
            return key;
    }
    const auto* named = std::ranges::find(KEYS, code, &KeyName::code);
    return named == std::end(KEYS) ? Key::NONE : named->key;
}

void Check(bool ok)
{
    // SDL keeps just its latest error text, so each call is checked before the next one can
    // replace it.
    if (!ok)
        throw std::runtime_error(std::string("no window: ") + SDL_GetError());
}
}

Window::Window(const Options& options)
{
    // SDL reads these hints while it starts up and makes the renderer, so they come before both.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0"); // a finger is no mouse
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    _window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                         options.height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    Check(_window);
    _device = SDL_CreateRenderer(_window, -1, SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE);
    Check(_device);
    // Keeps the driver loaded when the window closes: another one opens at once then.
    static const int keptDriver = SDL_GL_LoadLibrary(nullptr);
    // The static runs once in the program, for the first window. Its result stays, so a failure
    // there would also stop every later window.
    Check(keptDriver == 0);
    // SDL may turn text input on by itself when video starts; keys would then send text that
    // nobody asked for.
    SDL_StopTextInput();
    Device::Use(_device);
    Measure();
}

Window::~Window()
{
    Device::Use(nullptr);
    SDL_DestroyRenderer(_device);
    SDL_DestroyWindow(_window);
    Screen::SetSize(Screen::DESIGN);
}

void Window::Run(World& world)
{
    using Clock = std::chrono::steady_clock;
    constexpr auto FRAME = std::chrono::microseconds(1'000'000 / 60);
    constexpr auto EARLY = std::chrono::milliseconds(1); // the display's own pace may be a little faster
    auto last = Clock::now();
    while (!world.HasQuit())
    {
        if (_minimized)
        {
            // With nullptr the event stays in the queue, where TakeEvents finds it. The thread
            // sleeps until then.
            SDL_WaitEvent(nullptr);
            TakeEvents(world);
            continue;
        }
        // Wakes about 15.7 ms after the last frame began, a little before the 16.7 ms are over,
        // and leaves the exact moment to the display's sync in SDL_RenderPresent.
        std::this_thread::sleep_until(last + FRAME - EARLY);
        const auto now = Clock::now();
        // The exchange gives the old start and stores the new one, so the world gets the time that
        // really passed between two frames.
        Frame(world, std::chrono::duration<double>(now - std::exchange(last, now)).count());
    }
}

void Window::Frame(World& world, double seconds)
{
    world.System<Drawing>();
    TakeEvents(world);
    world.Step(seconds);
    SDL_RenderPresent(_device);
}

void Window::Resize(int width, int height)
{
    SDL_SetWindowSize(_window, width, height);
    // The event about the new size is only read with the next batch, so the size is taken over
    // here already.
    Measure();
}

void Window::Measure()
{
    int width = 0;
    int height = 0;
    int points = 0;
    SDL_GetRendererOutputSize(_device, &width, &height);
    SDL_GetWindowSize(_window, &points, nullptr);
    if (width <= 0 || height <= 0 || points <= 0)
        return; // minimised
    Screen::SetSize({static_cast<float>(width), static_cast<float>(height)});
    // On a dense display 1440 pixels may lie across 720 points, which gives 2. SDL tells the
    // mouse's place in points, but Screen counts in pixels.
    _pixelsPerPoint = static_cast<float>(width) / static_cast<float>(points);
}

// ---- Events

void Window::TakeEvents(World& world)
{
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Take(event, world);
}

void Window::Take(const SDL_Event& event, World& world)
{
    Input& input = world.System<Input>();
    // SDL gives fingers as shares of the window with y down. On 720x1280 the share (0.5, 0.25)
    // becomes (360, 960), with y up.
    const auto finger = [&event] { return Vec2{event.tfinger.x, 1 - event.tfinger.y} * Screen::Size(); };
    switch (event.type)
    {
    case SDL_QUIT:
        return world.Quit();
    case SDL_WINDOWEVENT:
        return TakeWindowEvent(event, world);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
        return input.Touch(FingerNumber(event.tfinger.fingerId), finger());
    case SDL_FINGERUP:
    {
        const int number = FingerNumber(event.tfinger.fingerId);
        // The last place goes in before the release, so that the touch ends where the finger left.
        // The number is freed last, for the next finger.
        input.Touch(number, finger());
        input.Release(number);
        _fingers[static_cast<size_t>(number)] = NO_FINGER;
        return;
    }
    case SDL_MOUSEMOTION:
        return input.MoveMouse(ToPixels(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        // The pointer is moved first, so that the press counts at the place of the click and not
        // at the last motion.
        input.MoveMouse(ToPixels(event.button.x, event.button.y));
        if (event.button.button == SDL_BUTTON_LEFT)
            input.PressMouse(event.type == SDL_MOUSEBUTTONDOWN);
        return;
    case SDL_MOUSEWHEEL:
        return input.TurnWheel(event.wheel.preciseY);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        // SDL repeats SDL_KEYDOWN while a key is held, and those repeats are passed on as presses
        // too.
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
    // Being restored and being maximised both end here, so the world is told only when the state
    // really changes.
    if (std::exchange(_minimized, minimized) != minimized)
        world.SetPaused(minimized);
}

Vec2 Window::ToPixels(int x, int y) const
{
    // With 2 pixels per point on a screen 2560 pixels high, the point (100, 200) becomes (200,
    // 2160).
    return {static_cast<float>(x) * _pixelsPerPoint,
            Screen::Size().y - static_cast<float>(y) * _pixelsPerPoint};
}

int Window::FingerNumber(int64_t finger)
{
    // A known finger keeps its number, and a new one takes the lowest free place. If fingers 7 and
    // 9 hold 0 and 1 and 7 is lifted, the next finger gets 0 while 9 stays 1. The list grows only
    // when no place is free.
    auto place = std::ranges::find(_fingers, finger);
    if (place == _fingers.end())
        place = std::ranges::find(_fingers, NO_FINGER);
    if (place == _fingers.end())
        place = _fingers.insert(place, finger);
    *place = finger;
    return static_cast<int>(place - _fingers.begin());
}
}
