#include "platform/sound/Sounds.h"

#include "platform/scene/World.h"
#include "platform/sound/AudioChannel.h"
#include "platform/time/Time.h"
#include "platform/sound/AudioClip.h"

namespace platform
{
Sounds& Sounds::Current()
{
    return World::Current().System<Sounds>();
}

void Sounds::UseDevice(std::unique_ptr<SoundDevice> device)
{
    _device = std::move(device);
}

void Sounds::Prepare(const AudioClip& clip)
{
    if (clip.IsReady())
        Device()->Prepare(clip);
}

const std::shared_ptr<SoundDevice>& Sounds::Device()
{
    if (!_device)
        _device = SoundDevice::Open();
    return _device;
}

void Sounds::Run()
{
    for (AudioChannel* channel : _channels)
        channel->StartWhenDue(Time::UnscaledDelta());
}
}
