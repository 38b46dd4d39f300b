/*
 * Shows overlays that take touches while the game waits, and keeps them in one shared list in the
 * order they were made. ShowByKey reuses the overlay of a key or makes a hidden one, which Cover
 * sets up and switches on. From then on OnLateFrame moves its darkness towards DueAlpha, which
 * compares it with the other overlays and the top popup. An overlay ends either at once, by
 * Destroy, or softly, by FadeAway.
 */
#include "framework/ui/popups/SimpleLoading.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Time.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using namespace platform;

FIELDS(SimpleLoading, _showState, _imgDimmed, IconContainer, TXT_Loading, BTN_Loading, BTN_StopWaiting)
TEMPLATE(SimpleLoading, "Prefab/Common/SimpleLoading")

namespace
{
constexpr float FADE_TIME = 0.16f; // The dimmer of popups takes as long.

// One that was destroyed with its scene reads as none.
Global<std::vector<Ref<SimpleLoading>>> overlays;

std::vector<SimpleLoading*> Shown()
{
    // References that read as none have to go first, as the loop below follows each one. Overlays
    // that are merely switched off stay in the list but are not returned.
    std::erase_if(*overlays, std::logical_not());
    std::vector<SimpleLoading*> shown;
    for (const Ref<SimpleLoading>& overlay : *overlays)
        if (overlay->GetObject().IsActive())
            shown.push_back(overlay.Get());
    return shown;
}
}

SimpleLoading* SimpleLoading::GetSimpleLoading(std::string_view key)
{
    // Nothing has cleaned the list here, so each reference is tested before its key is read.
    // Unlike Shown(), this also finds an overlay that is switched off.
    const auto found = std::ranges::find_if(*overlays, [key](const Ref<SimpleLoading>& overlay)
                                            { return overlay && overlay->_loadingKey == key; });
    return found == overlays->end() ? nullptr : found->Get();
}

bool SimpleLoading::IsActive()
{
    return !Shown().empty();
}

bool SimpleLoading::IsAbovePopups()
{
    return std::ranges::any_of(Shown(), &SimpleLoading::IsAboveTopPopup);
}

bool SimpleLoading::IsAboveTopPopup() const
{
    const QelPopup* top = PopupManager::Instance().topPopup();
    // An equal order doesn't count as above: with the top popup at 200, an overlay needs at least
    // 201.
    return !top || Order() > top->sortingOrder();
}

SimpleLoading& SimpleLoading::ShowByKey(std::string_view key, float alpha, UiRect* parent, Tapped tapped)
{
    // For a key in use, the alpha, parent and callback of this call are ignored.
    if (SimpleLoading* shown = GetSimpleLoading(key))
        return *shown;
    auto& overlay = Instantiate<SimpleLoading>(parent ? &parent->GetObject() : nullptr, {.active = false});
    overlay.GetObject().SetName("[SIMPLE_LOADING_POPUP_" + std::string(key) + "]");
    overlay.Cover(key, alpha, std::move(tapped));
    return overlay;
}

void SimpleLoading::Tell(std::string_view textKey)
{
    constexpr float SECONDS = 3;
    // The text key also serves as the overlay's key, so telling the same text again doesn't stack
    // a second overlay.
    ShowByKey(textKey).SetMessage(ProjectExtensions::Locale(textKey)).TimeOut(SECONDS);
}

void SimpleLoading::Cover(std::string_view key, float alpha, Tapped tapped)
{
    const PopupManager& popups = PopupManager::Instance();
    _loadingKey = key;
    _alpha = alpha;
    _clickCallback = std::move(tapped);
    // DueAlpha, called at the end, searches the shown overlays for this one, so it must be listed
    // and switched on by then. With none shown, the search for the darkest would have nothing to
    // point to.
    overlays->push_back(this);

    auto* canvas = GetComponent<Canvas>();
    if (popups.IsOverCameras())
        canvas->SetMode(Canvas::Mode::OVERLAY);
    else
        canvas->Follow(popups.viewCamera.Get());
    canvas->sorting = {SortingLayers::Number("Popup"), popups.CoverOrder()};
    SetMessage({});
    SetIconActive(false);
    GetObject().SetActive(true);
    // A new overlay starts at its full due darkness; only later changes are gradual.
    _imgDimmed->SetColor(Color{0, 0, 0, DueAlpha()});
}

