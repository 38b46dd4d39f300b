/*
 * Makes the parts of the HUD, puts them under their parent, plays their animations and removes
 * them. ShowUI goes through MakeObject and Attach before it opens the part, so PrevOpen already
 * finds it in place.
 */
#include "puzzle/hud/IGBaseUI.h"

#include "framework/ui/effects/Effector.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
using platform::Object;

FIELDS(IGBaseUI)

// Tutorials find the parts by their names, which end in "(Clone)".
Object& IGBaseUI::MakeObject(const IGBaseUIAttribute& attribute, const std::type_info& type)
{
    if (attribute.Path.empty())
        return Object::Create(platform::ClassName(type));
    return platform::Instantiate(attribute.Path, nullptr, {.suffix = platform::CLONE_SUFFIX});
}

void IGBaseUI::Attach(const IGBaseUIAttribute& attribute, Object& parent)
{
    Object& object = GetObject();
    object.SetParent(&parent);
    // The object was made outside the parent, so it has to be given the parent's layer explicitly.
    object.SetLayer(parent.Layer());
    if (attribute.IsCanvasRenderer)
        return;
    object.SetScale(1);
    object.SetPosition({});
}

void IGBaseUI::RemoveUI(IGBaseUI* part)
{
    if (!part)
        return;
    part->PrevClose();
    part->GetObject().Destroy();
}

void IGBaseUI::PlayAnimator(int state, Completion completion)
{
    // The base Co_PlayAnimator ends without calling the completion, so a class whose callers wait
    // for it must override that routine and call it.
    if (IsActive())
        StartRoutine(Co_PlayAnimator(state, std::move(completion)));
    else if (completion)
        completion();
}

void IGBaseUI::PlayAnimator(std::string_view clip, Completion completion, Trigger trigger)
{
    if (IsActive())
        Effector().PlayAnimator(clip, std::move(completion), std::move(trigger));
    else if (completion)
        completion();
}

void IGBaseUI::DispatchEvent(EMonoUIEvent event, std::span<const std::any> data) const
{
    _events.Dispatch(static_cast<uint8_t>(event), data);
}
}
