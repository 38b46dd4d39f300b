/*
 * Starts the ribbon's animation in the chosen skin on the first frame, then moves the text after a
 * bone in each late frame, so SetData must have come before.
 */
#include "framework/ui/rewards/RibbonEffect.h"

#include "framework/ui/effects/AnimationMethods.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(RibbonEffect, ANI_Ribbon, _skinType, RTS_Text, _textGapY, isEvent)

void RibbonEffect::SetData(platform::UiRect* text, RibbonShoadwSkinType skinType, float textGapY)
{
    RTS_Text = text;
    _skinType = skinType;
    _textGapY = textGapY;
}

void RibbonEffect::OnFirstFrame()
{
    ANI_Ribbon->SetSkin(platform::EnumName(_skinType));
    AnimationMethods::Play(*ANI_Ribbon, "start", false);
    if (isEvent)
        ANI_Ribbon->Queue("event", true);
}

void RibbonEffect::OnLateFrame()
{
    const platform::Object* parent = RTS_Text ? RTS_Text->GetObject().Parent() : nullptr;
    if (!parent || !ANI_Ribbon)
        return;
    // The bone's place is brought into the coordinates of the text's parent, because the position
    // and scale below are local.
    const platform::Affine bone = parent->World().Inverse() * ANI_Ribbon->BonePlace("text");
    RTS_Text->GetObject().SetPosition({bone.origin.x, bone.origin.y + _textGapY});
    RTS_Text->GetObject().SetScale(bone.Scale());
}
}
