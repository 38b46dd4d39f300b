#include "guild/page/PageFamilyManager.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/scene/LobbyScene.h"
#include "platform/scene/template/Fields.h"
#include "shell/pages/LockCover.h"

namespace game
{
FIELDS(PageFamilyManager, OBJ_Lock)

void PageFamilyManager::OnCreated()
{
    Page::OnCreated();
    PageType = EPageType::FAMILY;
}

// The lobby leaves the loading overlay to this page, which has nothing to load.
void PageFamilyManager::OnFirstFrame()
{
    WhenTurnedTo([] { ShowTopUI(true); });
    LobbyScene::Instance()
        ->DidPageChanged()
        .Distinct()
        .Where([this](int page) { return page == PageIndex(PageType); })
        .Subscribe(*this, [](int) { SimpleLoading::Hide(true); });
}

void PageFamilyManager::CheckPageUnLock()
{
    OBJ_Lock->Show(UNLOCK_KEY);
}
}
