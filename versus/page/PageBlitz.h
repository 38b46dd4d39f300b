#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "shell/pages/Page.h"
#include "versus/league/boosts/RoyalBoost.h"

#include <optional>
#include <string>

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
}

namespace game
{
class AwaitedCallbacks;
class Effector;
class LockCover;
class RewardEffector;
class RoyalBoostView;
class RoyalChestView;

// The lobby's page of games against others: the ways into a match, and what the player has reached in the
// league. The ways are in PageBlitzMatches.cpp, what plays when he comes back from one in
// PageBlitzArrival.cpp.
class PageBlitz final : public Page
{
public:
    using Routine = platform::Routine;

    static PageBlitz* Instance(); // none without a lobby
    static bool CheckTutorial();  // the player has been through the lessons

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void CheckPageUnLock() override;
    Routine Co_InLobbyAnimaions() override;

    void ShowBoost(const std::optional<RoyalBoost>& boost); // on its card; none for an empty one
    void SetTalentAlarm();                                  // the badge of talents that can be raised

    void EnterQuickMatch();

    // ---- Between the ranking of a game and the page
    bool IsBlitzGradeChanged = false; // that game has raised the player's league grade
    bool IsQucikStart = false;        // he wants another one at once
    bool WillShowNewGrade() const;    // when he arrives; what he wants has to wait for that

private:
    void ConnectButtons();
    void ShowArena();
    void OnWillPageChange();
    void SetGradeUI();
    void ShowWays(); // into a match, and which of them are locked
    void OnClickTalent();
    bool HasTalents() const; // his stage is far enough

    // ---- PageBlitzMatches.cpp
    void OnClickQuickMatch();
    void OnClickFriendMatch();
    void OnClickOfflineMode();
    Routine CO_SendFriendMatch();
    static bool HasGuild();
    void Tell(const std::string& text) const; // above the button of the friendly match

    // ---- PageBlitzArrival.cpp
    Routine Co_ShowGradeEffect();
    Routine Co_ChestUpdateView();
    Routine Co_WaitWhileSeen(AwaitedCallbacks shown) const;
    Routine Co_ShowRoyalGradeChangePopup();
    void CheckPageBlitzTutorial();
    RewardEffector& FlyPoints(std::function<void()> landed);
    void CountPoints(int share, bool isFirst);

    platform::Ref<LockCover> IMG_CloseBG;
    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<platform::Picture> IMG_InGameBG; // behind the page, and behind the board of a match
    platform::Ref<platform::Object> IMG_FriendLock;
    platform::Ref<platform::Object> IMG_PracticeLock;
    platform::Ref<platform::Picture> IMG_TalentIcon;
    platform::Ref<platform::Object> IMG_TalentDesc; // tells when talents open
    platform::Ref<platform::Label> TXT_RoyalUnlock;
    platform::Ref<platform::Label> TXT_Grade; // the league's score
    platform::Ref<platform::Label> TXT_QuickMatch;
    platform::Ref<platform::Button> BTN_GradeHelp;
    platform::Ref<platform::Button> BTN_OfflineMode;
    platform::Ref<platform::Button> BTN_FriendMatch;
    platform::Ref<platform::Button> BTN_QuickMatch;
    platform::Ref<platform::Button> BTN_Talent;
    platform::Ref<platform::Button> BTN_Help;
    platform::Ref<platform::Object> Ani_TalentAlarm;
    platform::Ref<Effector> _animatorBadge;
    platform::OptionalRef<RoyalBoostView> BoostView;
    platform::OptionalRef<RoyalChestView> ChestView;
    std::vector<platform::Sprite> SPR_TalentIcon; // locked, open

    int UNLOCK_STAGE = 100;
    int prevScore = 0; // as the player has last seen it
    int rewardCnt = 0; // points that still fly
};
}
