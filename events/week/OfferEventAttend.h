#pragma once

#include "events/icons/FigureIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
class OfferEventAttend final : public FigureIcon
{
public:
    OfferEventAttend() : FigureIcon(ESideUIType::EVENT_ATTEND, EEventID::EVENT_ATTEND) {}

    void OnNewSecond() override; // A new day may begin while he looks on.
    void OnButtonEvent(platform::Button& button) override;
};
}
