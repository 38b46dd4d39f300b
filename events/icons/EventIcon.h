#pragma once

#include "events/icons/OfferIcon.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "platform/data/TimeSpan.h"

namespace platform
{
class Label;
}

namespace game
{
class OfferTimer;

// An icon that the hub knows: it draws the time that its event has left once a second, and hears when the
// player arrives. When it goes is not for the icon to say, so it may outlive its event by a second. In its
// template stand an OfferTimer called _timeText, and TXT_End for the time in which rewards can still be
// taken.
class EventIcon : public OfferIcon, public BaseController, public ISecondUpdatable
{
public:
    EventIcon(ESideUIType iconKind, int eventId) : OfferIcon(iconKind), _eventId(eventId) {}

    void OnCreated() override; // Joins the hub, which forgets it when it is destroyed.
    void SetUI() override { CountDown(); }
    void OnNewSecond() override { CountDown(); }

protected:
    virtual void CountDown();
    void ShowTimeLeft(platform::TimeSpan left);

private:
    void ShowEnded();

    const int _eventId;
    platform::Ref<OfferTimer> _timeText;
    platform::Ref<platform::Label> TXT_End;
};
}
