#include "platform/device/Clipboard.h"

#include <SDL.h>

namespace platform
{
namespace
{
// The system's clipboard, once a window is open; before that the program has one to itself.
class DesktopClipboard final : public Clipboard
{
public:
    std::string Text() const override
    {
        if (!HasWindow())
            return _own;
        char* text = SDL_GetClipboardText();
        std::string copy = text ? text : "";
        SDL_free(text);
        return copy;
    }

    void SetText(const std::string& text) override
    {
        _own = text;
        if (HasWindow())
            SDL_SetClipboardText(text.c_str());
    }

private:
    static bool HasWindow() { return SDL_WasInit(SDL_INIT_VIDEO) != 0; }

    std::string _own;
};
}

ANSWERS(Clipboard, DesktopClipboard)
}
