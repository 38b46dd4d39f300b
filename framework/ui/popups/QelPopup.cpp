/*
 * Leads a popup through its life: Open calls PrevOpen, plays a clip and ends in LastOpen, and
 * Close calls PrevClose, plays a clip and ends in LastClose. Where there is no clip to play, the
 * last step follows at once. LastClose has the manager remove the popup and then runs the closed
 * callback with the parameter table. The opened and closed flags are never reset, so a popup can't
 * be opened again. Input is on from LastOpen until Close.
 */
#include "framework/ui/popups/QelPopup.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/ui/popups/QelPopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "framework/ui/ports/UiSoundPort.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/PreloadPictures.h"
#include "platform/motion/Animator.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using namespace platform;
using QelExtensionMethod::GetOrAddComponent;

FIELDS(QelPopup, _isDimmed, _usableSortingLayerDapth, _sortingLayer, _openSound, _closeSound, LastOpen,
       LastClose, Exit)

void QelPopup::OnCreated()
{
    _bg = GetObject().Find("Background");
    _animator = GetComponent<Animator>();
    _canvas = &GetOrAddComponent<Canvas>(GetObject());
    _canvas->sorting.layer = SortingLayers::Number(_sortingLayer);
    // Input is switched on the background where there is one, else on the whole popup.
    _canvasGroup = &GetOrAddComponent<CanvasGroup>(_bg ? *_bg : GetObject());
    _canvasGroup->takesInput = false;
}

// ---- Opening and closing. Hooks and callbacks may close or destroy the popup.

void QelPopup::Open(Closed closed, HashtablePtr param, bool animated)
{
    if (std::exchange(_isOpend, true))
        return;
    _canvasGroup->takesInput = false;
    _callback = std::move(closed);
    // Without a table the empty one from construction stays, so GetParam and SetParam always have
    // one to work on.
    if (param)
        _param = std::move(param);

    // PrevOpen may destroy the popup, and then this reference is empty and no member may be
    // touched.
    const Ref<QelPopup> self = this;
    _isPreparing = true;
    PrevOpen();
    _isPreparing = false;
    if (!self || _isClosed)
        return;
    PlaySound(_openSound);
    if (animated && Play("Open"))
    {
        _animating = true;
        AppearWhole();
    }
    else
        LastOpen();
}

void QelPopup::LastOpen()
{
    // The opening clip may still reach its end after Close, and that must not switch the input on
    // again.
    if (_isClosed)
        return;
    _canvasGroup->takesInput = true;
    _animating = false;
    PostOpen();
}

void QelPopup::Close(bool callback, bool animated)
{
    if (std::exchange(_isClosed, true))
        return;
    _canvasGroup->takesInput = false;
    if (!callback)
        _callback = {};

    const Ref<QelPopup> self = this;
    Guarded(*this, "PrevClose", [&] { PrevClose(); });
    if (!self)
        return;
    PlaySound(_closeSound);
    // A popup closed from within its own PrevOpen hasn't been seen, so it goes without a clip.
    if (animated && !_isPreparing && Play("Close"))
        _animating = true;
    else
        LastClose();
}

// An open popup closes without a clip. One whose closing clip is running skips the rest of it. One
// that has finished closing is left alone.
void QelPopup::CloseNow()
{
    if (!_isClosed)
        Close(true, false);
    else if (_animating)
        LastClose();
}

void QelPopup::LastClose()
{
    _animating = false;
    Guarded(*this, "PostClose", [&] { PostClose(); });
    // Callback and table are taken out first, because removal destroys the popup. The callback
    // runs after the removal, when a reserved popup may already have opened, so what it shows
    // comes on top of that.
    const Closed closed = std::move(_callback);
    const HashtablePtr param = _param;
    if (popupManager)
        popupManager->Remove(*this);
    if (closed)
        Guarded(*this, "Closed", [&] { closed(param); });
}

// Nothing is seen of it in the clip's first pose, in which it stays until its pictures are there.
Task<> QelPopup::AppearWhole()
{
    const Ref<QelPopup> self = this;
    Task<> fetching = PreloadPictures(GetObject());
    if (fetching.IsDone())
        co_return;
    // Holds the clip that Play has just started. If the pictures are there already, the speed
    // isn't touched.
    _animator->SetSpeed(0);
    co_await std::move(fetching);
    if (self)
        _animator->SetSpeed(1);
}

// False where the popup has no such clip or can't play it.
bool QelPopup::Play(std::string_view clip)
{
    if (!_animator || !_animator->IsActive() || !QelExtensionMethod::HasAnimation(_animator.Get(), clip))
        return false;
    // The popup may close while AppearWhole still holds the animator at speed 0. Without this the
    // closing clip would stand still and its end would never call LastClose.
    _animator->SetSpeed(1);
    _animator->Play(clip);
    return true;
}

bool QelPopup::TakesBackKey() const
{
    return !SimpleLoading::IsAbovePopups() && !Animating();
}

bool QelPopup::OnAndroidBackbutton()
{
    const bool takes = TakesBackKey();
    if (takes)
        Exit();
    return takes;
}

void QelPopup::RefuseParam(std::string_view key, const std::type_info& wanted) const
{
    throw std::invalid_argument(ClassName(typeid(*this)) + ": the parameter \"" + std::string(key) +
                                "\" is no " + ClassName(wanted));
}

// ---- What it is made of

void QelPopup::PlaySound(std::string_view clip)
{
    // An empty name means silence, so a popup can clear `_openSound` or `_closeSound`.
    if (!clip.empty())
        PlaySound(clip, "sfx");
}

void QelPopup::PlaySound(std::string_view clip, std::string_view group)
{
    UiSoundPort::Current().Play(clip, group);
}

bool QelPopup::IsReady() const
{
    // The canvas group is missing until OnCreated has run.
    return _canvasGroup && _canvasGroup->takesInput;
}

bool QelPopup::IsInFront() const
{
    return popupManager && popupManager->topPopup() == this && !SimpleLoading::IsAbovePopups();
}

int QelPopup::sortingOrder() const
{
    return _canvas->sorting.order;
}

void QelPopup::SetSortingOrder(int order)
{
    _canvas->sorting.order = order;
}

void QelPopup::SetViewCamera(Camera* camera)
{
    _canvas->Follow(camera);
}
}