// Of those over the whole screen only the darkest is seen, or they would add up; of equal ones the first, for
// it is dark already. Below a popup with a dimmer none is.
float SimpleLoading::DueAlpha() const
{
    // An overlay with a parent covers just an area, so it keeps its own darkness and takes no part
    // in the comparison.
    if (GetObject().Parent())
        return _alpha;
    const QelPopup* top = PopupManager::Instance().topPopup();
    if (top && top->isDimmed() && top->sortingOrder() > Order())
        return 0;
    std::vector<SimpleLoading*> shown = Shown();
    std::erase_if(shown, [](const SimpleLoading* overlay) { return overlay->GetObject().Parent(); });
    // max_element returns the first of equal values: with alphas 0.3, 0.5 and 0.5 the second
    // overlay gets 0.5 and the others 0.
    return *std::ranges::max_element(shown, {}, &SimpleLoading::_alpha) == this ? _alpha : 0;
}

int SimpleLoading::Order() const
{
    return GetComponent<Canvas>()->sorting.order;
}

bool SimpleLoading::Hide(std::string_view key, bool)
{
    SimpleLoading* overlay = QelExtensionMethod::IsNullOrEmpty(key) ? nullptr : GetSimpleLoading(key);
    if (overlay)
        overlay->GetObject().Destroy();
    return overlay != nullptr;
}

void SimpleLoading::OnLateFrame()
{
    if (_shown && !_shown->IsActive())
        return GetObject().Destroy();
    if (_staysAbovePopups)
        GetComponent<Canvas>()->sorting.order = PopupManager::Instance().CoverOrder();
    const float alpha = _imgDimmed->GetColor().a;
    const float step = _alpha * Time::Delta() / FADE_TIME;
    // The darkness moves by at most one step a frame and stops at its goal. With an alpha of 0.5
    // and a frame of 0.016 seconds the step is 0.05, so going from full to none takes ten frames.
    _imgDimmed->SetAlpha(std::clamp(DueAlpha(), alpha - step, alpha + step));
}

// Only its look stays for a moment: all that it still waited for ends with the behaviour.
void SimpleLoading::FadeAway()
{
    // The object is fetched before the behaviour is removed from it, and the tween's callback
    // holds only the object, since no member may be used after that.
    Object& look = GetObject();
    _imgDimmed->takesTouch = false;
    look.Remove(*this);
    Tween::Fade(look, 0, FADE_TIME).OnComplete([&look] { look.Destroy(); });
}

void SimpleLoading::OnCreated()
{
    BTN_Loading->Clicks().Subscribe(*this,
                                    [this](Button*)
                                    {
                                        // The callback is taken out before it is called, so a
                                        // second tap finds none, and it may hide this overlay
                                        // while it runs.
                                        if (const Tapped tapped = std::exchange(_clickCallback, {}))
                                            tapped();
                                    });
    BTN_StopWaiting->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { Leave(); });
}

SimpleLoading& SimpleLoading::SetMessage(const std::string& text)
{
    const bool hasText = !QelExtensionMethod::IsNullOrEmpty(text);
    TXT_Loading->GetObject().SetActive(hasText);
    if (hasText)
        TXT_Loading->text = text;
    return *this;
}

void SimpleLoading::OfferWayOut(std::function<void()> left)
{
    _left = std::move(left);
    SetIconActive(true).SetMessage(ProjectExtensions::Locale("COVER_TAKES_LONG"));
    BTN_StopWaiting->TextButton = ProjectExtensions::Locale("COVER_LEAVE");
    BTN_StopWaiting->GetObject().SetActive(true);
}

bool SimpleLoading::LeaveByBackKey()
{
    const std::vector<SimpleLoading*> shown = Shown();
    // Only the overlay shown last is asked. If that one offers no way out, an older one below it
    // that does is not used instead.
    if (shown.empty() || !shown.back()->_left || !shown.back()->IsAboveTopPopup())
        return false;
    shown.back()->Leave();
    return true;
}

void SimpleLoading::Leave()
{
    // Moved to a local first, for the member goes with the overlay. The cover is given up before
    // the callback runs, so that can put up another.
    const auto left = std::exchange(_left, {});
    GetObject().Destroy();
    left();
}

SimpleLoading& SimpleLoading::SetIconActive(bool active)
{
    IconContainer->SetActive(active);
    return *this;
}

void SimpleLoading::TimeOut(float seconds)
{
    Timers::After(seconds, *this, [this] { FadeAway(); });
}
}
