#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Routine.h"

#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class Effector;
class PopupBlitzScrollView;

// The ranking of the room: live from the moment on in which the player is out, then the result. It reports
// the player's score once, with his place as it opens.
class PopupBlitzRank final : public QelPopup
{
public:
    // Answered: he wants another match at once.
    static constexpr std::string_view KEY_QUICK_START = "quickStart";

    void ResetScrollView(bool isGameEnd); // Fills all rows anew.
    void UpdateRanking();
    void CompleteRanking(); // The game is over for all.

    void PrevOpen() override;
    void LastOpen() override;
    void PressDimmedExit() override {}
    bool IsFollowed() const override { return true; } // The curtain follows.
    bool OnAndroidBackbutton() override;
    void OnCreated() override;
    void OnFrame() override;

private:
    using Routine = platform::Routine;

    void OnClickClose();
    void onClickHide();
    void ShowPlace();
    void SetWatching(bool isWatching); // The board shows instead of the ranking.
    void PlayFigures(std::string_view animation, bool loops);
    Routine Co_ShowResult();

    platform::Ref<PopupBlitzScrollView> _scrollView;
    platform::Ref<platform::Object> Board; // All but the button that brings it back.
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Watch;
    platform::Ref<platform::Button> BTN_Watching;
    platform::Ref<platform::Label> TXT_Watch;
    platform::Ref<platform::Label> TXT_PlayerCnt;
    platform::Ref<platform::Skeleton> _skelTitle;
    platform::Ref<platform::Object> OBJ_EndMyRank;
    platform::Ref<platform::Picture> IMG_myRankNumTen;
    platform::Ref<platform::Picture> IMG_myRankNum;
    platform::Ref<platform::Object> OBJ_Particle;
    std::vector<platform::Sprite> SPR_Number; // The digits.

    bool _completeGameEnd = false;
    bool _hasReported = false;
    bool _isWatching = false;
};
}
