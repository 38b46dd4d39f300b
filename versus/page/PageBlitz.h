#pragma once

#include "shell/pages/Page.h"
#include "versus/league/RoyalBoost.h"

#include <optional>
#include <string>

namespace game
{
class LockCover;

// The lobby's page of games against others. There are none to play, so its cover stays.
class PageBlitz final : public Page
{
public:
    static PageBlitz* Instance(); // none without a lobby
    static bool CheckTutorial();  // the player has been through the lessons

    void OnCreated() override;
    void OnFirstFrame() override;
    void CheckPageUnLock() override;

    void ShowBoost(const std::optional<RoyalBoost>& boost) {} // on its card; none for an empty one
    void SetTalentAlarm() {}                                  // the badge of talents that can be raised
    std::string GetCurrentBoostData() const { return {}; } // the skeleton of the boost's icon; empty for none

    // ---- Between the ranking of a game and the page
    bool IsBlitzGradeChanged = false; // that game has raised the player's league grade
    bool IsQucikStart = false;        // he wants another one at once

private:
    platform::Ref<LockCover> IMG_CloseBG;
};
}
