#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// A banner: the game is over, or the title of a lesson. It closes itself.
class PopupIGBlitzPause final : public QelPopup
{
public:
    static constexpr std::string_view KEY_TRANING = "Traning"; // The lesson's title.
    static constexpr std::string_view KEY_TEXT = "Text";       // What stands below it.

    void PrevOpen() override;
    void PressDimmedExit() override {} // Who still swipes as his time runs out would miss it.
    bool IsFollowed() const override { return !HasParam(KEY_TEXT); } // The ranking follows.

private:
    platform::Routine Co_Close(float delay);

    platform::Ref<platform::Picture> _imgRibbon;
    platform::Ref<platform::Label> _txtTitle;
    platform::Ref<platform::Label> _txtDesc;
};
}
