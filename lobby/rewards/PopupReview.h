#pragma once

#include "framework/core/files/Setting.h"
#include "framework/ui/popups/QelPopup.h"

namespace game
{
class CommonButton;

// Asks the player to rate the game, and remembers at which stage it has.
class PopupReview final : public QelPopup
{
public:
    static constexpr Setting<int> ASKED_AT{"APP_REVIEW_STAGE"};

    void PrevOpen() override;
    void PrevClose() override;

private:
    void OnCancel();
    void OnRate();

    platform::Ref<CommonButton> ButtonNext;
    platform::Ref<CommonButton> ButtonOK;
};
}
