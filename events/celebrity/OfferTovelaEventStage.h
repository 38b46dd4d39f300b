#pragma once

#include "events/icons/FigureIcon.h"

namespace game
{
class OfferTovelaEventStage final : public FigureIcon
{
public:
    OfferTovelaEventStage() : FigureIcon(ESideUIType::TOVELA_STAGE) {}

    void OnCreated() override;
    void OnEnterLobby() override;
    void OnButtonEvent(platform::Button& button) override;
};
}
