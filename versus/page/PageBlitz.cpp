#include "versus/page/PageBlitz.h"

#include "platform/scene/template/Fields.h"
#include "server/statics/service/ESystem.h"
#include "shell/pages/LockCover.h"

namespace game
{
FIELDS(PageBlitz, IMG_CloseBG)

void PageBlitz::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::BLITZ;
}

void PageBlitz::OnFirstFrame()
{
    WhenTurnedTo([] { ShowTopUI(true); });
}

void PageBlitz::CheckPageUnLock()
{
    IMG_CloseBG->Show(ESystem::BLITZ_UNLOCK_LEVEL);
}
}
