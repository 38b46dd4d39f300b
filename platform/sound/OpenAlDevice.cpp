#include "platform/device/Log.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Voice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <unordered_map>

namespace platform
{
namespace
{
constexpr float LOWEST_PITCH = 0.01f;
// An unlucky sum of loud sounds is turned down, not cut off.
constexpr ALCint LIMITED[]{ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};

class OpenAlDevice final : public SoundDevice
{
public:
    explicit OpenAlDevice(ALCdevice* device) : _device(device), _context(alcCreateContext(device, LIMITED))
    {
        alcMakeContextCurrent(_context);
    }
    ~OpenAlDevice() override
    {
        for (const auto& [clip, buffer] : _buffers)
            alDeleteBuffers(1, &buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(_context);
        alcCloseDevice(_device);
    }

    std::unique_ptr<Voice> MakeVoice() override;
    void Release(const AudioClip& clip) override
    {
        if (const auto buffer = _buffers.extract(&clip))
            alDeleteBuffers(1, &buffer.mapped());
    }
    void Prepare(const AudioClip& clip) override { BufferOf(clip); }

    ALuint BufferOf(const AudioClip& clip)
    {
        const auto [place, isNew] = _buffers.try_emplace(&clip, 0);
        if (isNew)
        {
            const Samples& samples = clip.GetSamples();
            alGenBuffers(1, &place->second);
            alBufferData(place->second, samples.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16,
                         samples.values.data(), static_cast<ALsizei>(samples.values.size() * sizeof(int16_t)),
                         samples.rate);
        }
        return place->second;
    }

private:
    ALCdevice* _device;
    ALCcontext* _context;
    std::unordered_map<const AudioClip*, ALuint> _buffers;
};

class OpenAlVoice final : public Voice
{
public:
    explicit OpenAlVoice(OpenAlDevice& device) : _device(device)
    {
        alGenSources(1, &_source);
        alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
    }
    ~OpenAlVoice() override { alDeleteSources(1, &_source); }

    void Start(const AudioClip& clip, bool loop) override
    {
        Stop();
        alSourcei(_source, AL_BUFFER, static_cast<ALint>(_device.BufferOf(clip)));
        SetLoop(loop);
        alSourcePlay(_source);
    }
    void Stop() override
    {
        alSourceStop(_source);
        alSourcei(_source, AL_BUFFER, AL_NONE);
    }
    void Pause() override { alSourcePause(_source); }
    void Resume() override { alSourcePlay(_source); }
    bool IsPlaying() const override
    {
        ALint state = 0;
        alGetSourcei(_source, AL_SOURCE_STATE, &state);
        return state == AL_PLAYING;
    }

    void SetGain(float gain) override { alSourcef(_source, AL_GAIN, gain); }
    void SetPan(float pan) override
    {
        const float side = std::clamp(pan, -1.0f, 1.0f);
        // Only a sound with a place can move aside; in the middle, stereo stays as it is.
        alSourcei(_source, AL_SOURCE_SPATIALIZE_SOFT, side == 0 ? AL_AUTO_SOFT : AL_TRUE);
        alSource3f(_source, AL_POSITION, side, 0, -std::sqrt(1 - side * side));
    }
    void SetPitch(float pitch) override { alSourcef(_source, AL_PITCH, std::max(pitch, LOWEST_PITCH)); }
    void SetLoop(bool loop) override { alSourcei(_source, AL_LOOPING, loop ? AL_TRUE : AL_FALSE); }

private:
    OpenAlDevice& _device;
    ALuint _source = 0;
};

std::unique_ptr<Voice> OpenAlDevice::MakeVoice()
{
    return std::make_unique<OpenAlVoice>(*this);
}
}

std::unique_ptr<SoundDevice> SoundDevice::Open()
{
    if (ALCdevice* device = alcOpenDevice(nullptr))
        return std::make_unique<OpenAlDevice>(device);
    Log::Info("There is no sound device: the game runs silently.");
    return Silent();
}
}
