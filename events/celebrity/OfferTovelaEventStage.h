#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
class OfferTovelaEventStage final : public EventIcon
{
public:
    OfferTovelaEventStage() : EventIcon(ESideUIType::TOVELA_STAGE) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void SetUI() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Skeleton;
};
}
