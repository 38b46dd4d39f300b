#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
class OfferRPEvent final : public EventIcon
{
public:
    OfferRPEvent() : EventIcon(ESideUIType::EVENT_RECOMMEND_POINT) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void SetUI() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Skeleton;
};
}
