#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// A line below a post. It is as high as its text needs.
class SnsComment final : public QELBehaviour
{
public:
    void SetUI(int writer, const std::string& text, const platform::Sprite& background);
    void SetVisible(bool isVisible); // A hidden one keeps its place.

private:
    platform::Ref<platform::Picture> IMG_ProfileComment;
    platform::Ref<platform::Picture> BG;
    platform::Ref<platform::Label> TXT_Comment;
};
}
