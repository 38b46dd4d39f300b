/*
 * Keeps a count of the fruits left and shows it in two stages. CREATED takes the count from the
 * obstacle's TypeValue, and each REMOVE lowers it and plays a clip, but the fruits themselves
 * change only when SetRenderer runs. GetFruitPosition reads the same count, so what it returns
 * moves on as soon as a hit is drawn.
 */
#include "puzzle/view/looks/collecting/ObstacleFruitBasketTypeAnimation.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/IsDeactivated.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;

FIELDS(ObstacleFruitBasketTypeAnimation)

void ObstacleFruitBasketTypeAnimation::OnCreated()
{
    IGBaseAnimationObject::OnCreated();
    for (int i = 0; i < MAX_SHIELD_VALUE; ++i)
        _fruits[i] = QelExtensionMethod::Get(GetObject(), Format("root/root/{0:D2}", i + 1));
}

void ObstacleFruitBasketTypeAnimation::Draw(uint8_t drawType, TileObject& obstacle, const DrawData&)
{
    if (IsDeactivated(obstacle.Look()))
        return;
    switch (drawType)
    {
    case ETileDrawType::CREATED:
        shieldValue = obstacle.TypeValue();
        SetRenderer();
        PlayAnimation(Clip::OB_APPLEBOX_MAIN_IDLE);
        break;
    case ETileDrawType::REMOVE:
        ShowHit();
        break;
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_basket");
        PlayAnimation({Clip::OB_APPLEBOX_MAIN_TOUCH, Clip::OB_APPLEBOX_MAIN_IDLE});
        break;
    case ETileDrawType::DEACTIVE:
        PlayAnimation(Clip::OB_APPLEBOX_MAIN_DEACTIVATE);
        break;
    case ETileDrawType::SET_RENDERER:
        SetRenderer();
        break;
    }
}

void ObstacleFruitBasketTypeAnimation::ShowHit()
{
    // The floor of 0 keeps a surplus REMOVE from making the count negative; it plays the remove
    // clip again.
    shieldValue = std::max(shieldValue - 1, 0);
    if (shieldValue == 0)
        return PlayAnimation(Clip::OB_APPLEBOX_MAIN_REMOVE);
    PlaySfx("sfx_hit_basket");
    PlayAnimation({Clip::OB_APPLEBOX_MAIN_HIT, Clip::OB_APPLEBOX_MAIN_IDLE});
}

void ObstacleFruitBasketTypeAnimation::SetRenderer()
{
    // Fruits go from index 0 upwards: with 7 left, 0 to 2 are hidden and 3 to 9 shown.
    for (int i = 0; i < MAX_SHIELD_VALUE; ++i)
        _fruits[i]->SetActive(i >= MAX_SHIELD_VALUE - shieldValue);
}

platform::Vec2 ObstacleFruitBasketTypeAnimation::GetFruitPosition() const
{
    // With 7 left this is index 3, the first one still shown. With 0 left the index would be 10,
    // so the clamp holds it at 9.
    return _fruits[std::clamp(MAX_SHIELD_VALUE - shieldValue, 0, MAX_SHIELD_VALUE - 1)]->WorldPosition();
}
}
