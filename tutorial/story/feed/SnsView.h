#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/controllers/BaseController.h"

namespace platform
{
class Label;
class Picture;
class Skeleton;
}

namespace game
{
// The home page's way into the feed. It shows how far the player is in his episode.
class SnsView final : public QelUI, public BaseController
{
public:
    void OnReadyToEnterLobby() override;
    void OnEnterLobby() override;
    void OnCreated() override; // Joins the hub, which forgets it when it is destroyed.
    void OnButtonEvent(platform::Button& button) override;

private:
    void PlayIdle();

    platform::Ref<platform::Picture> IMG_Gauge;
    platform::Ref<platform::Label> TXT_Gauge;
    platform::Ref<platform::Skeleton> ANI_SNS;
};
}
