/*
 * Swaps a picture between two sprites; SetOn picks On or Off, and both end in Show, which records
 * the state and updates the picture.
 */
#include "framework/ui/controls/ToggleUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(ToggleUI, _graphic, _imgOn, _imgOff, IsOn)

void ToggleUI::SetOn(bool on)
{
    if (on)
        On();
    else
        Off();
}

void ToggleUI::On()
{
    Show(true, _imgOn);
}

void ToggleUI::Off()
{
    Show(false, _imgOff);
}

void ToggleUI::Show(bool on, const platform::Sprite& sprite)
{
    IsOn = on;
    _graphic->sprite = sprite;
    _graphic->SetEnabled(static_cast<bool>(sprite));
}
}
