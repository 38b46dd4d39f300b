/*
 * Icon that opens the star collector popup and plays an idle motion by chance. Every second it
 * also checks for a waiting reward.
 */
#include "events/stars/OfferStarCollector.h"

#include "events/stars/PopupStarCollector.h"
#include "events/stars/StarCollectorHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "shell/due/Due.h"

namespace game
{
FIELDS(OfferStarCollector, ANI_Star)

void OfferStarCollector::OnCreated()
{
    EventIcon::OnCreated();
    IdleByChance(*ANI_Star);
}

void OfferStarCollector::OnNewSecond()
{
    EventIcon::OnNewSecond();
    // Repeats each second for as long as the reward waits, not just once.
    if (StarCollectorHelper::IsRewardWaiting())
        Due::AskAgain();
}

void OfferStarCollector::OnButtonEvent(platform::Button&)
{
    PopupManager::Instance().ShowUnlessOpen<PopupStarCollector>();
}
}
