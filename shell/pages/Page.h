#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "framework/core/news/ObserverManager.h"
#include "platform/scene/Vec.h"
#include "platform/time/RunningTime.h"
#include "shell/pages/EPageType.h"

#include <optional>

namespace platform
{
class UiRect;
}

namespace game
{
// Base of the lobby's five pages. A page is active only while some of it can be seen, so its routines end
// when the player leaves it. An override of OnCreated calls this one first, and then sets PageType.
class Page : public QelUI, public IHashReceiver
{
public:
    static constexpr float EPISODE_IMAGE_WIDTH = 720;
    static constexpr float EPISODE_IMAGE_HEIGHT = 1600;

    // Whether what was loaded then still serves, so that whoever turns to the page again asks nobody.
    static bool IsFresh(const std::optional<platform::RunningTime>& loaded);

    // ---- Fitting a layout of 720 x 1280 to the screen
    static platform::Vec2 GetFullScreenSize(); // May be wider or taller than the layout.
    static bool IsScreenRatioBig();            // The screen is wider than the layout.
    static float CalcResoultionFloat(float value, bool scalesWithWidth);
    // How much taller than 1280 a page is, without what notches take.
    static float RESOLUTION_VERTICAL_GAP();

    void OnCreated() override;
    virtual bool IsAlarm() const { return false; } // Its button shows a badge.
    virtual void CheckPageUnLock() {}              // Called at every arrival in the lobby.
    // What it plays when the player has arrived in the lobby, on whichever page.
    virtual platform::Routine Co_InLobbyAnimaions() { co_return; }
    virtual void OnSelected() {} // Called once for each stay on the page.
    virtual void SetVisible(bool isVisible) { GetObject().SetActive(isVisible); }
    virtual int WaitingMessages() const { return 0; } // The number on its button's badge.
    bool IsCovered() const;                           // A LockCover lies over it.
    void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) override {}

    void InitPageRectTrasform();
    platform::UiRect& RTransform() const;
    bool Initialized() const { return _initialized; }

    EPageType PageType = EPageType::NONE;
    // The badges that its button showed last.
    bool prevIsAlarm = false;
    bool prevIsAd = false;

    // ---- Given by the interface, not used by the game
    // Stretched along the side on which the screen is larger.
    static platform::Vec3 CalcResoultionVector(const platform::Vec3& value);

    void ForcedUpdateSizeDelta(float width, float height);

protected:
    // Called in the first frame. Whenever the lobby turns to this page, it sounds and calls `arriving`.
    void WhenTurnedTo(std::function<void()> arriving);
    static void ShowTopUI(bool isShown);

    bool isScreenWidthChanged = false;

private:
    bool _initialized = false;
};
}
