#pragma once

#include "xpromo/popup/CellCrossPromotionInfo.h"
#include "xpromo/statics/SpecialOffer.h"

namespace game::CrossPromotion
{
class PromotionLabel;
class PromotionTimer;

// The special offer, in the first place of the popup.
class CellCrossPromotionInfoEvent final : public CellCrossPromotionInfo
{
public:
    void SetEventData(const SpecialOffer& offer, const std::function<void()>& onTimerEnd);

private:
    platform::Ref<PromotionLabel> Event;
    platform::Ref<PromotionTimer> TimeBack;
};
}
