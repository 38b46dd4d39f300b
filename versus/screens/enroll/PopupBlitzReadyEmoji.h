#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <string>

namespace game
{
// The bubble above a seat in which an emoji shows.
class PopupBlitzReadyEmoji final : public QelUI
{
public:
    void Show(const std::string& emojiName) {} // any of them for an empty name
    void Clear() {}
};
}
