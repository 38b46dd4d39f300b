/*
 * Play notes a clip and its delay, and StartWhenDue, called at once and then by Sounds::Run,
 * counts the delay down and starts the voice. The voice is made at the first Play, when the
 * channel also enters the list of Sounds. Until then the setters only store their values;
 * TellVoice hands them all over before each start.
 */
#include "platform/sound/AudioChannel.h"

#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"

#include <algorithm>

namespace platform
{
void AudioChannel::Play(const AudioClip& clip, float delay)
{
    if (!IsActive())
        return;
    if (!_voice)
        Open();
    // Must come before the new state is set, as Stop clears _isPending and _paused.
    Stop();
    _clip = &clip;
    _delay = delay;
    _isPending = true;
    StartWhenDue(0);
}

void AudioChannel::Open()
{
    Sounds& sounds = Sounds::Current();
    sounds._channels.push_back(this);
    _device = sounds.Device();
    _voice = _device->MakeVoice();
}

// No frames come while the program is away, so what is queued or dies away would be heard to its end.
void AudioChannel::OnPause(bool paused)
{
    if (_device)
        _device->SetPaused(paused);
}

void AudioChannel::OnDestroyed()
{
    // Open makes the voice and enters the channel in the list together, so without a voice there
    // is nothing to take out.
    if (!_voice)
        return;
    Stop();
    std::erase(Sounds::Current()._channels, this);
}

void AudioChannel::StartWhenDue(float passed)
{
    if (!_isPending || _paused)
        return;
    // A delay of 0.05 with frames of 0.02 leaves 0.03, 0.01 and then -0.01, so the sound starts in
    // the third frame.
    _delay -= passed;
    if (_delay > 0)
        return;
    _isPending = false;
    // Stop may have left the voice with a fresh source, which knows none of the settings.
    TellVoice();
    _voice->Start(*_clip, _loop);
}

void AudioChannel::Stop()
{
    _isPending = false;
    _paused = false;
    if (_voice)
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
    // If the pause fell into the delay, the voice has nothing to resume and the rest of the delay
    // runs on.
    if (_isPending)
        StartWhenDue(0);
    else
        _voice->Resume();
}

void AudioChannel::RemoveClip()
{
    Stop();
    _clip = nullptr;
}

void AudioChannel::SetVolume(float volume)
{
    _volume = std::clamp(volume, 0.0f, 1.0f);
    TellVoice();
}

void AudioChannel::SetMute(bool mute)
{
    _mute = mute;
    TellVoice();
}

void AudioChannel::SetPan(float pan)
{
    _pan = pan;
    TellVoice();
}

void AudioChannel::SetPitch(float pitch)
{
    _pitch = pitch;
    TellVoice();
}

void AudioChannel::SetLoop(bool loop)
{
    _loop = loop;
    TellVoice();
}

void AudioChannel::TellVoice()
{
    if (!_voice)
        return;
    _voice->SetGain(_mute ? 0 : _volume);
    _voice->SetPan(_pan);
    _voice->SetPitch(_pitch);
    _voice->SetLoop(_loop);
}
}
