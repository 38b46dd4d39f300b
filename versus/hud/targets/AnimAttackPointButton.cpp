/*
 * Decides whether a clip may start, then follows it to its end. PlayAnim checks the request
 * against _current and starts Co_PlayAnim, which holds _current for the length of the clip and
 * then tells the listeners.
 */
#include "versus/hud/targets/AnimAttackPointButton.h"

#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Animator;

FIELDS(AnimAttackPointButton, OnChangeSpriteComplete)

void AnimAttackPointButton::PlayAnim(int percent, EAttackPointAnim anim, bool isForced,
                                     std::function<void()> onEnd)
{
    if (!IsActive())
        return;
    Animator& animator = *GetComponent<Animator>();
    // Set before the checks, so the animator gets the new percentage even if the clip is refused.
    animator.SetNumber("percent", static_cast<float>(percent));
    const bool isComplete = _current == EAttackPointAnim::IGBlitzBottomUI_Complete1 ||
                            _current == EAttackPointAnim::IGBlitzBottomUI_Complete2;
    if (isComplete || (IsPlaying() && !isForced) || !animator.Clips().Find(platform::EnumName(anim)))
        return;
    // Ends the wait for the clip before it, whose onEnd is then never called.
    _playing.Stop();
    _playing = StartRoutine(Co_PlayAnim(anim, std::move(onEnd)));
}

platform::Routine AnimAttackPointButton::Co_PlayAnim(EAttackPointAnim anim, std::function<void()> onEnd)
{
    Animator& animator = *GetComponent<Animator>();
    _current = anim;
    animator.Play(platform::EnumName(anim));
    co_await platform::Seconds(animator.LastLength());
    // Cleared ahead of the callbacks, so that IsPlaying is already false when they run.
    _current = EAttackPointAnim::None;
    OnChangeSpriteComplete();
    if (onEnd)
        onEnd();
}

void AnimAttackPointButton::OnChangeSpriteComplete()
{
    if (OnChangeSprite)
        OnChangeSprite();
}
}
