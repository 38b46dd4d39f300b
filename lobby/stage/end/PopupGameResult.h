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

// Celebrates a cleared stage. It is given "star_count".
class PopupGameResult final : public QelPopup
{
public:
    void PrevOpen() override;
    void PostOpen() override;
    void PrevClose() override;
    void Exit() override;
    void PressDimmedExit() override {} // the player is to see his stars

private:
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
