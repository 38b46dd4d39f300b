#pragma once

#include "platform/scene/template/Classes.h"
#include "platform/time/Subject.h"
#include "platform/ui/Control.h"

#include <vector>

namespace platform
{
class Toggle;

// One of its toggles is on: switching one on switches the others off. The toggles below its object
// belong to it.
class ToggleGroup final : public Behaviour
{
public:
    bool allowsNone = false; // If false, the player can't switch off the one that is on.

    std::vector<Toggle*> Toggles() const;
};

// A switch with two looks. A change tells first its handlers, then the ClickListener above it.
class Toggle final : public Control, public ClickHandler, public TemplateCheck
{
public:
    Watched<bool> isOn{*this};
    // What shows the state: pictures of its object, or an object that is only there while it is on.
    Sprite onSprite;
    Sprite offSprite;
    OptionalRef<Object> mark;
    // Works like a button's; the method is given 1 or 0.
    std::string calls;

    const Stream<bool>& Changes() const { return _changes; }
    void SetQuietly(bool on); // Tells nobody of the change.
    ToggleGroup* Group() const;

    void OnCreated() override;
    void CheckFields() const override { CheckCall(calls); }
    void OnPointerClick(const PointerEvent& event) override;

private:
    void SettingChanged() override;
    void Show();

    Subject<bool> _changes;
    bool _wasOn = false;
};
}
