/*
 * Stands in for sound by keeping time: a voice adds up how many seconds of its clip would have
 * been heard and reports its end accordingly. _played holds what was counted up to _since, and
 * Played adds the time since then while the voice runs.
 */
#include "platform/sound/AudioClip.h"
#include "platform/sound/Voice.h"
#include "platform/time/Clock.h"

namespace platform
{
namespace
{
class SilentVoice final : public Voice
{
public:
    void Start(const AudioClip& clip, bool loop) override
    {
        _length = clip.Length();
        _played = 0;
        _loop = loop;
        Resume();
    }
    void Stop() override
    {
        Pause();
        // Set after Pause, which writes the time reached into _played.
        _played = _length;
    }
    void Pause() override
    {
        // Read before _runs is cleared, or the time since the last start would be lost.
        _played = Played();
        _runs = false;
    }
    void Resume() override
    {
        _since = Clock::Current().Seconds();
        _runs = true;
    }
    bool IsPlaying() const override { return _runs && (_loop || Played() < _length); }

    void SetGain(float) override {}
    void SetPan(float) override {}
    void SetPitch(float pitch) override
    {
        // The time so far is counted at the old pitch: 2 seconds at pitch 1, then 3 at pitch 2,
        // make 8.
        _played = Played();
        _since = Clock::Current().Seconds();
        _pitch = pitch;
    }
    void SetLoop(bool loop) override { _loop = loop; }

private:
    double Played() const
    {
        return _runs ? _played + (Clock::Current().Seconds() - _since) * _pitch : _played;
    }

    double _length = 0;
    double _played = 0;
    double _since = 0;
    float _pitch = 1;
    bool _loop = false;
    bool _runs = false;
};

class SilentDevice final : public SoundDevice
{
public:
    std::unique_ptr<Voice> MakeVoice() override { return std::make_unique<SilentVoice>(); }
};
}

std::unique_ptr<SoundDevice> SoundDevice::Silent()
{
    return std::make_unique<SilentDevice>();
}
}
