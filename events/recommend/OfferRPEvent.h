#pragma once

#include "events/icons/FigureIcon.h"

namespace game
{
class OfferRPEvent final : public FigureIcon
{
public:
    OfferRPEvent() : FigureIcon(ESideUIType::EVENT_RECOMMEND_POINT) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void OnButtonEvent(platform::Button& button) override;
};
}
