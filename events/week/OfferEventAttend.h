#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
class OfferEventAttend final : public EventIcon
{
public:
    OfferEventAttend() : EventIcon(ESideUIType::EVENT_ATTEND) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void SetUI() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Skeleton;
};
}
