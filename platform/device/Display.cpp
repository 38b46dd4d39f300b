/*
 * Answers the questions about a phone's screen for a desktop: the whole screen area is safe, and
 * its shape decides the orientation. SDL is asked about density and the screen saver only while
 * its video part runs.
 */
#include "platform/device/Display.h"

#include "platform/draw/output/Screen.h"

#include <SDL.h>

namespace platform
{
namespace
{
constexpr float USUAL_DOTS_PER_INCH = 96;

class DesktopDisplay final : public Display
{
public:
    Rect SafeArea() const override { return {0, 0, Screen::Size().x, Screen::Size().y}; }

    Orientation GetOrientation() const override
    {
        // A square counts as portrait.
        return Screen::Size().x > Screen::Size().y ? Orientation::LANDSCAPE_LEFT : Orientation::PORTRAIT;
    }

    float DotsPerInch() const override
    {
        float dots = 0;
        const bool isKnown =
            SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) == 0;
        // A reported density of 0 counts as unknown, so the result is above 0 in either case.
        return isKnown && dots > 0 ? dots : USUAL_DOTS_PER_INCH;
    }

    void KeepAwake(bool awake) override
    {
        if (SDL_WasInit(SDL_INIT_VIDEO))
            awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
    }
};
}

ANSWERS(Display, DesktopDisplay)
}
