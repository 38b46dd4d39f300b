#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/sound/Voice.h"

namespace platform
{
// A place at which one sound at a time can play. What is set here holds for the following clips too.
//
//   object.Add<AudioChannel>().Play(*AudioClip::Load("Sound/sfx/sfx_button"));
class AudioChannel final : public Behaviour
{
public:
    void Play(const AudioClip& clip, float delay = 0);
    void Stop();
    void Pause();
    void Resume(); // Goes on where it was paused.
    void RemoveClip();

    const AudioClip* Clip() const { return _clip; } // The one played last.
    bool IsPlaying() const { return !_paused && (_isPending || (_voice && _voice->IsPlaying())); }
    bool IsPaused() const { return _paused; }

    void SetVolume(float volume); // 0 to 1
    void SetMute(bool mute);      // A muted sound goes on unheard.
    void SetPan(float pan);       // -1 left, 1 right
    void SetPitch(float pitch);   // 2 is an octave up, and twice as fast.
    void SetLoop(bool loop);
    float Volume() const { return _volume; }
    float Pitch() const { return _pitch; }
    bool IsMuted() const { return _mute; }

    void OnPause(bool paused) override;
    void OnDestroyed() override;

private:
    friend class Sounds;

    void Open();
    void StartWhenDue(float passed);
    void TellVoice();

    std::shared_ptr<SoundDevice> _device; // Outlives the voice.
    std::unique_ptr<Voice> _voice;
    const AudioClip* _clip = nullptr;
    float _delay = 0;
    float _volume = 1;
    float _pan = 0;
    float _pitch = 1;
    bool _mute = false;
    bool _loop = false;
    bool _paused = false;
    bool _isPending = false; // True while the delay runs.
};
}
