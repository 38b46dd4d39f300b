#pragma once

#include "framework/ui/popups/ScreenCover.h"
#include "platform/draw/pictures/Sprite.h"
#include "shell/pages/Page.h"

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

    static PageBlitz* Instance(); // None without a lobby.

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void CheckPageUnLock() override;
    Routine Co_InLobbyAnimaions() override;

    void ShowTalents(); // Opens their popup.
    void EnterQuickMatch();

    // ---- What a match has brought, as Aftermath tells.
    Routine Co_ShowGradeEffect();
    Routine Co_ChestUpdateView();

private:
    void ConnectButtons();
    void ShowArena();
    void OnWillPageChange();
    void LoadLeague();
    void SetGradeUI();
    void ShowWays(); // The buttons into a match, and which of them are locked.
    void ShowBoost();
    void SetTalentAlarm(); // The badge that tells of levels to buy.
    void OnClickTalent();
    bool HasTalents() const; // His stage is far enough.

    // ---- PageBlitzMatches.cpp
    void OnClickQuickMatch();
    void OnClickFriendMatch();
    void OnClickOfflineMode();
    Routine CO_SendFriendMatch();
    void Tell(const std::string& text) const; // Above the button of the friendly match.

    // ---- PageBlitzArrival.cpp
    ScreenCover CoverUntilNextMatch() const;
    std::shared_ptr<void> FlyPoints(int count, std::function<void()> landed);
    void CountPoints(int share, bool isFirst);

    platform::Ref<LockCover> IMG_CloseBG;
    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<platform::Picture> IMG_InGameBG; // Also lies behind the board of a match.
    platform::Ref<platform::Object> IMG_FriendLock;
    platform::Ref<platform::Object> IMG_PracticeLock;
    platform::Ref<platform::Picture> IMG_TalentIcon;
    platform::Ref<platform::Object> IMG_TalentDesc; // Tells when talents open.
    platform::Ref<platform::Label> TXT_RoyalUnlock;
    platform::Ref<platform::Label> TXT_Grade; // The score in the league.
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
    std::vector<platform::Sprite> SPR_TalentIcon; // Locked, open.

    int UNLOCK_STAGE = 100;
};
}
