#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/motion/Tween.h"

#include <string>

namespace platform
{
class Picture;
}

namespace game
{
// The bubble above a seat in which an emoji shows.
class PopupBlitzReadyEmoji final : public QelUI
{
public:
    void Show(std::string emojiName); // An empty name stands for any of them.
    void Clear();

private:
    platform::Ref<platform::Object> OBJ_Emoji;
    platform::Ref<platform::Picture> IMG_Emoji;
    platform::Tween _showSeq;
};
}
