#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/data/TimeSpan.h"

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
    void UpdateUI(platform::TimeSpan left);

private:
    platform::Ref<platform::Label> TXT_Timer; // Shown on the last day.
    platform::Ref<platform::Label> TXT_Day;
};
}
