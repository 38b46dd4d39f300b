/*
 * Shows one notice at a time, while a subclass fills in the picture or the web page. InitPopup
 * must come first: it stores the hooks and clears _visible, which starts as true and makes Show
 * turn every notice down. Show and Hide stop the running routines before they start their own, so
 * coming and going never overlap. The callback given to Show waits in _doneCallback until Co_Hide
 * calls it as its last step. Buttons are locked while the popup comes or goes and while a choice
 * is carried out.
 */
#include "services/notices/BasePopupPublicNotification.h"

#include "framework/core/text/ProjectExtensions.h"
#include "native/QelInAppUpdater.h"
#include "platform/data/Format.h"
#include "platform/device/Browser.h"
#include "platform/device/Log.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Once.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

#include <cmath>
#include <numbers>

namespace game
{
using platform::Routine;
using QELYAD::EAction;
using QELYAD::EViewType;

FIELDS(BasePopupPublicNotification, _canvas, _blindColor, _directDuration, OBJ_Contents, IMG_Blind,
       IMG_Content, IMG_CheckMark, BTN_Close, BTN_Action, BTN_FullScreen, BTN_IgnoreToday, TXT_ActionLabel,
       RT_AlignBox)

namespace
{
constexpr int NO_ID = -1;
constexpr float TICK_TIME = 0.25f;
constexpr float LEAVING_TIME = 2; // Another app comes to the front within this time, if at all.

// Calling an empty std::function throws, so hooks that may be missing go through here.
template <class Hook, class... Arguments>
void Call(const Hook& hook, const Arguments&... arguments)
{
    if (hook)
        hook(arguments...);
}
}

void BasePopupPublicNotification::InitPopup(const QELYAD::PopupCustomParam& param, Hooks hooks)
{
    _hooks = std::move(hooks);
    param.Apply(*_canvas, *OBJ_Contents);
    GetObject().SetActive(false);
    _visible = false;
    // Tried at each InitPopup until _initedWebView is set. Up to then CheckData refuses web pages.
    if (!_initedWebView)
        InitWebView();
}

// ---- Which notices can be shown

bool BasePopupPublicNotification::CheckData(const PublicNotificationData& data) const
{
    const bool hasView =
        data.viewType == EViewType::IMAGE || (data.viewType == EViewType::WEB_PAGE && _initedWebView);
    if (!hasView || data.viewUrl.empty())
        return false;
    // For an update notice the action and its parameter don't count, only whether the updater is
    // available.
    if (data.IsInAppUpdateNotification)
        return IsAvailableInAppUpdate();
    switch (data.action)
    {
    case EAction::NONE:
        return true;
    case EAction::OPEN_URL:
        return !data.actionParam.empty();
    case EAction::OPEN_APP:
        return _hooks.openApp && !data.actionParam.empty();
    case EAction::OPEN_XPROMO:
        return _hooks.openXpromo && _hooks.openApp && _hooks.isAvailableXpromo &&
               ActionParamToInt(data) != NO_ID && _hooks.isAvailableXpromo(ActionParamToInt(data));
    default:
        return false;
    }
}

bool BasePopupPublicNotification::IsAvailableInAppUpdate()
{
    return QelInAppUpdater::Instance().IsAvailable();
}

int BasePopupPublicNotification::ActionParamToInt(const PublicNotificationData& data)
{
    // A parameter of "-1" can't be told from text that is no number. Both give NO_ID.
    return platform::ParseNumber<int>(data.actionParam).value_or(NO_ID);
}

// ---- Coming and going

void BasePopupPublicNotification::Show(const PublicNotificationData& data, const Done& done, bool immediately)
{
    // A notice that comes while another is showing is dropped, not queued: its callback runs at
    // once and the visible one stays untouched.
    if (_visible || !CheckData(data))
        return Call(done);
    _data = data;
    _doneCallback = done;
    _visible = true;
    IsConfirmButtonClicked = false;
    TXT_ActionLabel->text =
        data.btLabel.empty() ? ProjectExtensions::Locale("PUBLIC_NOTICE_MORE") : data.btLabel;
    BTN_Action->GetObject().SetActive(data.IsInAppUpdateNotification || data.action != EAction::NONE ||
                                      !data.btLabel.empty());
    IMG_CheckMark->SetActive(false);
    SetLocked(true);
    GetObject().SetActive(true);
    StopRoutines();
    StartRoutine(Co_Show(immediately));
}

Routine BasePopupPublicNotification::Co_Show(bool immediately)
{
    Call(_hooks.playPopupSfx);
    co_await Co_Turn(0, 1, immediately);
    // Unlocked before SetView, because a failure there leads to Hide, which locks again. The other
    // way round, the popup would take clicks while it leaves.
    SetLocked(false);
    if (!SetView())
        Hide();
}

// An offer may have run out while the popup appeared.
bool BasePopupPublicNotification::SetView()
{
    const bool isPage = _data->viewType == EViewType::WEB_PAGE;
    RT_AlignBox->SetActive(isPage);
    IMG_Content->GetObject().SetActive(!isPage);
    if (!isPage && _data->viewType != EViewType::IMAGE)
        platform::Log::Error(
            platform::Format("[PopupPublicNotification.SetView] Invalid viewType. id:{0}", _data->id));
    // CheckData comes first, so the subclass isn't asked to show a notice that has become
    // unavailable. An invalid viewType fails there too.
    return CheckData(*_data) && (isPage ? SetViewWith_WebView(*_data) : SetViewWith_Image(*_data));
}

void BasePopupPublicNotification::Hide(bool immediately)
{
    IsConfirmButtonClicked = false;
    // A second call ends here, so the popup leaves only once for each Show.
    if (!std::exchange(_visible, false))
        return;
    SetLocked(true);
    // This also ends a waiting Co_UnlockUnlessLeft, which would otherwise unlock the buttons
    // during the way out.
    StopRoutines();
    StartRoutine(Co_Hide(immediately));
}

Routine BasePopupPublicNotification::Co_Hide(bool immediately)
{
    _BeforeHide();
    Call(_hooks.playPopupSfx);
    co_await Co_Turn(1, 0, immediately);
    // The texture is reached through the sprite, so it has to be destroyed before the sprite is
    // cleared.
    platform::Texture(IMG_Content->sprite->Texture()).Destroy();
    IMG_Content->sprite = {};
    // The callback is taken out and the object switched off before the call, so that a Show made
    // from inside it keeps its own callback and isn't switched off afterwards.
    const Done done = std::exchange(_doneCallback, {});
    GetObject().SetActive(false);
    Call(done);
}

// Turns the popup from hidden (0) to shown (1), or back.
Routine BasePopupPublicNotification::Co_Turn(float from, float to, bool immediately)
{
    const auto show = [this](float share)
    {
        OBJ_Contents->SetScale(share);
        IMG_Blind->SetColor(_blindColor * platform::Color{1, 1, 1, share});
    };
    for (float time = platform::Time::Delta(); !immediately && time < _directDuration;
         time += platform::Time::Delta())
    {
        // The sine makes it start fast and end slowly: with a duration of 0.15, after 0.05 seconds
        // the share is sin(30°), so a third of the time covers half the way.
        show(std::lerp(from, to, std::sin(time / _directDuration * std::numbers::pi_v<float> / 2)));
        co_await platform::NextFrame();
    }
    // Sets the exact end value, which the loop stops short of, and is the only step when
    // `immediately` is set.
    show(to);
}

// ---- The buttons

void BasePopupPublicNotification::SetLocked(bool isLocked)
{
    _btnLock = isLocked;
    _canvas->Get<platform::CanvasGroup>()->takesInput = !isLocked;
}

void BasePopupPublicNotification::OnButtonEvent(platform::Button& button)
{
    if (_btnLock)
        return;
    // Handled before the lock is set below, as Hide does its own locking.
    if (BTN_Close == &button)
        return Hide();
    if (BTN_IgnoreToday != &button && BTN_Action != &button && BTN_FullScreen != &button)
        return; // It is a link of the page.
    SetLocked(true);
    Call(_hooks.playButtonSfx);
    if (BTN_IgnoreToday == &button)
    {
        StartRoutine(Co_OnClickIgnoreToday());
        return;
    }
    // The action may report back late, when the popup is hidden or shows another notice. The id
    // keeps it from unlocking that one.
    const auto done = [this, id = _data->id]
    {
        if (_visible && _data->id == id)
            StartRoutine(Co_UnlockUnlessLeft());
    };
    DoAction(platform::WhileAlive(this, done));
}

// The choice is stored at once: the back key may hide the popup while the tick shows.
Routine BasePopupPublicNotification::Co_OnClickIgnoreToday()
{
    IMG_CheckMark->SetActive(true);
    Call(_hooks.setIgnoreVisibleToday, _data->id);
    co_await platform::Seconds(TICK_TIME);
    Hide();
}

void BasePopupPublicNotification::DoAction(const Done& done)
{
    if (_data->IsInAppUpdateNotification)
    {
        // Both the timer and the updater call `ended`, hence the wrapper around `done`. The timer
        // makes sure that the buttons come back even if the updater doesn't report.
        const auto ended = platform::Once(done);
        platform::Timers::After(QelInAppUpdater::PATIENCE, *this, ended);
        return QelInAppUpdater::Instance().TryUpdate([ended](bool) { ended(); });
    }
    const EAction action = _data->action;
    const int id = ActionParamToInt(*_data);
    if ((action == EAction::OPEN_XPROMO || action == EAction::OPEN_APP) && id != NO_ID)
    {
        // Set before the call, since an opener may call `done` at once and Co_UnlockUnlessLeft
        // reads this flag. The hook itself is there, because CheckData refuses the notice without
        // it.
        IsConfirmButtonClicked = true;
        return (action == EAction::OPEN_APP ? _hooks.openApp : _hooks.openXpromo)(id, done);
    }
    // True only if the browser took the address. For a notice without an action it is false, and
    // the buttons are unlocked with no wait.
    IsConfirmButtonClicked =
        action == EAction::OPEN_URL && platform::Browser::Current().Open(_data->actionParam);
    done();
}

// The start-up waits behind this popup, so it must never stay deaf.
Routine BasePopupPublicNotification::Co_UnlockUnlessLeft()
{
    if (IsConfirmButtonClicked)
        co_await platform::Seconds(LEAVING_TIME);
    // If the app still has the focus after the wait, the player hasn't left and the click no
    // longer counts. Otherwise the flag stays set.
    if (platform::World::Current().HasFocus())
        IsConfirmButtonClicked = false;
    SetLocked(false);
}
}
