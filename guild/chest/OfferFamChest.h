#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
// The icon of the chest that a guild fills. Its event never runs, so nothing shows it yet.
class OfferFamChest final : public EventIcon
{
public:
    OfferFamChest() : EventIcon(ESideUIType::FAM_CHEST) {}

    void SetUI() override;
    void OnEnterLobby() override;
    void OnButtonEvent(platform::Button& button) override;
};
}
