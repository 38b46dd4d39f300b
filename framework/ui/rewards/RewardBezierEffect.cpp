/*
 * Flies a reward along a left or right curve in three stages, each started by the end of the one
 * before. ShowStarUseMotion prepares the curve and plays the opening clip, Fly starts the
 * movement, and Arrive plays the closing clip and calls the trigger. ForceDestroy breaks this off
 * with an explosion. The object destroys itself once it is disabled.
 */
#include "framework/ui/rewards/RewardBezierEffect.h"

#include "framework/ui/effects/BezierEffector.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/ports/UiSoundPort.h"
#include "platform/draw/Canvas.h"
#include "platform/motion/Particles.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
using platform::Vec3;

FIELDS(RewardBezierEffect, canvas, _iconCanvas, _bezierEffectorL, _bezierEffectorR, _effector, _explodeEffect,
       _paticle)
TEMPLATE(RewardBezierEffect, "Prefab/Effects/RewardBezierEffect")

void RewardBezierEffect::ShowStarUseMotion(const Vec3& startPosition, const Vec3& endPosition, bool isLeft,
                                           Action triggerCallback, Action callback)
{
    // Without a new trigger the one from an earlier call stays in force, whereas the completion
    // callback is replaced even by an empty one.
    if (triggerCallback)
        _triggerCallback = std::move(triggerCallback);
    _completedCallback = std::move(callback);
    _bezierEffectorL->GetObject().SetActive(false);
    _bezierEffectorR->GetObject().SetActive(false);

    _bezierEffector = isLeft ? _bezierEffectorL : _bezierEffectorR;
    platform::Object& path = _bezierEffector->GetObject();
    // The moving part is shared by both curves, so it goes under the chosen one before that is
    // switched on; under the other it would stay hidden.
    _effector->GetObject().SetParent(&path);
    path.SetActive(true);
    path.SetWorldPosition(startPosition);
    _bezierEffector->callback = [this] { Arrive(); };
    LCEffectEX* way = _bezierEffector->GetEffect(0);
    way->m_StartValue = startPosition;
    way->m_EndValue = endPosition;

    UiSoundPort::Current().Play("sfx_get_star_home", "sfx");
    _effector->PlayAnimation("RewardBezierEffect_create", [this] { Fly(); });
}

void RewardBezierEffect::Fly()
{
    _effector->PlayAnimation("RewardBezierEffect_move");
    _paticle->Play();
    _bezierEffector->StartEffectAll();
}

void RewardBezierEffect::Arrive()
{
    _paticle->Stop();
    _effector->PlayAnimation("RewardBezierEffect_end", _completedCallback);
    // The trigger runs on arrival, while the completion callback is left to the closing clip. A
    // copy is called, so the trigger may replace the member while it runs.
    if (const Action trigger = _triggerCallback)
        trigger();
}

void RewardBezierEffect::ForceDestroy(Action callback)
{
    // No curve is chosen until ShowStarUseMotion has run, so this may be called before any flight.
    if (_bezierEffector)
    {
        _bezierEffector->StopEffect();
        _bezierEffector->SetEnabled(false);
        // With its callback emptied, the curve can't call Arrive any more, which would play the
        // closing clip again and fire the trigger.
        _bezierEffector->callback = {};
    }
    _paticle->Stop();
    _explodeEffect->GetObject().SetActive(true);
    _explodeEffect->PlayAnimation("RewardBezierEffect_Explode");
    _effector->PlayAnimation("RewardBezierEffect_end", std::move(callback));
}

// Its way ends here, but not its clip: shown again, it would turn on the spot for ever.
void RewardBezierEffect::OnDisabled()
{
    GetObject().Destroy();
}

void RewardBezierEffect::SetOrder(int order)
{
    constexpr int ICON_ORDER = 150;
    canvas->sorting.order = order;
    // The icons stay at 150 in the "UI" sorting layer, whatever order the main canvas gets.
    _iconCanvas->sorting = {platform::SortingLayers::Number("UI"), ICON_ORDER};
}

void RewardBezierEffect::SetLayerName(std::string_view layerName)
{
    // This sets the layer of the object, not the sorting layer that SetOrder deals with.
    GetObject().SetLayer(platform::Layers::Number(layerName));
}
}
