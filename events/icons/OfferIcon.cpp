#include "events/icons/OfferIcon.h"

#include "framework/core/math/QELMath.h"
#include "framework/core/news/ObserverManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/time/TimeManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "server/statics/events/HomeIcon.h"
#include "shell/lobby/Lobby.h"

namespace game
{
FIELDS(OfferIcon, kind)

namespace
{
std::string DrawIdleClip()
{
    platform::Generator generator(static_cast<int>(TimeManager::GetUnixTimeStampServerNow() / 1000));
    return "idle" + QELMath::GetWeightedRandom<std::string>({{"1", 70}, {"2", 30}}, generator);
}
}

void OfferIcon::SetSideUIInfo()
{
    if (const auto place = ServerStatics::HomeIcon::GetHomeDataType(kind))
    {
        _sortNum = place->order;
        _isLeft = place->position != 0;
    }
}

void OfferIcon::AskForRemoval() const
{
    ObserverManager::it().Dispatch(EObserverEventKey::UI_UPDATE_HOME_SIDE_UI,
                                   QELCommon::Hash("sideUI", kind));
}

void OfferIcon::QueuePopup(EEventPopup popup)
{
    if (Lobby* lobby = Lobby::Instance())
        lobby->showEventPopupList.push_back(popup);
}

void OfferIcon::IdleByChance(platform::Skeleton& figure)
{
    figure.Ends().Subscribe(figure,
                            [&figure](const platform::SkeletonEnd&) { figure.Play(DrawIdleClip(), false); });
    figure.Play("idle1", false);
}
}
