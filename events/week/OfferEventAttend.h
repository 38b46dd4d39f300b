#pragma once

#include "events/icons/FigureIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
class OfferEventAttend final : public FigureIcon
{
public:
    OfferEventAttend() : FigureIcon(ESideUIType::EVENT_ATTEND, EEventID::EVENT_ATTEND) {}

    void OnButtonEvent(platform::Button& button) override;
};
}
