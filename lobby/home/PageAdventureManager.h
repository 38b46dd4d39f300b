#pragma once

#include "framework/ui/popups/ScreenCover.h"
#include "platform/draw/pictures/Texture.h"
#include "server/statics/table/Rows.h"
#include "shell/pages/Page.h"

#include <deque>

namespace platform
{
class Animator;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
namespace CrossPromotion
{
class Badge;
}
namespace ServerStatics
{
struct Episode;
}
class ChestStarView;
class SideHomeUI;
class StageButton;

// The home page: the scene of the current episode, the stage button, the star chest and the icons of events.
// What it plays and opens when the player arrives is in HomeArrival.cpp, its pictures and the one that it
// takes for behind the board in HomePictures.cpp.
class PageAdventureManager final : public Page
{
public:
    using Routine = platform::Routine;

    platform::Ref<ChestStarView> chestStar;
    StageButton& stageButton() const { return *_stageButton; }
    platform::Object& GetButtomTransfrom() const { return *TS_ButtonMotion; } // Rewards start here.

    // ---- The player arrives
    Routine Co_InLobbyAnimaions() override;
    // A tap skips the animations, also one before they have begun, and then does what it was meant for.
    void HearEarlyTap();
    void OnLobbyAnimSkip();

    // ---- Pictures
    // The player has reached another one, or the league has come or gone.
    bool ShowsOldEpisode() const;
    // Shows the episode of the parameter "stage_info", or else the player's.
    void UpdateEpisode(const HashtablePtr& param = {});
    Routine Co_ArriveAtNewPlace();
    // Both are called behind the loading screen. The first is for the scene that shows and for the player's
    // own, if that is a new one: it then comes up without a halt.
    Routine Co_PreloadEpisode();
    void UnloadEpisode() const;
    void LoadEpisodeImage(const ServerStatics::RowPtr<ServerStatics::Episode>& episode);
    Routine Co_SetInGameBG(bool isBlitz);
    Routine MakeIngameBgImage();
    void DropIngameBgImage() { _inGameBgTexture.Destroy(); }

    void RefreshXPromoBadge();

    void OnCreated() override;
    void OnFirstFrame() override;
    bool IsAlarm() const override;
    void SetVisible(bool isVisible) override;
    void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) override;

    // ---- Given by the interface, not used by the game
    SideHomeUI& sideHomeUI() const { return *_sideHomeUI; }
    platform::Vec2 GetEpisodeSize() const;

private:
    struct Scenery;

    bool Skip(platform::Vec2 tap); // False if the animations go on.

    bool Shows(const ServerStatics::RowPtr<ServerStatics::Episode>& episode) const;
    void Show(const Scenery& scenery);
    Routine Co_PhotographVersus();
    Routine Co_PhotographStage();

    platform::Ref<platform::Picture> IMG_Episode;
    platform::Ref<platform::Picture> IMG_CharacterBG; // Shown where the episode has no moving character.
    platform::Ref<platform::Skeleton> ANI_Character;
    platform::Ref<platform::Picture> IMG_Flash;   // Another scene appears out of it.
    platform::Ref<platform::Animator> _placeName; // A sign with the name of the place.
    platform::Ref<platform::Label> TXT_Episode;
    platform::Ref<platform::Label> TXT_Place;
    platform::Ref<platform::Object> IMG_BottomShadow;
    platform::Ref<platform::Object> Fragment_UI;
    platform::Ref<platform::Object> IG_Blur;
    platform::Ref<platform::Object> TS_ButtonMotion;
    platform::Ref<CrossPromotion::Badge> _XPromoBadge;
    platform::Ref<SideHomeUI> _sideHomeUI;
    platform::Ref<StageButton> _stageButton;

    // The number of the episode that shows. -1 has its picture loaded again.
    int _curEpicNum = 0;
    bool _showsLeague = false;
    std::deque<Routine> _animList; // The arrival's animations that are still to run.
    bool _isAnimSkip = false;      // Also true when there is nothing left to skip.
    ScreenCover _animCover;
    std::optional<platform::Vec2> _earlyTap;
    platform::Texture _inGameBgTexture;
    ServerStatics::RowPtr<ServerStatics::Episode> _shownEpisode;
};
}
