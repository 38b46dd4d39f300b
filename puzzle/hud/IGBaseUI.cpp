#include "puzzle/hud/IGBaseUI.h"

#include "framework/ui/effects/Effector.h"

namespace game
{
void IGBaseUI::PlayAnimator(int state, Callback complete)
{
    if (IsActive())
        StartRoutine(Co_PlayAnimator(state, std::move(complete)));
    else if (complete)
        complete();
}

void IGBaseUI::PlayAnimator(std::string_view name, Callback complete, std::function<void(int)> trigger)
{
    if (IsActive())
        Effector().PlayAnimator(name, std::move(complete), std::move(trigger));
    else if (complete)
        complete();
}
}
