/*
 * Writes the level into a label, so 12 reads "Lv. 12", and plays the intro clip. The completion
 * goes along with that clip; other states don't call it.
 */
#include "puzzle/hud/top/IGInfoUI.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(IGInfoUI, _txtStageNum)

void IGInfoUI::Refresh(int level)
{
    _txtStageNum->text = platform::Format("Lv. {0}", level);
}

platform::Routine IGInfoUI::Co_PlayAnimator(int state, Completion completion)
{
    if (state == PLAY_INTRO_ANIMATION)
        PlayAnimator("UI_info1_create1", std::move(completion));
    co_return;
}
}
