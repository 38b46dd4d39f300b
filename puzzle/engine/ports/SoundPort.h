#pragma once

#include "platform/device/Port.h"

#include <string_view>

namespace game
{
class SoundPort : public platform::Port<SoundPort>
{
public:
    // Once, on a free channel of the group ("sfx" or "bgm").
    virtual void Play(std::string_view clip, std::string_view group = "sfx") {}
    virtual void SetMuteSFX(bool mute) {}
};
}
