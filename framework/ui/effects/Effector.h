#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/Renderer.h"
#include "platform/time/Subscription.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Animator;
class Particles;
class Skeleton;
class Sprite;
class SpriteRenderer;
}

namespace game
{
class AnimationSpriteHelper;
class QELBitmapFont;

// One thing that moves, whatever moves it: clips, a skeleton, particles or sprites.
//
//     _effector->PlayAnimation("appear", [this] { Land(); });
//
// Clips report by their events: OnCompleteAnimation at their end, OnTriggerAnimation with a number at
// any moment. They reach the Effector on the Animator's own object. Each play replaces the callbacks of
// the one before.
class Effector : public QELBehaviour
{
public:
    using CompleteCallback = std::function<void()>;
    using TriggerCallback = std::function<void(int state)>;

    // ---- Playing, from the start
    void PlayAnimation(std::string_view name, CompleteCallback complete = {}, TriggerCallback trigger = {});
    void PlayAnimator(std::string_view name, CompleteCallback complete = {}, TriggerCallback trigger = {})
    {
        PlayAnimation(name, std::move(complete), std::move(trigger));
    }
    // Keeps the callbacks, and shows one of the sprites from which the clip's parts choose.
    void PlayAnimation(std::string_view name, float spriteIndex);
    void PlaySpineAnimation(std::string_view name, CompleteCallback complete = {},
                            TriggerCallback trigger = {});

    // ---- What clips call
    virtual void OnCompleteAnimation();             // Comes at most once for each play.
    virtual void OnTriggerAnimation(int32_t state); // Comes as often as the clip likes.

    // ---- Ending
    // Stops everything and forgets the callbacks. The completion may be told before that is final.
    void Rebind(bool withCompleteCallback = false);

    // ---- Looks, of all sprites below
    void SetAlpha(float alpha); // 0 also hides the particles for good.
    float GetAlpha() const;
    void SetRendererSprite(std::string_view name, const platform::Sprite& sprite);
    platform::SpriteRenderer* GetRendererSprite(std::string_view name) const;

    // ---- Questions. Lengths are in seconds, 0 for what isn't there.
    float GetAnimatorLength() const { return GetAnimatorLength(_animatorAnimationName); }
    float GetAnimatorLength(std::string_view clip) const;
    float GetSpineLength() const;
    std::string_view GetCurrentAnimatorClipName() const;
    const std::string& AnimatorAnimationName() const { return _animatorAnimationName; }

    platform::Animator* GetAnimator() const { return _animator.Get(); }
    platform::Animator* GetAnimation() const { return _animation.Get(); }

    void OnCreated() override;

    // ---- Given by the interface, not used by the game
    // Plays on the object's own clip player, unless that is switched off.
    void PlayRealAnimation(std::string_view name, CompleteCallback complete = {},
                           TriggerCallback trigger = {});

    void Reset(bool withCompleteCallback = false) { Rebind(withCompleteCallback); }
    // Lets the particles die out, then rebinds with the completion.
    void EndEffect();
    void Destroy() { GetObject().Destroy(); }

    void SetParticleTextureSheet(int index);
    void SetCameraLayer(std::string_view layer);
    void SetMaterial(platform::Blend material);
    bool IsLoop() const;
    platform::Skeleton* GetSkeletonAnimation() const { return _skeletonAnimation.Get(); }
    platform::SpriteRenderer* SpRenderer() const { return _spRenderer.Get(); }
    QELBitmapFont* BitmapFont() const { return _bitmapFont.Get(); }
    const std::vector<platform::Ref<platform::SpriteRenderer>>& AllSpRenderers() const
    {
        return _allRenderers;
    }

private:
    void Begin(CompleteCallback complete, TriggerCallback trigger);
    void PlayState(std::string_view name);

    // What the template doesn't name is taken from the object itself.
    platform::OptionalRef<platform::Animator> _animator;
    platform::OptionalRef<platform::Skeleton> _skeletonAnimation;
    platform::OptionalRef<platform::SpriteRenderer> _spRenderer;
    platform::OptionalRef<QELBitmapFont> _bitmapFont;
    platform::Ref<platform::Animator> _animation;
    platform::Ref<platform::Particles> _particle;

    // All those below the object, hidden ones too.
    std::vector<platform::Ref<platform::SpriteRenderer>> _allRenderers;
    std::vector<platform::Ref<platform::Particles>> _allParticles;
    std::vector<platform::Ref<AnimationSpriteHelper>> _spriteHelpers;

    std::string _animatorAnimationName;
    CompleteCallback _completeCallback;
    TriggerCallback _triggerCallback;
    platform::Subscription _ending;
};
}
