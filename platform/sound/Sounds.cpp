#include "platform/sound/Sounds.h"

#include "platform/scene/World.h"
#include "platform/sound/AudioClip.h"

#include <algorithm>

namespace platform
{
void AudioChannel::Start(const AudioClip& clip, std::string_view group, bool loop)
{
    _voice->Stop();
    _clip = &clip;
    _group = group;
    _loop = loop;
    _paused = false;
    _isPending = true;
    _mute = false;
    SetVolume(1);
    SetPan(0);
    SetPitch(1);
    StartWhenReady();
}

void AudioChannel::StartWhenReady()
{
    if (!_isPending || _paused || !_clip->IsReady())
        return;
    _isPending = false;
    _voice->Start(*_clip, _loop);
}

void AudioChannel::Stop()
{
    _isPending = false;
    _paused = false;
    _voice->Stop();
}

void AudioChannel::Pause()
{
    if (!IsPlaying())
        return;
    _paused = true;
    _voice->Pause();
}

void AudioChannel::Resume()
{
    if (!std::exchange(_paused, false))
        return;
    if (_isPending)
        StartWhenReady();
    else
        _voice->Resume();
}

void AudioChannel::SetVolume(float volume)
{
    _volume = std::clamp(volume, 0.0f, 1.0f);
    RefreshGain();
}

void AudioChannel::SetMute(bool mute)
{
    _mute = mute;
    RefreshGain();
}

void AudioChannel::RefreshGain()
{
    _voice->SetGain(_mute ? 0 : _volume * _sounds->GainOf(_group));
}

void AudioChannel::SetPan(float pan)
{
    _voice->SetPan(pan);
}

void AudioChannel::SetPitch(float pitch)
{
    _voice->SetPitch(pitch);
}

void AudioChannel::SetLoop(bool loop)
{
    _loop = loop;
    _voice->SetLoop(loop);
}

Sounds& Sounds::Current()
{
    return World::Current().System<Sounds>();
}

Sounds::Sounds() : _channels(CHANNELS)
{
    UseDevice(SoundDevice::Open());
}

// Voices end before the device that made them.
Sounds::~Sounds()
{
    _channels.clear();
}

void Sounds::UseDevice(std::unique_ptr<SoundDevice> device)
{
    for (AudioChannel& channel : _channels)
    {
        channel._sounds = this;
        channel._voice = device->MakeVoice();
        channel._isPending = false;
        channel._paused = false;
    }
    _device = std::move(device);
}

AudioChannel* Sounds::Play(const AudioClip* clip, std::string_view group, bool loop)
{
    const auto isFree = [](const AudioChannel& channel)
    { return !channel.IsPlaying() && !channel.IsPaused(); };
    const auto free = std::ranges::find_if(_channels, isFree);
    if (!clip || free == _channels.end())
        return nullptr;
    free->Start(*clip, group, loop);
    return &*free;
}

template <class Condition>
void Sounds::StopIf(Condition condition)
{
    for (AudioChannel& channel : _channels)
    {
        if (channel.Clip() && condition(channel))
            channel.Stop();
    }
}

void Sounds::Stop(const AudioClip* clip)
{
    StopIf([clip](const AudioChannel& channel) { return channel.Clip() == clip; });
}

void Sounds::StopGroup(std::string_view group)
{
    StopIf([group](const AudioChannel& channel) { return channel.Group() == group; });
}

void Sounds::StopAll()
{
    StopIf([](const AudioChannel&) { return true; });
}

void Sounds::SetVolume(std::string_view group, float volume)
{
    _groups[std::string(group)].volume = std::clamp(volume, 0.0f, 1.0f);
    RefreshGroup(group);
}

void Sounds::SetMute(std::string_view group, bool mute)
{
    _groups[std::string(group)].mute = mute;
    RefreshGroup(group);
}

void Sounds::RefreshGroup(std::string_view group)
{
    for (AudioChannel& channel : _channels)
    {
        if (channel.Group() == group)
            channel.RefreshGain();
    }
}

bool Sounds::IsMuted(std::string_view group) const
{
    const auto state = _groups.find(group);
    return state != _groups.end() && state->second.mute;
}

float Sounds::GainOf(std::string_view group) const
{
    const auto state = _groups.find(group);
    if (state == _groups.end())
        return 1;
    return state->second.mute ? 0 : state->second.volume;
}

void Sounds::Run()
{
    for (AudioChannel& channel : _channels)
        channel.StartWhenReady();
}
}
