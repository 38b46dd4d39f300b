#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The ranking of the room: live from the moment on in which the player is out, then the result.
//     answers "quickStart": he wants another match at once
class PopupBlitzRank final : public QelPopup
{
public:
    void ResetScrollView(bool isGameEnd) {} // all rows anew
    void UpdateRanking() {}
    void CompleteRanking() {} // the game is over for all
};
}
