#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"

#include <functional>

namespace game
{
// Plays the clips of the button for the attack points, on its own object. Those named "Complete" are never
// cut short by another.
class AnimAttackPointButton final : public QELBehaviour
{
public:
    // The names are those of the clips.
    NAMED_MEMBER_ENUM(EAttackPointAnim, uint8_t, None, IGBlitzBottomUI_idle1, IGBlitzBottomUI_idle2,
                      IGBlitzBottomUI_idle3, IGBlitzBottomUI_hit, IGBlitzBottomUI_hit2,
                      IGBlitzBottomUI_Complete1, IGBlitzBottomUI_Complete2);

    // Unless forced it is refused while another plays. Which idle clip follows is up to the
    // points. `onEnd` is called if it plays to its end.
    void PlayAnim(int percent, EAttackPointAnim anim, bool isForced = true, std::function<void()> onEnd = {});
    bool IsPlaying() const { return _current != EAttackPointAnim::None; }

    std::function<void()> OnChangeSprite; // The gauge may take its other colour.
    void OnChangeSpriteComplete();        // Called by clips, and at their ends.

    void OnDisabled() override { _current = EAttackPointAnim::None; }

    // ---- Given by the interface, not used by the game
    EAttackPointAnim CurrentPlayingAnim() const { return _current; }

private:
    platform::Routine Co_PlayAnim(EAttackPointAnim anim, std::function<void()> onEnd);

    EAttackPointAnim _current = EAttackPointAnim::None;
    platform::RoutineHandle _playing;
};
}
