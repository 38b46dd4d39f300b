/*
 * Runs the side icon of the package offer: an idling box, the time left, and a tap that opens the
 * popup.
 */
#include "events/packages/OfferOpenPackage.h"

#include "events/packages/OpenPackageHelper.h"
#include "events/packages/PopupOpenPackage.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(OfferOpenPackage, ANI_Box)

void OfferOpenPackage::OnFirstFrame()
{
    IdleByChance(*ANI_Box);
}

void OfferOpenPackage::CountDown()
{
    // Measured to the end that the user flag holds, so it needs days that have begun.
    ShowTimeLeft(OpenPackageHelper::GetRemainTime());
}

void OfferOpenPackage::OnButtonEvent(platform::Button& button)
{
    // PopupOpenPackage reports this source when it opens.
    PopupManager::Instance().Show<PopupOpenPackage>({}, {},
                                                    QELCommon::Hash(PopupOpenPackage::KEY_FROM, "OfferOpen"));
}
}
