#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
}

namespace game
{
// Tells that the server, the chat or the versus game is under maintenance.
class PopupRealTimeMaintenance final : public QelPopup
{
public:
    // May be given: the text to show, not its key.
    static constexpr std::string_view KEY_TEXT_CONTENTS = "KEY_TEXT_CONTENTS";

    static void Tell(const std::string& text, Closed closed = {});

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override { Close(); }
    bool StandsAboveCovers() const override { return true; }

private:
    platform::Ref<platform::Label> TXT_Content;
};
}
