/*
 * Shows a message box through SDL and waits for its button, or writes the text to the log where
 * nobody can see a box or SDL fails to show it.
 */
#include "platform/device/Alert.h"

#include "platform/device/Log.h"

#include <SDL.h>

namespace platform
{
namespace
{
class DesktopAlert final : public Alert
{
public:
    int Show(const std::string& title, const std::string& message,
             const std::vector<std::string>& buttons) override
    {
        std::vector<SDL_MessageBoxButtonData> labels;
        // Goes by reference, because SDL gets pointers into the caller's strings; copies would be
        // gone before the box opens. The size before each push gives the ids 0, 1, 2, so the
        // pressed id is already the index.
        for (const std::string& label : buttons)
            labels.push_back(
                {.flags = 0, .buttonid = static_cast<int>(labels.size()), .text = label.c_str()});
        const SDL_MessageBoxData box{.flags = SDL_MESSAGEBOX_INFORMATION,
                                     .window = nullptr,
                                     .title = title.c_str(),
                                     .message = message.c_str(),
                                     .numbuttons = static_cast<int>(labels.size()),
                                     .buttons = labels.data(),
                                     .colorScheme = nullptr};
        int pressed = NO_BUTTON;
        if (IsWatched() && SDL_ShowMessageBox(&box, &pressed) == 0)
            return pressed;
        Log::Warning(title + ": " + message);
        return NO_BUTTON;
    }

private:
    static bool IsWatched()
    {
        // Null as long as SDL has no video driver running. With the "offscreen" driver a box would
        // wait for a press that nobody can make.
        const char* driver = SDL_GetCurrentVideoDriver();
        return driver && std::string_view(driver) != "offscreen";
    }
};
}

ANSWERS(Alert, DesktopAlert)
}
