/*
 * Holds a world's sound device and the channels that have opened a voice on it, and drives them
 * each frame. Channels share ownership of the device, so a replaced one lives on while they use
 * it. Before a clip's buffer is released, the channels holding the clip are stopped.
 */
#include "platform/sound/Sounds.h"

#include "platform/scene/World.h"
#include "platform/sound/AudioChannel.h"
#include "platform/sound/AudioClip.h"
#include "platform/time/Time.h"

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

void Sounds::Prepare(const AudioClip& clip, const Samples& unpacked)
{
    Device()->Prepare(clip, unpacked);
}

void Sounds::Unload(const AudioClip& clip)
{
    // A paused channel counts too, as it may go on with the clip.
    const auto plays = [&](const AudioChannel* channel)
    { return channel->Clip() == &clip && (channel->IsPlaying() || channel->IsPaused()); };
    if (!_device || std::ranges::any_of(_channels, plays))
        return;
    for (AudioChannel* channel : _channels)
    {
        if (channel->Clip() == &clip)
            channel->Stop(); // The channel may still hold what it has played to the end.
    }
    _device->Release(clip);
}

const std::shared_ptr<SoundDevice>& Sounds::Device()
{
    if (!_device)
        _device = SoundDevice::Open();
    return _device;
}

void Sounds::Release(const AudioClip& clip)
{
    for (AudioChannel* channel : _channels)
    {
        if (channel->Clip() == &clip)
            channel->RemoveClip();
    }
    if (_device)
        _device->Release(clip);
}

void Sounds::Run()
{
    for (AudioChannel* channel : _channels)
    {
        // Comes before Feed, so a clip that is due starts in this frame. Listed channels have a
        // voice, because Open makes both.
        channel->StartWhenDue(Time::UnscaledDelta());
        channel->_voice->Feed();
    }
}
}
