/*
 * The lobby icon of the celebrity's event: FigureIcon gets the side slot and the event, this class
 * adds the press.
 */
#pragma once

#include "events/icons/FigureIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
class OfferTovelaEventStage final : public FigureIcon
{
public:
    OfferTovelaEventStage() : FigureIcon(ESideUIType::TOVELA_STAGE, EEventID::TOVELA_STAGE) {}

    void OnButtonEvent(platform::Button& button) override;
};
}
