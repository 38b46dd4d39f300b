#pragma once

#include "framework/ui/popups/ScreenCover.h"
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
class Effector;
class LockCover;
class RoyalBoostView;
class RoyalChestView;

// The lobby's page of games against others: the ways into a match, and what the player has reached in the
// league. The ways are in PageBlitzMatches.cpp, what a match brings in PageBlitzArrival.cpp.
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

    // ---- What a match has brought, until he has seen it
    bool HasNewPoints() const;
    Routine Co_ShowGradeEffect();
    bool isMatchForChest = false; // it has yet to be counted there
    Routine Co_ChestUpdateView();
    bool IsBlitzGradeChanged = false; // it has raised his league grade
    bool WillShowNewGrade() const;
    bool IsQucikStart = false; // then he wants another one at once, unless he turns the page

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
    ScreenCover CoverUntilNextMatch() const;
    std::shared_ptr<void> FlyPoints(int count, std::function<void()> landed);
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
    bool _hasPlayed = false;
};
}
