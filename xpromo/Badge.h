#pragma once

#include "platform/scene/Behaviour.h"
#include "xpromo/statics/SpecialOffer.h"

#include <functional>

namespace game::CrossPromotion
{
// Leads from the home page to the promotions. It has none to show.
class Badge final : public platform::Behaviour
{
public:
    using EVENT = std::function<void()>;

    void SetInfo(const EVENT& onButtonClicked, const EVENT& onTimerEnd, const RowPtr<SpecialOffer>& spOffer)
    {
    }
};
}
