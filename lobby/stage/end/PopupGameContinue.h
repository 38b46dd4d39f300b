#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "puzzle/hud/DifficultySkin.h"

namespace platform
{
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class GameMissionFragment;

// Offers more moves when they have run out: for tickets, more with each time, or for nothing once enough
// failures have filled the gauge. It counts each continue in IGData::Result.
class PopupGameContinue final : public QelPopup
{
public:
    static constexpr std::string_view KEY_MISSION_RESULT = "mission_result"; // Given. A TileObjectMapData.
    static constexpr std::string_view KEY_CONTINUE = "continue"; // Answered. True if the game goes on.
    static constexpr int MAX_GAUGE_COUNT = 20;

    // Closes it after the figure has left. With `isWinning` the warning about the streak stays to be seen.
    void ClosePopup(bool isWinning);

    void PrevOpen() override;
    void PostOpen() override;
    void Exit() override; // Gives up. With a streak, only at the second time.
    void PressDimmedExit() override {}
    bool OnAndroidBackbutton() override;
    // Whoever gives up is offered to try again.
    bool IsFollowed() const override { return !GetParam<bool>(KEY_CONTINUE); }
    void OnButtonEvent(platform::Button& button) override;

    // ---- Given by the interface, not used by the game
    void AddEventListener(std::function<void()> callback) { OnSelectContinue.push_back(std::move(callback)); }

private:
    void ShowOffer();
    void ShowGauge(int fails);
    void ShowBonus();
    void ShowStreak();
    void ShowDifficulty();

    void OnContinue();
    void BuyTickets();
    void Pay();
    void GoOn();
    void GiveUp(bool isWinning);
    platform::Routine Co_WarnOfStreak();
    platform::Routine Co_Close(bool isWinning);

    platform::Ref<platform::Label> TXT_Comment;
    platform::Ref<platform::Label> TXT_Comment2;
    platform::Sprite gauge_line_passed;
    DifficultySkin IMG_CloseButton;
    DifficultySkin IMG_HelpButton;
    DifficultySkin IMG_MainBG;
    DifficultySkin IMG_InnerBG;
    DifficultySkin IMG_GaugeBG;
    DifficultySkin IMG_GaugeCover;
    DifficultySkin IMG_Ribbon;
    std::vector<platform::Sprite> IMG_ContinueReward; // The first picture is for a price of two tickets.
    platform::Ref<platform::Object> OBJ_ContinueIconWithBlockRoot;
    platform::Ref<platform::Picture> IMG_ContinueRewardBlock;
    platform::Ref<platform::Object> OBJ_ContinueIconRoot;
    platform::Ref<platform::Object> OBJ_ContinueIcon;
    platform::Ref<platform::Skeleton> Spine_WinningIcon;
    platform::Ref<platform::Object> OBJ_GaugeLine;
    platform::Ref<platform::Object> OBJ_PlusIcon;
    platform::Ref<platform::Picture> IMG_Gauge;
    platform::Ref<platform::Object> OBJ_Ticket;
    platform::Ref<platform::Label> TXT_Ticket;
    platform::Ref<platform::Label> TXT_Ticket_Move;
    platform::Ref<platform::Object> OBJ_FreeContinue;
    platform::Ref<platform::Object> Goals; // What is still missing.
    platform::Ref<platform::Label> TXT_Left;
    platform::Ref<GameMissionFragment> OBJ_Missing;
    platform::Ref<platform::Button> BTN_Continue;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Help;
    platform::Ref<platform::Object> IMG_Help;
    platform::Ref<platform::Animator> _baseAnimator;
    platform::Ref<platform::Animator> _ticketAnimator;
    platform::Ref<platform::Skeleton> Spine_character;

    int ticketCount = 0; // The price.
    bool IsFreeContinue = false;
    bool IsWinningStreak = false; // He has been warned that he will lose it.
    bool _isDecided = false;
    std::vector<std::function<void()>> OnSelectContinue;
};
}
