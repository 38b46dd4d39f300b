#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/behaviours/QelUI.h"
#include "framework/core/collections/Hashtable.h"
#include "platform/time/Task.h"

#include <functional>
#include <string>
#include <string_view>
#include <typeinfo>

namespace platform
{
class Animator;
class Camera;
class Canvas;
class CanvasGroup;
}

namespace game
{
class QelPopupManager;

// Base of every popup. Its template nests "Prefab/Popup/PopupFrame", or has on its own a canvas, a
// child "Background" and the clips "Open" and "Close", whose ends call LastOpen and LastClose.
//
//     TEMPLATE(PopupMail, "Prefab/Popup/PopupMail/PopupMail")
//     PopupManager::Instance().Show<PopupMail>({}, [](const HashtablePtr& result) { ... });
//
// It reads what it was given in PrevOpen, and leaves its results in the same table. While it appears
// or goes it takes no input.
class QelPopup : public QELBehaviour, public IQelClickEventable
{
public:
    using Closed = std::function<void(const HashtablePtr& param)>;

    // What a popup that asks answers to its closed callback.
    static constexpr std::string_view KEY_RESULT = "result"; // true: the player has agreed
    static constexpr std::string_view KEY_EXIT = "exit";     // true: he leaves

    // Each acts once; the manager calls Open.
    void Open(Closed closed = {}, HashtablePtr param = {}, bool animated = true);
    void Close(bool callback = true, bool animated = true);
    // Closes at once, also when it is already on its way out.
    void CloseNow();

    // ---- For overrides, which call the base's
    virtual void PrevOpen() {}
    virtual void PostOpen() {}
    virtual void PrevClose() {}
    virtual void PostClose() {}
    virtual void LastOpen();
    virtual void LastClose();
    virtual void Exit() { Close(); }
    virtual void PressDimmedExit() { Exit(); } // Called for a tap beside the popup.
    virtual bool OnAndroidBackbutton();        // True if it took the key.
    // Another popup comes right after it, so the screen stays dark while it leaves.
    virtual bool IsFollowed() const { return false; }
    // The player can answer it also while something covers the screen.
    virtual bool StandsAboveCovers() const { return false; }
    virtual bool Animating() const { return _animating; }
    virtual void PlaySound(std::string_view clip, std::string_view group);
    void PlaySound(std::string_view clip);
    void OnButtonEvent(platform::Button& button) override {}
    void OnToggleEvent(platform::Toggle& toggle) override {}
    void OnCreated() override;

    // ---- Parameters and results
    // The type's default value where the key has none. Whole numbers convert to any number that holds
    // them; for another type it throws std::invalid_argument.
    template <class T>
    T GetParam(std::string_view key) const
    {
        if (std::optional<T> value = _param->Read<T>(key))
            return *std::move(value);
        if (_param->HasValue(key))
            RefuseParam(key, typeid(T));
        return {};
    }
    template <class T>
    void SetParam(std::string_view key, T&& value)
    {
        _param->Set(key, std::forward<T>(value));
    }
    bool HasParam(std::string_view key) const { return _param->Has(key); }

    bool IsReady() const;   // True while it takes input.
    bool IsInFront() const; // Neither another popup, which would close with it, nor a cover lies over it.
    bool isClosed() const { return _isClosed; }
    bool isDimmed() const { return _isDimmed; }
    platform::Canvas& canvas() const { return *_canvas; }
    int usableSortingLayerDapth() const { return _usableSortingLayerDapth; }
    int sortingOrder() const;
    void SetSortingOrder(int order);
    void SetViewCamera(platform::Camera* camera);

    platform::Ref<QelPopupManager> popupManager;

protected:
    bool TakesBackKey() const; // True unless it moves or a loading overlay lies above it.

    bool _isDimmed = true;
    int _usableSortingLayerDapth = 50; // How far it stands above the popup below it.
    std::string _sortingLayer = "Popup";
    std::string _openSound = "popup_open@sfx_ui";
    std::string _closeSound = "popup_close@sfx_ui";

    platform::Ref<platform::Object> _bg;
    Closed _callback;
    HashtablePtr _param = std::make_shared<Hashtable>();

private:
    bool Play(std::string_view clip);
    platform::Task<> AppearWhole();
    [[noreturn]] void RefuseParam(std::string_view key, const std::type_info& wanted) const;

    platform::Ref<platform::Animator> _animator;
    platform::Ref<platform::Canvas> _canvas;
    platform::Ref<platform::CanvasGroup> _canvasGroup;
    bool _isOpend = false;
    bool _isClosed = false;
    bool _isPreparing = false; // Set during PrevOpen, when nobody has seen it yet.
    bool _animating = true;
};
}
