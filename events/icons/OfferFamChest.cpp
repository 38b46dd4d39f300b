/*
 * Keeps the running event's row in SetUI, from which OnEnterLobby decides whether to queue the
 * popup, while a tap goes through the lobby feature.
 */
#include "events/icons/OfferFamChest.h"

#include "events/EventController.h"
#include "framework/core/files/UserConfig.h"
#include "platform/scene/template/Fields.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
FIELDS(OfferFamChest)

void OfferFamChest::SetUI()
{
    _staticData = EventController::Running(EEventID::FAM_CHEST);
    CountDown();
}

void OfferFamChest::OnEnterLobby()
{
    constexpr std::string_view SEEN_EVENT = "PREV_FAMCHEST_START_TIME";
    // Compares the start noted in the settings with this event's, so an event with another start
    // is announced again.
    if (_staticData && UserConfig::Instance().GetKey<std::string>(SEEN_EVENT) != _staticData->strStart())
        QueuePopup(EEventPopup::FAM_CHEST);
}

// The guilds bring the popup.
void OfferFamChest::OnButtonEvent(platform::Button&)
{
    if (LobbyFeature* chest = LobbyFeature::WithPopup(EEventPopup::FAM_CHEST))
        chest->OpenPopup();
}
}
