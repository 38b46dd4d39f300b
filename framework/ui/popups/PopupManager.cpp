#include "framework/ui/popups/PopupManager.h"

#include "framework/core/behaviours/ClassNames.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Time.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"

namespace game
{
using namespace platform;

namespace
{
constexpr float BEHIND_POPUPS = 400;

// The alpha of two veils, one in front of the other.
float Together(float front, float back)
{
    return front + back * (1 - front);
}
}

PopupManager& PopupManager::Instance()
{
    static Ref<PopupManager> instance;
    if (!instance)
    {
        Object& object = Object::Create("[SINGLETON] PopupManager");
        object.KeepOnSceneLoad();
        instance = &object.Add<PopupManager>();
    }
    return *instance;
}

void PopupManager::Initialize()
{
    if (!viewCamera)
        viewCamera = &Instantiate<Camera>("Prefab/Popup/PopupCamera", &GetObject());
    if (dimmedImg)
        return;
    CreateDimmer();
    CreateShade();
}

// ---- Popups

void PopupManager::LoadFromUrl(Loaded, std::string_view url, bool)
{
    throw std::logic_error("Loading a popup by its address is not implemented: " + std::string(url));
}

QelPopup* PopupManager::GetPopup(const std::type_info& type) const
{
    return FindPopup([&](const QelPopup& popup) { return typeid(popup) == type; });
}

QelPopup* PopupManager::GetPopup(std::string_view className) const
{
    return FindPopup([&](const QelPopup& popup) { return ShortClassName(typeid(popup)) == className; });
}

void PopupManager::RemoveTopPopup()
{
    if (topPopup() && topPopup()->IsReady())
        topPopup()->Close();
}

int PopupManager::topSortingOrder() const
{
    constexpr int WITHOUT_POPUPS = 100;
    return topPopup() ? topPopup()->sortingOrder() : WITHOUT_POPUPS;
}

// ---- The dimmer

void PopupManager::CreateDimmer()
{
    Object& dimmer = Object::Create("[DIMMED]", &GetObject(), false);
    dimmer.SetLayer(Layers::Number("Popup"));
    dimmedImg = &dimmer.Add<Picture>();
    dimmedImg->showsBox = true;
    dimmedCanvas = &dimmer.Add<Canvas>();
    SetDimmedAlpah();
    SetDimmedRenderMode();
    auto& button = dimmer.Add<Button>();
    button.pressedScale = 1;
    button.Clicks().Subscribe(*this, [this](Button*) { OnClickDimmed(); });
}

void PopupManager::CreateShade()
{
    Object& shade = Object::Create("[SHADE]", &GetObject(), false);
    shade.SetLayer(Layers::Number("Popup"));
    _shade = &shade.Add<Picture>();
    _shade->showsBox = true;
    _shade->takesTouch = false;
    _shade->SetColor(Color{0, 0, 0, 0});
    auto& canvas = shade.Add<Canvas>();
    canvas.distance = BEHIND_POPUPS;
    canvas.sorting = {SortingLayers::Number(_sortingLayer), 0};
    canvas.Follow(viewCamera.Get());
}

void PopupManager::SetDimmedRenderMode(Canvas::Mode mode)
{
    if (!dimmedCanvas)
        return;
    constexpr int OVER_ALL_ORDER = 197;
    const bool followsCamera = mode == Canvas::Mode::CAMERA;
    dimmedCanvas->distance = followsCamera ? BEHIND_POPUPS : 0;
    dimmedCanvas->sorting = {SortingLayers::Number(_sortingLayer), followsCamera ? 0 : OVER_ALL_ORDER};
    if (followsCamera)
        dimmedCanvas->Follow(viewCamera.Get());
    else
        dimmedCanvas->SetMode(mode);
}

void PopupManager::SetVisibleDimmed(bool visible)
{
    if (dimmedCanvas)
        dimmedCanvas->GetObject().SetActive(visible);
}

void PopupManager::SetDimmedAlpah(float alpha)
{
    _dimmedAlpha = alpha;
    if (dimmedImg)
        dimmedImg->SetColor(Color{0, 0, 0, IsDimmerShown() ? alpha : 0});
}

// It grows dark while a popup appears, and light while it goes. Where it has to leave at once, the shade,
// which takes no touches, fades in its place.
void PopupManager::OnLateFrame()
{
    if (!dimmedImg)
        return;
    const QelPopup* covered = CoveredPopup();
    const float alpha = AlphaAfterMove(covered) + AlphaStep(covered);
    dimmedImg->SetAlpha(std::clamp(alpha, 0.f, _dimmedAlpha));
    if (IsDimmerShown())
        ShadeBehind(covered);
    else
        Shade(dimmedImg->GetColor().a, 0);
}

bool PopupManager::IsDimmerShown() const
{
    return dimmedImg->GetObject().IsActive();
}

// If the dimmer has moved down, it takes over what the shade showed there. Before another popup it begins
// anew.
float PopupManager::AlphaAfterMove(const QelPopup* covered)
{
    const int order = IsDimmerShown() ? dimmedCanvas->sorting.order : 0;
    const int orderBefore = std::exchange(_dimmerOrder, order);
    const float alpha = dimmedImg->GetColor().a;
    if (order < orderBefore)
        return Together(alpha, _shade->GetColor().a);
    const bool beginsAnew = covered && order > orderBefore && orderBefore < covered->sortingOrder();
    return beginsAnew ? 0 : alpha;
}

// The screen stays dark for a moment where another popup is about to follow.
float PopupManager::AlphaStep(const QelPopup* covered)
{
    constexpr float SECONDS = 0.16f;
    constexpr int LONGEST_GAP = 10; // Frames until a popup must have followed.
    const float step = _dimmedAlpha * Time::Delta() / SECONDS;
    if (IsDimmerShown())
    {
        _darkFrames = topPopup() && topPopup()->isClosed() && topPopup()->IsFollowed() ? LONGEST_GAP : 0;
        const bool isLeaving = covered ? topPopup()->isClosed() : !NeedsDimmer();
        return isLeaving ? -step : step;
    }
    if (_darkFrames == 0)
        return -step;
    --_darkFrames;
    return 0;
}

// Popups that have opened without the dimmer don't need it. Without any popup it shows by itself.
bool PopupManager::NeedsDimmer() const
{
    return hasNoPopup() || IsActiveXPromoPopup() ||
           FindPopup([](const QelPopup& popup)
                     { return popup.isDimmed() && (!popup.isClosed() || popup.IsFollowed()); });
}

// The popup below the top one, if both have the dimmer behind them.
const QelPopup* PopupManager::CoveredPopup() const
{
    const QelPopup* below = PopupBelowTop();
    return below && below->isDimmed() && topPopup()->isDimmed() ? below : nullptr;
}

// While the dimmer fades in front of a popup, the shade keeps what lies behind that as dark as it was.
void PopupManager::ShadeBehind(const QelPopup* covered)
{
    const float dimmed = dimmedImg->GetColor().a;
    if (covered && dimmed < _dimmedAlpha)
        Shade((_dimmedAlpha - dimmed) / (1 - dimmed), covered->sortingOrder() - 1);
    else
        Shade(0, 0);
}

void PopupManager::Shade(float alpha, int order)
{
    _shade->GetObject().SetActive(alpha > 0);
    _shade->SetAlpha(alpha);
    _shade->Get<Canvas>()->sorting.order = order;
}

void PopupManager::OnClickDimmed()
{
    if (topPopup() && topPopup()->IsReady())
        topPopup()->PressDimmedExit();
}

// ---- The overlay beside the stack

void PopupManager::ShowXPromoPopup()
{
    if (!_XPromoPopup)
        _XPromoPopup = &Instantiate("Popup_CrossPromotion", &GetObject(), {.active = true});
    _XPromoPopup->SetActive(true);
    _XPromoPopup->SetAsLastSibling();

    auto* canvas = _XPromoPopup->Get<Canvas>();
    canvas->Follow(viewCamera.Get());
    canvas->sorting.layer = SortingLayers::Number(_sortingLayer);
    PlaceXPromoPopup();

    auto* popup = _XPromoPopup->Get<IXPromoPopup>();
    popup->OnClose = [this] { CloseXPromoPopup(); };
    popup->SetInfo();
}

void PopupManager::Clear()
{
    QelPopupManager::Clear();
    SetDimmedRenderMode(); // One of them may have taken the dimmer over all cameras.
    CloseXPromoPopup();
}

void PopupManager::CloseXPromoPopup()
{
    if (_XPromoPopup)
        _XPromoPopup->SetActive(false);
    PlaceDimmerBelowTop();
}

// It stands right above the popups that were there before it, so that those to come stand above it.
void PopupManager::PlaceXPromoPopup()
{
    const int order = topPopup() ? topPopup()->sortingOrder() + 1 : 0;
    _XPromoPopup->Get<Canvas>()->sorting.order = order;
    ShowDimmer(order - 1);
}

// A popup that goes may have lain over the overlay or below it.
void PopupManager::PlaceDimmerBelowTop()
{
    const bool isOverlayOnTop =
        IsActiveXPromoPopup() &&
        (hasNoPopup() || topPopup()->sortingOrder() < _XPromoPopup->Get<Canvas>()->sorting.order);
    if (isOverlayOnTop)
        PlaceXPromoPopup();
    else
        QelPopupManager::PlaceDimmerBelowTop();
}

bool PopupManager::IsActiveXPromoPopup() const
{
    return _XPromoPopup && _XPromoPopup->IsActive();
}
}
