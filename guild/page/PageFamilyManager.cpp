#include "guild/page/PageFamilyManager.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "platform/data/Text.h"
#include "platform/scene/template/Fields.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "shell/lobby/Lobby.h"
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
    Lobby::Instance()
        ->DidPageChanged()
        .Distinct()
        .Where([this](int page) { return page == PageIndex(PageType); })
        .Subscribe(*this, [](int) { SimpleLoading::Hide(true); });
}

void PageFamilyManager::CheckPageUnLock()
{
    OBJ_Lock->Show(UNLOCK_KEY);
}

// Those that wait for the player in the chat of a guild that he may enter.
int PageFamilyManager::WaitingMessages() const
{
    const ServerModel& model = ServerModel::Instance();
    const auto guild = model.family_info();
    const bool isOpen = LockCover::IsUnlocked(UNLOCK_KEY) && guild && guild->hasFamily() &&
                        platform::EqualsNoCase(model.GetUserFlag("FAM_OPERATIONAL_POLICY"), "true");
    return isOpen ? CheckEnableSpecialMessageCount() : 0;
}
}
