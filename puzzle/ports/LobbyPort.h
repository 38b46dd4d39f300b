#pragma once

#include "platform/device/Port.h"
#include "platform/draw/output/Screen.h"
#include "platform/draw/pictures/Texture.h"
#include "platform/time/Routine.h"
#include "puzzle/ports/StageStart.h"

#include <functional>

namespace game
{
struct TileObjectMapData;

// The lobby, where a game came from and to which it goes back.
class LobbyPort : public platform::Port<LobbyPort>
{
public:
    virtual void ShowLobby() {}
    // Works also in the middle of a change of scene. One routine runs before the game is hidden, one at the
    // end.
    virtual void ForceLobby(platform::Routine previous, platform::Routine complete) {}
    virtual void GotoTitle() {}
    // Starts the stage that is ready, with what the player chose to bring along.
    virtual void StartGame(const StageStart& start) {}

    // These open the lobby's popups. Without a lobby they close at once, and the player goes no further.
    virtual void ShowResult(int stars, const std::function<void()>& closed) { closed(); }
    // Whoever lets the player go on counts that in IGData::Result.
    virtual void OfferContinue(const std::shared_ptr<TileObjectMapData>& missionResult,
                               const std::function<void(bool goesOn)>& answered)
    {
        answered(false);
    }
    // Answers with none if the player leaves.
    virtual void OfferRetry(const std::function<void(const std::optional<StageStart>&)>& answered)
    {
        answered(std::nullopt);
    }

    // Each of these opens unless it is open already. The pause popup posts a ClickQuitButton for its buttons.
    virtual void ShowPause() {}
    virtual void ConfirmQuit(bool isRetry, const std::function<void()>& confirmed) {}
    virtual void OfferItem(int itemId, std::string_view shopType,
                           const std::function<void(bool isBought)>& closed)
    {
        closed(false);
    }

    virtual bool IsLoadingScreenActive() const { return false; }
    // The units that one pixel of the screen covers.
    virtual float GetPageRatio() const
    {
        return platform::Screen::View().height / platform::Screen::Size().y;
    }
    // The picture behind the stages of an episode; none when there is none.
    virtual platform::Texture EpisodeBackground(int stageNumber) const { return {}; }
};
}
