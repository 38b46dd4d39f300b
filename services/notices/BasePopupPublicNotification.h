#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/Color.h"
#include "services/notices/BasePublicNotificationManager.h"

namespace platform
{
class Canvas;
class Label;
class Picture;
}

namespace game
{
// Shows notices one at a time, and does what the player chooses on each. It stands outside the stack
// of the game's popups.
class BasePopupPublicNotification : public QelUI
{
public:
    using Done = BasePublicNotificationManager::Done;
    // Each may be empty.
    struct Hooks
    {
        BasePublicNotificationManager::PromotionCheck isAvailableXpromo;
        BasePublicNotificationManager::Opener openXpromo;
        BasePublicNotificationManager::Opener openApp;
        std::function<void(int id)> setIgnoreVisibleToday;
        std::function<void()> playButtonSfx;
        std::function<void()> playPopupSfx;
    };

    void InitPopup(const QELYAD::PopupCustomParam& param, Hooks hooks);
    // `done` is called once: when it is hidden again, or at once for a notice that can't be shown.
    void Show(const PublicNotificationData& data, const Done& done, bool immediately = false);
    void Hide(bool immediately = false);
    bool IsVisible() const { return _visible; }

    bool CheckData(const PublicNotificationData& data) const;
    static bool IsAvailableInAppUpdate();
    static int ActionParamToInt(const PublicNotificationData& data); // -1 if it is no number.

    void OnButtonEvent(platform::Button& button) override;

    // The action leads out of the app. The notice goes when the player is back.
    bool IsConfirmButtonClicked = false;

protected:
    virtual void _BeforeHide() = 0;
    virtual bool SetViewWith_WebView(const PublicNotificationData& data) = 0;
    virtual bool SetViewWith_Image(const PublicNotificationData& data) = 0;
    virtual void InitWebView() = 0;

    platform::Ref<platform::Picture> IMG_Content;
    bool _initedWebView = false;

private:
    platform::Routine Co_Show(bool immediately);
    platform::Routine Co_Hide(bool immediately);
    platform::Routine Co_Turn(float from, float to, bool immediately);
    platform::Routine Co_OnClickIgnoreToday();
    platform::Routine Co_UnlockUnlessLeft();
    bool SetView();
    void SetLocked(bool isLocked);
    void DoAction(const Done& done);

    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::Object> OBJ_Contents;
    platform::Ref<platform::Picture> IMG_Blind;
    platform::Ref<platform::Object> IMG_CheckMark;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Action;
    // Lies over the picture, and does the same where it is shown.
    platform::Ref<platform::Button> BTN_FullScreen;
    platform::Ref<platform::Button> BTN_IgnoreToday;
    platform::Ref<platform::Label> TXT_ActionLabel;
    platform::Ref<platform::Object> RT_AlignBox; // Holds the web view.
    platform::Color _blindColor{0, 0, 0, 1};
    float _directDuration = 0.15f;

    Hooks _hooks;
    std::optional<PublicNotificationData> _data;
    Done _doneCallback;
    bool _visible = true; // InitPopup hides it.
    bool _btnLock = false;
};
}
