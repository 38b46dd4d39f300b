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
    static constexpr std::string_view KEY_QUICK_START =
        "quickStart"; // answered: he wants another match at once

    void ResetScrollView(bool isGameEnd); // all rows anew
    void UpdateRanking();
    void CompleteRanking(); // the game is over for all

    void PrevOpen() override;
    void LastOpen() override;
    void PressDimmedExit() override {}
    bool IsFollowed() const override { return true; } // by the curtain
    bool OnAndroidBackbutton() override;
    void OnCreated() override;
    void OnFrame() override;

private:
    using Routine = platform::Routine;

    void OnClickClose();
    void onClickHide();
    void ShowPlace();
    void SetWatching(bool isWatching); // the board shows instead of the ranking
    void PlayFigures(std::string_view animation, bool loops);
    Routine Co_ShowResult();

    platform::Ref<PopupBlitzScrollView> _scrollView;
    platform::Ref<platform::Object> Board; // all but the button that brings it back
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
    std::vector<platform::Sprite> SPR_Number; // the digits

    bool _completeGameEnd = false;
    bool _hasReported = false;
};
}
