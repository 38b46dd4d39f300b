#pragma once

#include "events/icons/OfferIcon.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "server/statics/events/Events.h"

namespace platform
{
class Label;
}

namespace game
{
class OfferTimer;

// An icon that the hub knows: it counts down once a second, and hears when the player arrives. In its
// template stand an OfferTimer called _timeText, and TXT_End for the time in which rewards can still be
// taken.
class EventIcon : public OfferIcon, public BaseController, public ISecondUpdatable
{
public:
    using OfferIcon::OfferIcon;

    void OnCreated() override; // joins the hub, which forgets it when it is destroyed
    void OnNewSecond() override { CountDown(); }

protected:
    // To the end of its event; then asks for removal once that has gone from the screen.
    void CountDown();
    void ShowTimeLeft(platform::TimeSpan left);
    void ShowEnded();

    ServerStatics::RowPtr<ServerStatics::Events> _staticData; // without it nothing is counted
    platform::Ref<OfferTimer> _timeText;
    platform::Ref<platform::Label> TXT_End;
};
}
