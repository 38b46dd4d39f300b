#pragma once

#include "events/icons/EventIcon.h"

namespace game
{
// An icon with a figure that moves all the time.
class FigureIcon : public EventIcon
{
public:
    using EventIcon::EventIcon;

    void SetUI() override;

private:
    platform::Ref<platform::Skeleton> ANI_Skeleton;
};
}
