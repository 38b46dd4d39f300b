#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
class CommonButton;

// Asks the player to rate the game, and remembers at which stage it has.
class PopupReview final : public QelPopup
{
public:
    static constexpr std::string_view ASKED_AT = "APP_REVIEW_STAGE"; // A key of UserConfig.

    void PrevOpen() override;
    void PrevClose() override;

private:
    void OnCancel();
    void OnRate();

    platform::Ref<CommonButton> ButtonNext;
    platform::Ref<CommonButton> ButtonOK;
};
}
