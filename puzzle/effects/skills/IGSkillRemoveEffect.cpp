#include "puzzle/effects/skills/IGSkillRemoveEffect.h"

namespace game
{
// Without these answers its cell would stay busy for good.
platform::Routine IGSkillRemoveEffect::Co_Remove()
{
    PostStart(Target(), Info());
    co_await platform::NextFrame();
    PostTrigger(Target());
    co_await platform::NextFrame();
    PostComplete(Target());
}
}
