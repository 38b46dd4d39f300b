#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace platform
{
class Picture;
class Skeleton;
}

namespace game
{
// Announces a new season of the top league.
class PopupOpenTopLeague final : public QelPopup
{
public:
    void PrevOpen() override;
    void LastOpen() override;

private:
    void CO_Start(); // Called when the opening clip has brought everything to its place.

    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Trophy;
    platform::Ref<platform::Skeleton> ANI_Trophy;
    platform::Ref<platform::Skeleton> _skelTopLeague;
};
}
