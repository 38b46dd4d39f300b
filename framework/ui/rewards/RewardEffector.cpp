/*
 * Sends units from the effect to a goal, or shows one item in place. Two of the Play methods hand
 * Launch a recipe for units; it calls SendUnit once per unit and starts a timer beside each
 * flight, which ends in Arrivals::Tell. The counts live in a shared object that the pending
 * launches keep alive, so the callbacks still come when the effect is gone. The third Play runs an
 * animation only and leaves those counts alone.
 */
#include "framework/ui/rewards/RewardEffector.h"

#include "framework/core/text/StringHelper.h"
#include "framework/ui/effects/Effector.h"
#include "platform/draw/Canvas.h"
#include "platform/motion/Particles.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Random.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

#include <numbers>

namespace game
{
using platform::Object;
using platform::Tween;
using platform::Vec2;

FIELDS(RewardEffector, canvas, rewardUnit, TXT_RewardCount, ANI_Text, RTS_Text, OBJ_ItemGet, IMG_Item,
       TXT_RewardItemCount, ANI_Item, particle, maxCount, generateSpeed, minRadius, maxRadius, duration1,
       delay, duration2, easeType1, easeType2)
TEMPLATE(RewardEffector, "Prefab/Effects/RewardEffector")

void RewardEffector::OnCreated()
{
    Show(false, false, false);
}

void RewardEffector::OnDestroyed()
{
    // While the effect lives, Tell reads the callbacks from it, so they can be changed until now.
    // These copies serve the arrivals that are still to come.
    _arrivals->onFinished = onFinished;
    _arrivals->onEachFinished = onEachFinished;
}

void RewardEffector::Show(bool panel, bool unit, bool count)
{
    OBJ_ItemGet->SetActive(panel);
    rewardUnit->GetObject().SetActive(unit);
    TXT_RewardCount->GetObject().SetActive(count);
}

// ---- What is played

void RewardEffector::Play(const RewardData& reward, Vec2 goal, bool isLocal)
{
    Show(false, false, false);
    // Goes to the hidden picture from which the units are cloned, so it must be set before the
    // first launch.
    SetSprite(reward.GetSpriteImage());
    const auto makeUnit = [this]() -> Object&
    { return platform::Clone(rewardUnit->GetObject(), &GetObject(), {.active = true}); };
    // Icons carry no share, so onEachFinished gets 0. A reward of 100 still sends no more than
    // maxCount icons.
    Launch(reward.reward_count, generateSpeed, {makeUnit, goal, isLocal, 0});
}

void RewardEffector::Play(const Effector& unit, int effectCount, Vec2 goal, std::string createAnimName,
                          std::string idleAnimName, bool isTextAnim)
{
    constexpr float INTERVAL = 0.08f;
    Show(false, false, isTextAnim);
    if (isTextAnim)
    {
        TXT_RewardCount->text = StringHelper::Format("+{0}", effectCount);
        RTS_Text->GetObject().SetAsFirstSibling();
        RTS_Text->GetObject().SetScale(1);
        RTS_Text->GetObject().SetPosition({});
        ANI_Text->PlayAnimation("RewardEffector_start");
    }
    // Runs later, at each launch. The names are kept by value, but the unit is only referred to
    // and has to live until the last copy is made.
    const auto makeUnit = [this, source = platform::Ref<const Effector>(&unit),
                           create = std::move(createAnimName), idle = std::move(idleAnimName)]() -> Object&
    {
        Effector& copy = platform::Clone(*source, &GetObject(), {.active = true});
        copy.PlayAnimation(create,
                           [&copy, idle]
                           {
                               if (!idle.empty())
                                   copy.PlayAnimation(idle);
                           });
        return copy.GetObject();
    };
    // The count serves twice: capped, as the number of copies, and in full, as what they share.
    // With maxCount 5, 120 sends five copies worth 24 each.
    Launch(effectCount, INTERVAL, {makeUnit, goal, false, effectCount});
}

void RewardEffector::Play(const RewardData& reward, Action inCompleted, Action inTrigger)
{
    Show(true, false, false);
    IMG_Item->sprite = reward.GetSpriteImage();
    TXT_RewardItemCount->text = StringHelper::Format("+{0}", reward.reward_count);
    ANI_Item->PlayAnimation("RewardGet", std::move(inCompleted),
                            [this, trigger = std::move(inTrigger)](int)
                            {
                                if (trigger)
                                    trigger();
                                particle->Play();
                            });
}

// ---- Flights

// Launches and arrivals keep a time of their own, which belongs to no object: the counter gets all of
// them, whatever becomes of the effect.
void RewardEffector::Launch(int effectCount, float interval, const Flight& flight)
{
    _arrivals->effect = this;
    // unitCount falls with each arrival, while totalCount stays as the divisor for the shares.
    // Another launch overwrites both.
    _arrivals->unitCount = _arrivals->totalCount = std::min(effectCount, maxCount);
    // Holds the shared counts and not `this`, since it may run after the effect is destroyed. The
    // seconds are the same sum that SendUnit uses, 0.75 by default, so the timer ends as the unit
    // arrives.
    const auto launch = [arrivals = _arrivals, flight, seconds = duration1 + delay + duration2]
    {
        if (RewardEffector* effect = arrivals->effect.Get())
            platform::Guarded(*effect, "SendUnit", [&] { effect->SendUnit(flight); });
        // Started even if no unit could be sent, and without an owner; otherwise the count would
        // never reach 0 and onFinished would not come.
        Tween::Sequence().AppendDelay(seconds).OnComplete([arrivals, shares = flight.shareCount]
                                                          { arrivals->Tell(shares); });
    };
    const Tween launches = Tween::Sequence();
    // A count of 0 gets one launch too, so that onFinished is called. The first launch has no
    // delay before it.
    for (int i = 0; i < std::max(unitCount(), 1); ++i)
        launches.AppendCall(launch).AppendDelay(interval);
}

// A burst to all sides, or a small drop of one that is alone.
Vec2 RewardEffector::BurstTarget() const
{
    const float scale = GetObject().World().Scale().y;
    if (_arrivals->totalCount < 2)
        return Vec2{0, -10} * scale;
    platform::Generator& chance = platform::Random::ForLooks();
    const float angle = chance.Range(0.f, 2 * std::numbers::pi_v<float>);
    return Vec2{std::cos(angle), std::sin(angle)} * (chance.Range(minRadius, maxRadius) * scale);
}

void RewardEffector::SendUnit(const Flight& flight)
{
    Object& unit = flight.makeUnit();
    unit.SetAsFirstSibling();
    unit.SetScale(1);
    unit.SetPosition({});
    // A local flight starts from the zero position just set. In the world, the start has to be
    // read after that, or the burst would begin elsewhere.
    const auto move = flight.isLocal ? Tween::LocalMove : Tween::Move;
    const Vec2 from = flight.isLocal ? Vec2() : Vec2(unit.WorldPosition());
    Tween::Sequence()
        .SetOwner(unit)
        .Append(move(unit, from + BurstTarget(), duration1).SetEase(easeType1))
        .AppendDelay(delay)
        .Append(move(unit, flight.goal, duration2).SetEase(easeType2))
        .OnComplete([&unit] { unit.Destroy(); });
}

// The calls may set others, or destroy the effect.
void RewardEffector::Arrivals::Tell(int shareCount)
{
    // The callback is copied before the call, as it may replace itself. Shares are whole numbers:
    // 120 among five is 24, and 7 among five is 1 each. One that flies alone gets 0, and a launch
    // for a count of 0 tells no share.
    if (const auto each = effect ? effect->onEachFinished : onEachFinished; each && totalCount != 0)
        each(totalCount > 1 ? shareCount / totalCount : 0);
    // Looks for the effect again, because the call above may have destroyed it. The count goes
    // down before `finished` is tested, so it is right without a callback too.
    if (const Action finished = effect ? effect->onFinished : onFinished; --unitCount <= 0 && finished)
        finished();
}

// ---- How it is shown

void RewardEffector::SetOrder(int order, std::string_view layerName)
{
    canvas->sorting.order = order;
    if (!layerName.empty())
        canvas->sorting.layer = platform::SortingLayers::Number(layerName);
}

void RewardEffector::SetLayerName(std::string_view layerName)
{
    // This is the layer of the object, not the sorting layer of the canvas that SetOrder sets.
    GetObject().SetLayer(platform::Layers::Number(layerName));
}

void RewardEffector::SetSprite(const platform::Sprite& sprite)
{
    rewardUnit->sprite = sprite;
    rewardUnit->SetNativeSize();
}
}
