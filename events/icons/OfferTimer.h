#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/data/TimeSpan.h"

#include <cstdint>

namespace platform
{
class Label;
}

namespace game
{
// The countdown below an icon.
class OfferTimer final : public QelUI
{
public:
    // To the nearest second: an event with less than half of one left is over.
    static int64_t WholeSeconds(platform::TimeSpan left);

    void UpdateUI(platform::TimeSpan left);

private:
    platform::Ref<platform::Label> TXT_Timer; // for the last day
    platform::Ref<platform::Label> TXT_Day;
};
}
