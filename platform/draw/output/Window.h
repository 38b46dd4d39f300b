#pragma once

#include "platform/scene/Vec.h"

#include <cstdint>
#include <string>
#include <vector>

struct SDL_Renderer;
struct SDL_Window;
union SDL_Event;

namespace platform
{
class Input;
class World;

// The program's window: shows the world, tells Input what the player does, and keeps the pace of
// 60 frames a second. Without a display (SDL_VIDEODRIVER=offscreen) all of this works too, with
// nobody watching.
class Window
{
public:
    struct Options
    {
        std::string title;
        int width = 720; // The width of the content, as the desktop counts.
        int height = 1280;
        // It opens no larger than the desktop, and whatever size the player gives it, the picture keeps
        // the shape of width and height, between black bars.
        bool keepsShape = false;
    };

    // Throws if there is no window or graphics device to be had.
    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    bool IsSeen() const; // False without a display.
    // Until the world quits; closing the window makes it quit. While minimised no frame runs.
    void Run(World& world);
    // One picture, so many seconds after the last, and the frames that lead to it.
    void Frame(World& world, double seconds = 1.0 / 60);
    void Resize(int width, int height);

private:
    // `ahead` is how many seconds ago the next frame is taken to begin.
    void TakeEvents(World& world, double ahead = 0);
    void Take(const SDL_Event& event, World& world, double ahead);
    void TakeWindowEvent(const SDL_Event& event, World& world);
    void SetMinimized(World& world, bool minimized);
    void Measure();
    Vec2 ToPixels(Vec2 point) const; // Turns the desktop's points in the window into the screen's pixels.
    int FingerNumber(int64_t finger);

    SDL_Window* _window = nullptr;
    SDL_Renderer* _device = nullptr;
    Vec2 _shape;  // If zero, the window's own shape.
    Vec2 _points; // The window's size, as the desktop counts.
    Vec2 _bars;   // The pixels left of and above the picture.
    float _pixelsPerPoint = 1;
    std::vector<int64_t> _fingers; // The system's numbers for the fingers. Ours are the places in this list.
    bool _minimized = false;
    // Waits until the frame is drawn. No display does so where nobody watches, and unfinished frames would
    // pile up in memory.
    void (*_finish)() = nullptr;
};
}
