#include "events/celebrity/OfferTovelaEventStage.h"

#include "events/celebrity/PopupTovelaEventStage.h"
#include "events/celebrity/TovelaEventStageHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferTovelaEventStage)

void OfferTovelaEventStage::OnEnterLobby()
{
    if (TovelaEventStageHelper::IsFirstShow())
        return;
    QueuePopup(EEventPopup::TOVELA_STAGE);
    UserConfig::Instance().SetKey(TovelaEventStageHelper::ANNOUNCED_KEY, true);
}

void OfferTovelaEventStage::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupTovelaEventStage>();
}
}
