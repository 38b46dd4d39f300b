/*
 * Puts clips, a skeleton, particles and sprites behind one set of calls. OnCreated gathers the
 * parts once, and the other methods skip those that are absent or have since gone. A play with
 * callbacks goes through Begin, which calls off a pending end and stores the new callbacks before
 * anything moves. Clip events then call them, and Rebind stops the clips and the skeleton and
 * drops them. EndEffect leads to Rebind too, after a wait if there are particles.
 */
#include "framework/ui/effects/Effector.h"

#include "framework/ui/effects/AnimationMethods.h"
#include "framework/ui/effects/AnimationSpriteHelper.h"
#include "framework/ui/text/QELBitmapFont.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Particles.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Timers.h"

namespace game
{
using platform::Animator;
using platform::Particles;
using platform::Ref;
using platform::SpriteRenderer;
using platform::Subscription;

FIELDS(Effector, _animator, _skeletonAnimation, _spRenderer, _bitmapFont, OnCompleteAnimation,
       OnTriggerAnimation)

namespace
{
template <class T>
void Collect(const platform::Object& object, std::vector<Ref<T>>& found)
{
    const std::vector<T*> all = object.GetAllInChildren<T>(true);
    found.assign(all.begin(), all.end());
}
}

void Effector::OnCreated()
{
    // Fills only what the template left open. _animation below is always the object's own
    // Animator, so it may be the same one as _animator or a different one.
    const auto orOwn = [this]<class T>(platform::OptionalRef<T>& part)
    {
        if (!part)
            part = GetComponent<T>();
    };
    orOwn(_animator);
    orOwn(_skeletonAnimation);
    orOwn(_spRenderer);
    orOwn(_bitmapFont);
    _animation = GetComponent<Animator>();
    _particle = GetComponent<Particles>();
    // Collected once: children added later are not reached by SetAlpha, SetMaterial and the like.
    Collect(GetObject(), _allRenderers);
    Collect(GetObject(), _allParticles);
    Collect(GetObject(), _spriteHelpers);
}

// ---- Playing

void Effector::Begin(CompleteCallback complete, TriggerCallback trigger)
{
    // Without this, the timer of an earlier EndEffect would still fire and rebind in the middle of
    // the new play.
    _ending.End();
    _completeCallback = std::move(complete);
    _triggerCallback = std::move(trigger);
}

void Effector::PlayState(std::string_view name)
{
    if (!_animator)
        return;
    // Kept for GetAnimatorLength without a name. If there is no animator, the former name stays.
    _animatorAnimationName = name;
    _animator->SetEnabled(true);
    _animator->Play(name);
}

void Effector::PlayAnimation(std::string_view name, CompleteCallback complete, TriggerCallback trigger)
{
    Begin(std::move(complete), std::move(trigger));
    PlayState(name);
}

void Effector::PlayAnimation(std::string_view name, float spriteIndex)
{
    // Ends the pending end by itself instead of through Begin, which would wipe the callbacks.
    _ending.End();
    PlayState(name);
    for (const Ref<AnimationSpriteHelper>& helper : _spriteHelpers)
    {
        // An index of -1 or less leaves the helpers as they are. Otherwise they show the sprite at
        // their next late frame, unless the clip moves the index first.
        if (helper && spriteIndex > -1)
            helper->index = spriteIndex;
    }
}

void Effector::PlayRealAnimation(std::string_view name, CompleteCallback complete, TriggerCallback trigger)
{
    // The callbacks are replaced even if the player is missing or switched off and nothing plays.
    Begin(std::move(complete), std::move(trigger));
    if (_animation && _animation->IsEnabled())
        _animation->Play(name);
}

void Effector::PlaySpineAnimation(std::string_view name, CompleteCallback complete, TriggerCallback trigger)
{
    Begin(std::move(complete), std::move(trigger));
    if (!_skeletonAnimation)
        return;
    // EndEffect switches the skeleton off, so each play has to switch it on again.
    _skeletonAnimation->SetEnabled(true);
    AnimationMethods::Play(*_skeletonAnimation, name, false);
}

void Effector::OnCompleteAnimation()
{
    // The field is emptied before the call. A second event then finds nothing, and a play started
    // from within the completion keeps the callback it sets.
    if (const CompleteCallback complete = std::exchange(_completeCallback, {}))
        complete();
}

void Effector::OnTriggerAnimation(int32_t state)
{
    // Calls a copy, as the trigger may start a play that replaces the field. The field itself
    // stays filled for further events.
    if (const TriggerCallback trigger = _triggerCallback)
        trigger(state);
}

// ---- Ending

// The completion comes last, so that it may play something new, or destroy this.
void Effector::Rebind(bool withCompleteCallback)
{
    // Taken out before Begin, which would otherwise erase it along with the trigger.
    const CompleteCallback complete = std::move(_completeCallback);
    Begin({}, {});
    _animatorAnimationName.clear();
    if (_animator)
        _animator->Rebind();
    if (_animation)
        _animation->Rebind();
    if (_skeletonAnimation)
        AnimationMethods::Stop(*_skeletonAnimation);
    // No member is touched after this call, since the object may be gone by then.
    if (withCompleteCallback && complete)
        complete();
}

void Effector::EndEffect()
{
    if (_skeletonAnimation)
        _skeletonAnimation->SetEnabled(false);
    // With no particles to wait for, the completion is told at once, within this call.
    if (!_particle)
        return Rebind(true);
    _particle->Stop();
    // The timer and _ending share this link, so ending the subscription, as each new play does,
    // calls off the Rebind.
    const auto link = std::make_shared<Subscription::Link>(Subscription::Link{this, true});
    _ending = Subscription(link);
    // Waits for the upper end of the life range: with lives of 1 to 2 seconds, the Rebind comes
    // after 2, when the last particle is out.
    platform::Timers::After(_particle->life.to, link, [this] { Rebind(true); });
}

// ---- Looks

void Effector::SetAlpha(float alpha)
{
    for (const Ref<SpriteRenderer>& renderer : _allRenderers)
    {
        if (renderer)
            renderer->SetAlpha(alpha);
    }
    for (const Ref<Particles>& particles : _allParticles)
    {
        // Only exactly 0 switches them off. A later SetAlpha(1) brings back the sprites, not the
        // particles.
        if (particles && alpha == 0)
            particles->GetObject().SetActive(false);
    }
}

float Effector::GetAlpha() const
{
    // The first renderer stands for all. If it is gone, the answer is 0 even while others remain.
    return _allRenderers.empty() || !_allRenderers[0] ? 0 : _allRenderers[0]->GetColor().a;
}

SpriteRenderer* Effector::GetRendererSprite(std::string_view name) const
{
    // Names must match in full, and among equal names the first one collected wins.
    const auto found = std::ranges::find_if(_allRenderers, [name](const Ref<SpriteRenderer>& renderer)
                                            { return renderer && renderer->GetObject().Name() == name; });
    return found == _allRenderers.end() ? nullptr : found->Get();
}

void Effector::SetRendererSprite(std::string_view name, const platform::Sprite& sprite)
{
    if (SpriteRenderer* renderer = GetRendererSprite(name))
        renderer->SetSprite(sprite);
}

void Effector::SetParticleTextureSheet(int index)
{
    // With one sprite or none there is no frame to choose.
    if (_particle && _particle->sprites.size() > 1)
        _particle->frame = index;
}

void Effector::SetCameraLayer(std::string_view layer)
{
    // Moves only the objects that carry sprites; particles stay in their layer.
    for (const Ref<SpriteRenderer>& renderer : _allRenderers)
    {
        if (renderer)
            renderer->GetObject().SetLayer(platform::Layers::Number(layer));
    }
}

void Effector::SetMaterial(platform::Blend material)
{
    for (const Ref<SpriteRenderer>& renderer : _allRenderers)
    {
        if (renderer)
            renderer->SetBlend(material);
    }
}

// ---- Questions

float Effector::GetAnimatorLength(std::string_view clip) const
{
    return _animator ? _animator->Clips().Length(clip) : 0;
}

float Effector::GetSpineLength() const
{
    return _skeletonAnimation ? _skeletonAnimation->Length() : 0;
}

std::string_view Effector::GetCurrentAnimatorClipName() const
{
    return _animator ? _animator->Playing() : std::string_view();
}

bool Effector::IsLoop() const
{
    return _particle && _particle->loop;
}
}
