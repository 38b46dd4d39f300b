#pragma once

#include "events/icons/EventIcon.h"
#include "server/statics/events/EEventID.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The icon of the top league, which leaves when the season is over.
class OfferTopLeague final : public EventIcon
{
public:
    OfferTopLeague() : EventIcon(ESideUIType::TOPLEAGUE, EEventID::TOP_LEAGUE) {}

    void OnCreated() override;
    void OnFrame() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Skeleton> ANI_Box;
};
}
