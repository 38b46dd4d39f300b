#include "puzzle/effects/skills/IGSkillRemoveEffect.h"

#include "puzzle/effects/IGMono.h"

namespace game
{
platform::Routine IGSkillRemoveEffect::Co_PlayEffect(RequestRemoveEffect request)
{
    request.Dispose(Mono().SharedIndexBuffer());
    co_return;
}
}
