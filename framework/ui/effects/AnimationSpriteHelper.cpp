/*
 * Turns a float that clips can animate into a choice of sprite, applied on enabling and again late
 * in each frame.
 */
#include "framework/ui/effects/AnimationSpriteHelper.h"

#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(AnimationSpriteHelper, changeSpriteList, index)

void AnimationSpriteHelper::OnCreated()
{
    spRenderer = GetComponent<platform::SpriteRenderer>();
}

void AnimationSpriteHelper::ChangeSprite(float place)
{
    // The range is tested before the cast, as a negative float has no valid size_t. Of three
    // sprites, 2.9 shows the last, and 3 changes nothing.
    if (spRenderer && place >= 0 && place < static_cast<float>(changeSpriteList.size()))
        spRenderer->SetSprite(changeSpriteList[static_cast<size_t>(place)]);
}
}
