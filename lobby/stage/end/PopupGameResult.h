/*
 * Declares a popup that acts before and after opening, before closing and on exit, and shows its
 * stars from a coroutine.
 */
#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Label;
class Skeleton;
}

namespace game
{
class SubRewardPopup;

// Celebrates a cleared stage.
class PopupGameResult final : public QelPopup
{
public:
    static constexpr std::string_view KEY_STAR_COUNT = "star_count";

    void PrevOpen() override;
    void PostOpen() override;
    void PrevClose() override;
    void Exit() override;
    void PressDimmedExit() override {} // The player is to see his stars.

private:
    // A member coroutine keeps a bare pointer to the popup while it waits, so it mustn't run on
    // once the popup is gone.
    platform::Routine Co_ShowStars();

    std::vector<platform::Ref<platform::Animator>> OBJ_Stars;
    platform::Ref<platform::Skeleton> _skelConGratulation;
    platform::Ref<platform::Skeleton> _skelCharacter;
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Score;
    platform::Ref<SubRewardPopup> OBJ_SubRewrd;
    int _clearStarCount = 0;
};
}
