#include "versus/page/PageBlitz.h"

#include "platform/scene/template/Fields.h"
#include "server/statics/service/ESystem.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/LockCover.h"
#include "versus/ports/LessonPort.h"

namespace game
{
FIELDS(PageBlitz, IMG_CloseBG)

PageBlitz* PageBlitz::Instance()
{
    Lobby* lobby = Lobby::Instance();
    return lobby ? dynamic_cast<PageBlitz*>(&lobby->PageOf(EPageType::BLITZ)) : nullptr;
}

bool PageBlitz::CheckTutorial()
{
    for (int id = LessonPort::FIRST; id <= LessonPort::LAST_REQUIRED; ++id)
    {
        if (!LessonPort::Current().IsClearTutorial(id))
            return false;
    }
    return true;
}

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
