#pragma once

#include "events/icons/OfferIcon.h"

namespace game
{
// Shows for as long as today's boxes wait.
class OfferAttend final : public OfferIcon
{
public:
    OfferAttend() : OfferIcon(ESideUIType::ATTEND) {}

    void OnFirstFrame() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Box;
};
}
