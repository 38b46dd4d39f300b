/*
 * Gives controls their pressed and disabled looks and carries out calls written as text. A press
 * plays a clip and scales the object by a tween, with the resting scale kept for the release; a
 * disabled sprite takes the place of the tint. Calls are looked for from the control's object
 * upwards.
 */
#include "platform/ui/Control.h"

#include "platform/device/Log.h"
#include "platform/draw/CanvasGroup.h"
#include "platform/draw/DrawList.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Classes.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Picture.h"

namespace platform
{
FIELDS(Control, takesInput, disabledSprite, disabledTint, pressedScale, pressedClip, releasedClip)

namespace
{
struct Call
{
    std::string_view method;
    double number;
};

// "OnItemButtonClick 2" gives that method and 2; without a space the whole text is the method and
// the usual number applies. The method is a view into words, which must outlive it.
Call ReadCall(std::string_view words, double usualNumber)
{
    const size_t space = words.find(' ');
    return {words.substr(0, space),
            space == words.npos ? usualNumber : ValueOf<double>(words.substr(space + 1))};
}
}

bool Control::IsUsable() const
{
    return IsActive() && takesInput && CanvasGroup::AllowsInput(GetObject());
}

void Control::OnDraw(DrawList& list)
{
    if (!takesInput && !*disabledSprite)
        list.Tint(disabledTint);
}

// Whoever gives the picture another sprite meanwhile keeps it.
void Control::ShowUsable()
{
    auto* picture = *disabledSprite ? Get<Picture>() : nullptr;
    if (!picture)
        return;
    // The second test keeps a repeated call from storing the disabled sprite as the usable one.
    if (!takesInput && picture->sprite != *disabledSprite)
    {
        _usableSprite = picture->sprite;
        picture->sprite = *disabledSprite;
    }
    else if (takesInput && picture->sprite == *disabledSprite)
        picture->sprite = _usableSprite;
}

void Control::CopyState(const Control& source)
{
    _usableSprite = source._usableSprite;
    // The source may be scaled by a press at this moment; the copy must start at the resting
    // scale.
    if (source._isPressed || source._scaling.IsRunning())
        GetObject().SetScale(source._scale);
}

void Control::OnPointerDown(const PointerEvent& event)
{
    if (IsUsable())
        SetPressed(true);
}

void Control::SetPressed(bool isPressed)
{
    if (isPressed == std::exchange(_isPressed, isPressed))
        return;
    const std::string& clip = isPressed ? pressedClip : releasedClip;
    if (auto* animator = clip.empty() ? nullptr : Get<Animator>())
        animator->Play(clip);
    if (pressedScale == 1)
        return;
    // During a tween the scale is in between: a press at 0.95 on the way back to 1 would otherwise
    // make 0.95 the resting scale.
    if (isPressed && !_scaling.IsRunning())
        _scale = GetObject().Scale();
    _scaling.Kill();
    if (IsActive())
        _scaling = Tween::Scale(GetObject(), isPressed ? _scale * pressedScale : _scale, 0.08f);
    else
        GetObject().SetScale(_scale);
}

void Control::CheckCall(std::string_view words) const
{
    const std::string method(ReadCall(words, 0).method);
    if (!method.empty() && !IsMethodOfAnyClass(method))
        throw std::invalid_argument(GetObject().Name() + " calls " + method + ", which no FIELDS line names");
}

void Control::CallAbove(std::string_view words, double usualNumber)
{
    const auto [method, number] = ReadCall(words, usualNumber);
    if (method.empty())
        return;
    // The first object that takes the call ends the search, so those further up don't get it.
    for (Object* above = &GetObject(); above; above = above->Parent())
    {
        if (CallMethod(*above, method, number))
            return;
    }
    Log::Error("nothing above " + GetObject().Name() + " has a method " + std::string(method));
}
}
