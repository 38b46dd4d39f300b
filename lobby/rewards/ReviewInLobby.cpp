// The question for a review, asked on the home page.
#include "framework/ui/popups/PopupManager.h"
#include "lobby/rewards/PopupReview.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
namespace
{
class ReviewInLobby final : public LobbyFeature
{
    void OpenPopup() override { PopupManager::Instance().Reserve<PopupReview>(); }
};

JOINS_LOBBY(ReviewInLobby, {.popup = EEventPopup::APP_REVIEW})
}
}
