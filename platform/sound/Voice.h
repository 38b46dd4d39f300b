#pragma once

#include <memory>

namespace platform
{
class AudioClip;
struct Samples;

// Plays one clip at a time on the sound device, or pretends to.
class Voice
{
public:
    virtual ~Voice() = default;

    virtual void Start(const AudioClip& clip, bool loop) = 0;
    virtual void Stop() = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
    virtual bool IsPlaying() const = 0; // True if it is neither paused nor finished.
    virtual void Feed() {}              // Called each frame to keep a long clip going.

    virtual void SetGain(float gain) = 0;
    virtual void SetPan(float pan) = 0;
    virtual void SetPitch(float pitch) = 0;
    virtual void SetLoop(bool loop) = 0;
};

// Makes voices on the machine's sound device; silent ones, which take their time all the same,
// where there is none.
class SoundDevice
{
public:
    virtual ~SoundDevice() = default;
    virtual std::unique_ptr<Voice> MakeVoice() = 0;
    virtual void Release(const AudioClip& clip) {} // Called when no voice plays the clip any more.
    // Without this call the clip's first start has to do the work.
    virtual void Prepare(const AudioClip& clip, const Samples& unpacked) {}
    virtual void SetPaused(bool paused) {} // Halts all that sounds, and lets it go on from there.

    static std::unique_ptr<SoundDevice> Open();
    static std::unique_ptr<SoundDevice> Silent();
};
}
