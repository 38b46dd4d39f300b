/*
 * Icon for the recommend point event, bound to its side icon type and event id at construction.
 */
#pragma once

#include "events/icons/FigureIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
class OfferRPEvent final : public FigureIcon
{
public:
    OfferRPEvent() : FigureIcon(ESideUIType::EVENT_RECOMMEND_POINT, EEventID::RECOMMEND_POINT_EVENT) {}

    void OnButtonEvent(platform::Button& button) override;
};
}
