#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string_view>

namespace game
{
// A text in the top bar, for 2 seconds.
class IGBlitzTopUIToast final : public QelUI
{
public:
    void Show(std::string_view text) {}
    void Clear() {}
};
}
