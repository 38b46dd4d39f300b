// The offer to look at talents, which is made on the home page once they are open.
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "shell/features/LobbyFeature.h"
#include "shell/lobby/Lobby.h"
#include "versus/league/PopupRoyalTalent.h"
#include "versus/page/PageBlitz.h"

namespace game
{
namespace
{
// Expects the page under BLITZ to be a PageBlitz; the cast to a reference throws otherwise. The
// page is held by a Ref because it may be gone when the popup closes.
void ShowTalents()
{
    auto& versus = dynamic_cast<PageBlitz&>(Lobby::Instance()->PageOf(EPageType::BLITZ));
    const auto closed = [page = platform::Ref(&versus)](const HashtablePtr&)
    {
        if (page)
            page->SetTalentAlarm();
    };
    PopupManager::Instance().Show<PopupRoyalTalent>({}, closed);
}

// Open popups are cleared before the move, since ShowTalents, handed on to it, opens one that a
// later Clear could take away again.
void TurnToVersus()
{
    PopupManager::Instance().Clear();
    Lobby::Instance()->OnMoveScreen(EPageType::BLITZ, {}, ShowTalents);
}

// The popup only asks; its button leads through TurnToVersus to ShowTalents.
class TalentsInLobby final : public LobbyFeature
{
    void OpenPopup() override
    {
        PopupSimple::ConfirmOneButton(ProjectExtensions::Locale("UNLOCK_ABILITY_DESC"), TurnToVersus, {}, {},
                                      true, "TEXT_MOVE");
    }
};

JOINS_LOBBY(TalentsInLobby, {.popup = EEventPopup::ROYAL_SKILL})
}
}
