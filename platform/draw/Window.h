#pragma once

#include <string>

struct SDL_Window;
struct SDL_Renderer;

namespace platform
{
class World;

// The program's window: draws the world, tells Input and the world what the player does, and
// keeps the pace of 60 frames a second. Where there is no display (SDL_VIDEODRIVER=offscreen) it
// works all the same, with nobody watching.
class Window
{
public:
    struct Options
    {
        std::string title;
        int width = 720; // of the content, in the desktop's units
        int height = 1280;
        bool visible = true;
    };

    // Throws if no window or graphics device can be had.
    explicit Window(const Options& options);
    ~Window();
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    // Until the world quits or the window is closed. While minimised no frame runs.
    void Run(World& world);
    // Hands on what the player has done, then draws one frame so many seconds after the last.
    void Frame(World& world, double seconds = 1.0 / 60);
    void Resize(int width, int height);

private:
    void PollEvents(World& world);
    void MeasureScreen();

    SDL_Window* _window = nullptr;
    SDL_Renderer* _renderer = nullptr;
    bool _minimized = false;
};
}
