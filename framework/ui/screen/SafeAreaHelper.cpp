/*
 * Fits panels into the safe area of the screen and announces turns and changes of resolution.
 * Panels enter a shared list when they are created, and the front one polls the screen in each
 * frame. It sends the two streams first and then, if the size of the safe area has changed, lets
 * the listed panels fit themselves again. The gaps are computed afresh from the screen on each
 * call, while isLandscape gives what was last polled and the canvas sizes come from the listed
 * panels.
 */
#include "framework/ui/screen/SafeAreaHelper.h"

#include "framework/ui/ports/LobbyScreenPort.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"

namespace game
{
using namespace platform;

FIELDS(SafeAreaHelper, safeAreaTransform, keepsFree)

namespace
{
// The screen as all panels last saw it. The first panel watches it.
struct LastScreen
{
    // In order of creation. When the front panel is destroyed, the next one moves up and goes on
    // from the values shared here.
    std::vector<SafeAreaHelper*> helpers;
    Orientation orientation = Orientation::PORTRAIT;
    Vec2 resolution;
    Vec2 safeArea;
    bool isLandscape = false;
    Subject<bool> orientationChange;
    Subject<bool> resolutionChange;
};
Global<LastScreen> last;

// Takes note of how the screen is now, and gives what has changed.
struct Change
{
    bool orientation;
    bool resolution;
};
Change SeeScreen()
{
    const Orientation orientation = Display::Current().GetOrientation();
    const Vec2 resolution = Screen::Size();
    const bool isTurned =
        orientation == Orientation::LANDSCAPE_LEFT || orientation == Orientation::LANDSCAPE_RIGHT;
    // A picture wider than high counts as landscape whatever the device reports, such as 1280 x
    // 720 in portrait orientation.
    last->isLandscape = isTurned || resolution.x > resolution.y;
    // The exchange stores the new value while comparing the old one, so a change is reported once;
    // a second call in the same frame would find none.
    return {std::exchange(last->orientation, orientation) != orientation,
            !(std::exchange(last->resolution, resolution) == resolution)};
}

bool IsInVersusGame()
{
    return LobbyScreenPort::Current().SceneType() == "BlitzModeScene";
}

float NotchSize()
{
    const Rect area = SafeAreaHelper::SafeArea();
    // Takes the larger gap of both ends: on a height of 2400 with an area from 60 to 2300, that is
    // max(60, 100) = 100.
    return std::max(std::trunc(area.y), Screen::Size().y - area.Top());
}
}

// ---- What the screen leaves free

const Stream<bool>& SafeAreaHelper::onOrientationChange()
{
    return last->orientationChange;
}

const Stream<bool>& SafeAreaHelper::onResolutionChange()
{
    return last->resolutionChange;
}

Rect SafeAreaHelper::SafeArea()
{
    return Display::Current().SafeArea();
}

float SafeAreaHelper::SafeAreaTopSize()
{
    return IsInVersusGame() ? 0 : std::trunc(SafeArea().y);
}

float SafeAreaHelper::SafeAreaBottomSize()
{
    constexpr float SHARE = 0.3f;
    // With a height of 2400 and the area's top at 2300, the gap is 100 and 30 of it stay free.
    return IsInVersusGame() ? 0 : (Screen::Size().y - std::trunc(SafeArea().Top())) * SHARE;
}

float SafeAreaHelper::TopClearance()
{
    return IsInVersusGame() ? 0 : NotchSize();
}

float SafeAreaHelper::BottomClearance()
{
    // In a versus game the first value is 0, so the gap below the safe area counts alone.
    return std::max(SafeAreaBottomSize(), SafeArea().y);
}

int SafeAreaHelper::SafeAreaLeftSize()
{
    return static_cast<int>(SafeArea().x);
}

int SafeAreaHelper::SafeAreaRightSize()
{
    // Cutting off the right edge before subtracting rounds the gap up: 1080 - 1049.5 gives 31.
    return static_cast<int>(Screen::Size().x) - static_cast<int>(SafeArea().Right());
}

bool SafeAreaHelper::isLandscape()
{
    return last->isLandscape;
}

Vec2 SafeAreaHelper::GetCanvasSize()
{
    return last->helpers.empty() ? Vec2() : UiRect::On(last->helpers.front()->GetObject()).Size();
}

Vec2 SafeAreaHelper::GetSafeAreaSize()
{
    for (const SafeAreaHelper* helper : last->helpers)
    {
        if (helper->safeAreaTransform)
            return helper->safeAreaTransform->Size();
    }
    return GetCanvasSize();
}

// ---- The panel

void SafeAreaHelper::OnCreated()
{
    if (!safeAreaTransform)
        safeAreaTransform = &UiRect::On(GetObject());
    // The first panel notes the starting state without sending anything, or its first frame would
    // report the default values as a change. The test needs the list as it was before this panel
    // enters it.
    if (last->helpers.empty())
    {
        SeeScreen();
        last->safeArea = SafeArea().Size();
    }
    last->helpers.push_back(this);
}

void SafeAreaHelper::OnDestroyed()
{
    std::erase(last->helpers, this);
}

void SafeAreaHelper::OnFrame()
{
    // The list has a front here because this panel entered it in OnCreated.
    if (last->helpers.front() != this)
        return;
    const Change change = SeeScreen();
    // Listeners are told before the panels are fitted, so GetSafeAreaSize can still give them the
    // size of the old fit.
    if (change.orientation)
        last->orientationChange.Send(last->isLandscape);
    if (change.resolution)
        last->resolutionChange.Send(last->isLandscape);

    const Vec2 size = SafeArea().Size();
    if (std::exchange(last->safeArea, size) == size)
        return;
    // Walks over a copy, since a panel created or destroyed during a fit would change the list
    // under the loop.
    for (SafeAreaHelper* helper : std::vector(last->helpers))
        helper->ApplySafeArea();
}

float SafeAreaHelper::TopToKeepFree() const
{
    switch (keepsFree)
    {
    case EKeepsFree::NOTCH:
        return TopClearance();
    case EKeepsFree::NOTCH_ALWAYS:
        return NotchSize();
    default:
        return SafeAreaTopSize();
    }
}

void SafeAreaHelper::ApplySafeArea()
{
    if (!safeAreaTransform)
        return;
    safeAreaTransform->SetAnchors({0, 0}, {1, 1});
    safeAreaTransform->SetOffsets({}, {}); // Measures the panel as if nothing were taken away.
    // Turns pixels into units of the panel: 720 units on a screen of 1080 pixels give 2/3, so a
    // gap of 90 pixels becomes 60 units. The width has to be read after the offsets are cleared,
    // or the last fit would shrink the scale.
    const float scale = safeAreaTransform->Width() / Screen::Size().x;
    const float bottom = keepsFree == EKeepsFree::PART ? SafeAreaBottomSize() : BottomClearance();
    safeAreaTransform->SetOffsets(Vec2{static_cast<float>(SafeAreaLeftSize()), bottom} * scale,
                                  Vec2{static_cast<float>(SafeAreaRightSize()), TopToKeepFree()} * -scale);
}

bool SafeAreaHelper::Interactable() const
{
    const auto* group = GetComponent<CanvasGroup>();
    // A panel without a group counts as interactable.
    return !group || group->takesInput;
}

void SafeAreaHelper::SetInteractable(bool interactable)
{
    AddComponent<CanvasGroup>().takesInput = interactable;
}
}
