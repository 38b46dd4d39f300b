#pragma once

#include "events/icons/FigureIcon.h"

namespace game
{
class OfferEventAttend final : public FigureIcon
{
public:
    OfferEventAttend() : FigureIcon(ESideUIType::EVENT_ATTEND) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void OnButtonEvent(platform::Button& button) override;
};
}
