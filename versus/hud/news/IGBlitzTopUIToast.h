#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string_view>

namespace platform
{
class Label;
}

namespace game
{
// A text in the top bar, for 2 seconds. It is hidden otherwise.
// Given by the interface, not used by the game.
class IGBlitzTopUIToast final : public QelUI
{
public:
    void Show(std::string_view text);
    void Clear() { GetObject().SetActive(false); }

private:
    platform::Routine Co_Stay();

    platform::Ref<platform::Label> TXT_Toast;
};
}
