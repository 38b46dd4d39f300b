#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace platform
{
class Label;
}

namespace game
{
// Takes what labels say for keys, and translates them once, in its first frame.
// Given by the interface, not used by the game.
class TextLocaleUpdater final : public platform::Behaviour
{
public:
    std::vector<platform::Ref<platform::Label>> LIST_Texts;
    bool IsAutoLocale = false; // Takes the label of its own object in place of the list.

    void OnFirstFrame() override;
};
}
