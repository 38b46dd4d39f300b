/*
 * Adds to the offer's cell what the other cells lack, a badge and a running timer; the common part
 * is filled by the base's SetInfo.
 */
#include "xpromo/popup/CellCrossPromotionInfoEvent.h"

#include "platform/scene/template/Fields.h"
#include "xpromo/widgets/PromotionLabel.h"
#include "xpromo/widgets/PromotionTimer.h"

namespace game::CrossPromotion
{
FIELDS(CellCrossPromotionInfoEvent, Event, TimeBack)

void CellCrossPromotionInfoEvent::SetEventData(const SpecialOffer& offer,
                                               const std::function<void()>& onTimerEnd)
{
    Event->Show(offer.badge_label);
    TimeBack->Run(offer, onTimerEnd);
}
}
