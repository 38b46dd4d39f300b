#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/sound/Voice.h"

#include <vector>

namespace platform
{
class AudioChannel;
struct Samples;

// The sound device of a world. It is opened when it is first needed.
class Sounds final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::DRAWING;

    static Sounds& Current();
    void UseDevice(std::unique_ptr<SoundDevice> device); // Used by the channels that are made from now on.
    // Hands a short clip to the device now, so that its first start costs no more than later ones.
    void Prepare(const AudioClip& clip, const Samples& unpacked);
    // The device forgets a clip that isn't heard, until it is played again.
    void Unload(const AudioClip& clip);
    // Called before a clip ends: the channels and the device let go of it.
    void Release(const AudioClip& clip);

    void Run() override;

private:
    friend class AudioChannel;
    const std::shared_ptr<SoundDevice>& Device();

    std::shared_ptr<SoundDevice> _device;
    std::vector<AudioChannel*> _channels;
};
}
