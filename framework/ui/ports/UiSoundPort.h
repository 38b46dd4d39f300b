#pragma once

#include "platform/device/Port.h"

#include <string_view>

namespace game
{
// The sounds of buttons, popups and flying rewards.
class UiSoundPort : public platform::Port<UiSoundPort>
{
public:
    virtual void Play(std::string_view clip, std::string_view group) {}
};
}
