#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Subject.h"
#include "shell/due/DueList.h"
#include "shell/pages/PageHelper.h"

namespace platform
{
class Canvas;
class Object;
}

namespace game
{
class BottomUI;
class GoodsTopUI;
class HorizontalScrollSnap;

// The lobby as its bars, its pages and the features know it: five pages between two bars. LobbyScene is the
// one there is. What only that can do for them, such as a change of scene, they ask through `shell/ports`.
class Lobby : public QELBehaviour
{
public:
    static Lobby* Instance(); // None before and after the scene.
    // Turns to the shop, if there is a lobby, and destroys all popups.
    static void GoToShopPage();

    // ---- What it is made of
    platform::Ref<GoodsTopUI> TopUI;
    platform::Ref<game::BottomUI> BottomUI;
    platform::Ref<platform::Canvas> HUDCanvas; // Holds both bars.
    platform::Object& LobbyUI() const { return *_lobbyUI; }
    HorizontalScrollSnap& ScrollSnap() const { return *_scrollSnap; }
    game::PageHelper& PageHelper() { return _pageHelper; }
    Page& PageOf(EPageType type) const { return *_pageHelper.Pages().at(PageIndex(type)); }

    // ---- Pages
    EPageType CurrentPageType() const;
    static bool IsAt(EPageType page); // False without a lobby.
    // The index of each page that it turns to, and of each that it has reached; not of the first.
    const platform::Stream<int>& WillPageChange() const { return _pageTurns; }
    platform::Stream<int> DidPageChanged();
    void OnMoveScreen(EPageType page, const HashtablePtr& param = {}, std::function<void()> moved = {});
    platform::Routine Co_WaitingScrollMove(std::function<void()> moved = {});
    void LobbyPause(bool paused) { SetVisibleLobby(!paused); }
    void SetVisibleLobby(bool visible);
    float GetPageRatio() const; // Units for each pixel of the screen.

    // ---- What it shows, by EScene's names
    // The new scene, from the start of a switch on.
    const std::string& CurrSceneType() const { return _currSceneType; }
    bool IsProgressChange() const { return _isProgressChange; }
    bool IsInitialize() const { return _isInitialize; } // The player has arrived once.
    bool IsPageLoading() const { return _isPageLoading; }

    // The page that he can use now, else NONE: it rests, nothing lies over it, and no tutorial holds his
    // hand.
    EPageType PageInUse() const;
    // False while it fetches what begins now. Nothing is announced before that has come.
    virtual bool IsUpToDate() const { return true; }
    DueList dueList;

    void OnCreated() override;
    void OnDestroyed() override;

    // ---- Given by the interface, not used by the game
    const std::string& PrevSceneType() const { return _prevSceneType; }

protected:
    void FollowPager();

    game::PageHelper _pageHelper;
    std::string _prevSceneType;
    std::string _currSceneType;
    bool _isProgressChange = false;
    bool _isPageLoading = false;
    bool _isInitialize = false;

private:
    platform::Ref<platform::Object> _lobbyUI;
    platform::Ref<HorizontalScrollSnap> _scrollSnap;
    platform::Subject<int> _pageTurns;
    int _prevPage = -1;
    int _targetPage = -1;
};
}
