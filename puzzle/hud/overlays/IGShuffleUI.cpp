/*
 * Shows a banner with a sound and one run of a skeleton clip. PrevOpen ties the end of that clip
 * to Hide, so Co_PlayAnimator starts the clip and returns without waiting for it.
 */
#include "puzzle/hud/overlays/IGShuffleUI.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "puzzle/view/Sounds.h"

namespace game
{
FIELDS(IGShuffleUI, _txtMain, _spineRoot)

void IGShuffleUI::PrevOpen()
{
    _spineRoot->Ends().Subscribe(*this, [this](const platform::SkeletonEnd&) { Hide(); });
}

void IGShuffleUI::SetText(bool isBySkill)
{
    _txtMain->text =
        ProjectExtensions::Locale(isBySkill ? "POPUP_INGAME_SKILL_SHUFFLE" : "POPUP_INGAME_SHUFFLE");
}

platform::Routine IGShuffleUI::Co_PlayAnimator(int state, Completion)
{
    if (state == SHOW)
    {
        PlaySfx("sfx_shuffle");
        _spineRoot->SetEnabled(true);
        // Not looped, since the end of the clip is what closes the banner.
        _spineRoot->Play("idle", false);
    }
    else if (state == HIDE)
    {
        Hide();
    }
    co_return;
}
}
