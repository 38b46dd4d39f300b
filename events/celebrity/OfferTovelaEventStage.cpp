#include "events/celebrity/OfferTovelaEventStage.h"

#include "events/celebrity/PopupTovelaEventStage.h"
#include "events/celebrity/TovelaEventStageHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferTovelaEventStage, ANI_Skeleton)

void OfferTovelaEventStage::OnCreated()
{
    EventIcon::OnCreated();
    _staticData = TovelaEventStageHelper::GetEnableEventData();
    CountDown();
}

void OfferTovelaEventStage::OnEnterLobby()
{
    if (TovelaEventStageHelper::IsFirstShow())
        return;
    QueuePopup(EEventPopup::TOVELA_STAGE);
    UserConfig::Instance().SetKey(TovelaEventStageHelper::ANNOUNCED_KEY, true);
}

void OfferTovelaEventStage::SetUI()
{
    ANI_Skeleton->Play("idle1", true);
    CountDown();
}

void OfferTovelaEventStage::OnButtonEvent(platform::Button& button)
{
    PopupManager::Instance().ShowUnlessOpen<PopupTovelaEventStage>();
}
}
