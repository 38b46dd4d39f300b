#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "platform/motion/Tween.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/Watched.h"

#include <string>

namespace platform
{
// What the player can press. While it takes no input it shows its disabled look.
class Control : public Behaviour, public PressHandler, public Watcher
{
public:
    Watched<bool> takesInput{*this, true};
    // The disabled look: another sprite in the picture on its object, else a tint of the whole.
    Watched<Sprite> disabledSprite{*this};
    Color disabledTint{0.8f, 0.8f, 0.8f, 0.65f};
    // While it is pressed: how large it is, and the clips that its animator plays.
    float pressedScale = 0.94f;
    std::string pressedClip;
    std::string releasedClip;

    // It is active and takes input, and so do the groups around it.
    bool IsUsable() const;

    void OnCreated() override { ShowUsable(); }
    void OnDisabled() override { SetPressed(false); }
    void OnDraw(DrawList& list) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override { SetPressed(false); }
    void CopyState(const Control& source); // The copy isn't pressed.

protected:
    void SettingChanged() override { ShowUsable(); }
    // Calls the method on the nearest object upwards that has it; `words` may end in a number, which
    // then counts.
    void CallAbove(std::string_view words, double usualNumber = 0);
    // Throws if CallAbove could never succeed. What will stand above a template isn't known, so a
    // method of any class will do.
    void CheckCall(std::string_view words) const;

private:
    void ShowUsable();
    void SetPressed(bool isPressed);

    Sprite _usableSprite; // Kept while the disabled one shows.
    Tween _scaling;
    Vec2 _scale; // Its scale when it isn't pressed.
    bool _isPressed = false;
};
}
