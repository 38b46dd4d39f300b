/*
 * Looks up an icon's place at the side of the home page and lets a figure draw a new clip whenever
 * one ends.
 */
#include "events/icons/OfferIcon.h"

#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "server/statics/events/HomeIcon.h"
#include "shell/home/RestingClip.h"

namespace game
{
FIELDS(OfferIcon, kind)

void OfferIcon::SetSideUIInfo()
{
    if (const auto place = ServerStatics::HomeIcon::GetHomeDataType(kind))
    {
        // Without a row the icon keeps order -1 and doesn't count as left.
        _sortNum = place->order;
        _isLeft = place->position != 0;
    }
}

void OfferIcon::IdleByChance(platform::Skeleton& figure)
{
    constexpr int USUALLY = 70;
    figure.Ends().Subscribe(figure, [&figure](const platform::SkeletonEnd&)
                            { figure.Play(DrawRestingClip(USUALLY), false); });
    figure.Play("idle1", false);
}
}
