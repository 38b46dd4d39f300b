#pragma once

#include "events/icons/EventIcon.h"
#include "server/statics/events/EEventID.h"

namespace game
{
// The icon of the chest that a guild fills. Its event never runs, so nothing shows it yet.
class OfferFamChest final : public EventIcon
{
public:
    OfferFamChest() : EventIcon(ESideUIType::FAM_CHEST, EEventID::FAM_CHEST) {}

    void OnButtonEvent(platform::Button& button) override;
};
}
