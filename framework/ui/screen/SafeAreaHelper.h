#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"
#include "platform/device/Display.h"
#include "platform/draw/Rect.h"
#include "platform/time/Subject.h"

#include <vector>

namespace platform
{
class UiRect;
}

namespace game
{
// Keeps a panel that fills the screen off its notches and round corners, and tells others how much
// they take away. Sizes are pixels; 720 / screen width makes units of them.
class SafeAreaHelper final : public QELBehaviour
{
public:
    // How far a panel stays away from the screen's upper and lower edge: as far as layouts are drawn for;
    // clear of notches, as its buttons need, but for a versus game, whose HUD reaches up beside them; clear
    // also then.
    NAMED_MEMBER_ENUM(EKeepsFree, int, PART, NOTCH, NOTCH_ALWAYS);

    static platform::Rect SafeArea(); // Its y points up.
    // Panels keep the gap below the safe area free at their upper edge, and at the lower edge a part of
    // the gap above it: layouts are drawn for that. Both are 0 while a versus game is played.
    static float SafeAreaTopSize();
    static float SafeAreaBottomSize();
    // What buttons have to stay away from an edge: as much as those above, and at least the gap at that same
    // edge. A versus game has none at its upper edge.
    static float TopClearance();
    static float BottomClearance();
    static int SafeAreaLeftSize();
    static int SafeAreaRightSize();

    void ApplySafeArea();

    void OnCreated() override;
    void OnFirstFrame() override { ApplySafeArea(); }
    void OnFrame() override;
    void OnDestroyed() override;

    // ---- Given by the interface, not used by the game
    static const platform::Stream<bool>& onOrientationChange(); // True when the screen lies on its side.
    static const platform::Stream<bool>& onResolutionChange();
    static bool isLandscape();
    static platform::Vec2 GetCanvasSize(); // The size of the first panel; 0, 0 without any.
    static platform::Vec2 GetSafeAreaSize();

    // Whether the panel takes touches.
    bool Interactable() const;
    void SetInteractable(bool interactable);

private:
    float TopToKeepFree() const;

    platform::OptionalRef<platform::UiRect> safeAreaTransform; // The panel that is fitted; its own if unset.
    EKeepsFree keepsFree = EKeepsFree::PART;
};
}
