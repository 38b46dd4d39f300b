#pragma once

#include "platform/scene/FrameSystem.h"
#include "platform/sound/Voice.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class Sounds;

// One of the places at which a sound can play. What is set here holds until the next clip starts.
class AudioChannel
{
public:
    const AudioClip* Clip() const { return _clip; } // the one played last
    const std::string& Group() const { return _group; }
    bool IsPlaying() const { return _clip && (_isPending || _voice->IsPlaying()); }
    bool IsPaused() const { return _paused; }

    void Stop();
    void Pause();
    void Resume(); // where it was paused

    void SetVolume(float volume); // 0 to 1
    void SetMute(bool mute);      // the sound goes on unheard
    void SetPan(float pan);       // -1 left, 1 right
    void SetPitch(float pitch);   // 2 is an octave up, and twice as fast
    void SetLoop(bool loop);
    float Volume() const { return _volume; }

private:
    friend class Sounds;

    void Start(const AudioClip& clip, std::string_view group, bool loop);
    void StartWhenReady();
    void RefreshGain();

    Sounds* _sounds = nullptr;
    std::unique_ptr<Voice> _voice;
    const AudioClip* _clip = nullptr;
    std::string _group;
    float _volume = 1;
    bool _mute = false;
    bool _loop = false;
    bool _paused = false;
    bool _isPending = false; // the clip is still being unpacked
};

// All that is heard. Channels belong to groups ("bgm", "sfx") that are turned down and muted as one.
//
//   Sounds::Current().Play(AudioClip::Load("Sound/sfx/sfx_button"));
class Sounds final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::DRAWING;
    static constexpr int CHANNELS = 32;

    static Sounds& Current();
    Sounds();
    ~Sounds() override;
    void UseDevice(std::unique_ptr<SoundDevice> device); // stops all

    // None when there is no clip or every channel is busy.
    AudioChannel* Play(const AudioClip* clip, std::string_view group = "sfx", bool loop = false);
    void Stop(const AudioClip* clip);
    void StopGroup(std::string_view group);
    void StopAll();

    void SetVolume(std::string_view group, float volume);
    void SetMute(std::string_view group, bool mute);
    bool IsMuted(std::string_view group) const;
    float GainOf(std::string_view group) const; // 0 while muted

    std::vector<AudioChannel>& Channels() { return _channels; }

    void Run() override;

private:
    struct GroupState
    {
        float volume = 1;
        bool mute = false;
    };

    template <class Condition>
    void StopIf(Condition condition);
    void RefreshGroup(std::string_view group);

    std::unique_ptr<SoundDevice> _device;
    std::vector<AudioChannel> _channels;
    std::map<std::string, GroupState, std::less<>> _groups;
};
}
