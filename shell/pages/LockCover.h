#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class Label;
}

namespace game
{
// Lies over a page that can't be entered, and tells why.
class LockCover final : public QELBehaviour
{
public:
    // The `systems` value of that key is the stage from which the page is open.
    static bool IsUnlocked(std::string_view unlockKey);
    void Show(std::string_view unlockKey); // Tells the player that stage.

private:
    platform::Ref<platform::Label> TXT_Unlock;
};
}
