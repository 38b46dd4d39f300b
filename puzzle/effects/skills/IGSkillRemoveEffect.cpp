#include "puzzle/effects/skills/IGSkillRemoveEffect.h"

#include "puzzle/view/TileDisplayObject.h"

namespace game
{
// Without these answers its cell would stay busy for good.
platform::Routine IGSkillRemoveEffect::Co_Remove()
{
    const int layers = Target().TypeValue();
    PostStart(Target(), Info());
    co_await platform::NextFrame();
    PostTrigger(Target());
    co_await platform::NextFrame();
    if (Target().TypeValue() < layers)
        Target().Look().DrawType(ETileDrawType::IDLE);
    PostComplete(Target());
}
}
