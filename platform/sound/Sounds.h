#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/sound/Voice.h"

#include <vector>

namespace platform
{
class AudioChannel;

// The sound device of a world. It is opened when the first channel needs it.
class Sounds final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::DRAWING;

    static Sounds& Current();
    void UseDevice(std::unique_ptr<SoundDevice> device); // for the channels that are made from now on

    void Run() override;

private:
    friend class AudioChannel;

    std::shared_ptr<SoundDevice> _device;
    std::vector<AudioChannel*> _channels;
};
}
