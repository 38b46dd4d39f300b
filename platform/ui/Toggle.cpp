/*
 * Flips a switch on a click, shows its look and spreads the news. A change ends in an assignment
 * to `isOn`, which runs SettingChanged at once: that shows the new look, switches off the others
 * of the group, then tells the stream, the listener above and `calls`. SetQuietly keeps this
 * silent by way of `_wasOn`.
 */
#include "platform/ui/Toggle.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/ClickListener.h"
#include "platform/ui/Picture.h"

namespace platform
{
FIELDS(ToggleGroup, allowsNone)
FIELDS(Toggle, isOn, onSprite, offSprite, mark, calls)

// ---- ToggleGroup

std::vector<Toggle*> ToggleGroup::Toggles() const
{
    return GetObject().GetAllInChildren<Toggle>(true);
}

// ---- Toggle

ToggleGroup* Toggle::Group() const
{
    return GetObject().GetInParents<ToggleGroup>();
}

void Toggle::OnCreated()
{
    Control::OnCreated();
    _wasOn = isOn;
    Show();
}

void Toggle::OnPointerClick(const PointerEvent& event)
{
    const ToggleGroup* group = Group();
    if (IsUsable() && !(isOn && group && !group->allowsNone))
        isOn = !isOn;
}

void Toggle::SetQuietly(bool on)
{
    _wasOn = on;
    isOn = on;
    Show();
}

void Toggle::SettingChanged()
{
    Control::SettingChanged();
    // SetQuietly has put the new value into `_wasOn` beforehand, so both agree and it ends here.
    if (!WasCreated() || isOn == std::exchange(_wasOn, *isOn))
        return;
    Show();
    // What is told below may destroy this toggle, hence the check before each step.
    const Ref<Toggle> self = this;
    if (const ToggleGroup* group = isOn ? Group() : nullptr)
    {
        // A toggle that goes off looks for no group, so its own SettingChanged skips this loop.
        for (const Ref<Toggle> other : group->Toggles())
        {
            if (other && other != this)
                other->isOn = false;
        }
    }
    if (self)
        _changes.Send(isOn);
    if (auto* listener = self ? GetObject().GetInParents<ClickListener>() : nullptr)
        Guarded(*this, "OnToggleEvent", [&] { listener->OnToggleEvent(*this); });
    if (self)
        CallAbove(calls, isOn);
}

void Toggle::Show()
{
    const Sprite& sprite = isOn ? onSprite : offSprite;
    if (auto* picture = sprite ? Get<Picture>() : nullptr)
        picture->sprite = sprite;
    if (mark)
        mark->SetActive(isOn);
}
}
