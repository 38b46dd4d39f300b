/*
 * Plays clips through OpenAL. The device keeps one buffer for each short clip, shared by its
 * voices, while a streamed clip is decoded by its voice into small buffers that are queued, played
 * and deleted. Feed has to be called each frame to refill that queue and to fade out a stopped
 * stream. Open falls back to the silent device if no device or context can be had.
 */
#include "platform/device/Log.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Voice.h"
#include "platform/sound/VorbisReader.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <cmath>
#include <dlfcn.h>
#include <optional>
#include <unordered_map>

namespace platform
{
namespace
{
// Pitches of 0 or below are raised to this, as OpenAL takes no negative ones.
constexpr float LOWEST_PITCH = 0.01f;
// An unlucky sum of loud sounds is turned down, not cut off.
constexpr ALCint LIMITED[]{ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};

// A long clip is queued in pieces. It starts on a few, and then gets so far ahead that slow frames aren't
// heard.
constexpr float PIECE_SECONDS = 0.1f;
// Two pieces are 0.2 seconds of sound, little enough to decode at the moment of starting.
constexpr int FIRST_PIECES = 2;
// At most 3 seconds are queued ahead.
constexpr int MOST_PIECES = 30;
// At 60 frames a second this queues 0.2 seconds of sound in each sixtieth, so the lead grows
// quickly without a long frame.
constexpr int PIECES_A_FRAME = 2;
constexpr int FRAMES_TO_DIE_AWAY = 24; // For a long clip that is stopped. Music would break off else.

ALuint MakeBuffer(const Samples& samples)
{
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    // OpenAL copies the samples, so the caller may drop them afterwards. The size is in bytes, not
    // in values.
    alBufferData(buffer, samples.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.values.data(),
                 static_cast<ALsizei>(samples.values.size() * sizeof(int16_t)), samples.rate);
    return buffer;
}

class OpenAlDevice final : public SoundDevice
{
public:
    OpenAlDevice(ALCdevice* device, ALCcontext* context) : _device(device), _context(context)
    {
        alcMakeContextCurrent(_context);
    }
    ~OpenAlDevice() override
    {
        // Buffers can only be deleted while the context is current, and the context has to be let
        // go before it is destroyed. The voices must be gone by now, since a buffer still attached
        // to a source can't be deleted.
        for (const auto& [clip, buffer] : _buffers)
            alDeleteBuffers(1, &buffer);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(_context);
        alcCloseDevice(_device);
    }

    std::unique_ptr<Voice> MakeVoice() override;
    void Release(const AudioClip& clip) override
    {
        // The clip's address is the key, so the entry has to go before another clip can lie at the
        // same address. A clip without a buffer is passed over.
        if (const auto buffer = _buffers.extract(&clip))
            alDeleteBuffers(1, &buffer.mapped());
    }
    void Prepare(const AudioClip& clip, const Samples& unpacked) override
    {
        // A clip that is already known keeps its buffer, which sources may be using.
        const auto [place, isNew] = _buffers.try_emplace(&clip, 0);
        if (isNew)
            place->second = MakeBuffer(unpacked);
    }
    void SetPaused(bool paused) override { (paused ? alcDevicePauseSOFT : alcDeviceResumeSOFT)(_device); }

    ALuint BufferOf(const AudioClip& clip)
    {
        // Unpacks only at the first start, or at the first one after a Release.
        if (!_buffers.contains(&clip))
            Prepare(clip, clip.Unpack());
        return _buffers.at(&clip);
    }

private:
    ALCdevice* _device;
    ALCcontext* _context;
    std::unordered_map<const AudioClip*, ALuint> _buffers;
};

class OpenAlVoice final : public Voice
{
public:
    explicit OpenAlVoice(OpenAlDevice& device) : _device(device), _source(MakeSource()) {}
    ~OpenAlVoice() override
    {
        Stop();
        EndDying();
        alDeleteSources(1, &_source);
    }

    void Start(const AudioClip& clip, bool loop) override
    {
        Stop();
        _streamed = clip.IsStreamed() ? &clip : nullptr;
        // Needs _streamed to be set already, as looping is done differently for streamed clips.
        SetLoop(loop);
        if (_streamed)
        {
            _reader.emplace(clip.Open());
            Queue(FIRST_PIECES);
        }
        else
        {
            alSourcei(_source, AL_BUFFER, static_cast<ALint>(_device.BufferOf(clip)));
        }
        alSourcePlay(_source);
    }
    void Stop() override
    {
        // After this _source is a fresh, empty source, and the steps below work on that one. A
        // paused stream is silent already and is simply dropped.
        if (_streamed && Get(AL_SOURCE_STATE) == AL_PLAYING)
            LetDieAway();
        alSourceStop(_source);
        // Stopping marks everything queued as played, so this deletes all the pieces.
        if (std::exchange(_streamed, nullptr))
            DropPlayed(_source);
        _reader.reset();
        // Detaches the shared buffer of a short clip, which the device couldn't delete otherwise.
        alSourcei(_source, AL_BUFFER, AL_NONE);
    }
    void Pause() override
    {
        Feed(); // A source that has run dry can't be paused.
        alSourcePause(_source);
    }
    void Resume() override { alSourcePlay(_source); }
    bool IsPlaying() const override
    {
        const ALint state = Get(AL_SOURCE_STATE);
        // A stream that ran dry between two frames still counts as playing while its reader has
        // more to give.
        return state == AL_PLAYING || (state == AL_STOPPED && _reader);
    }
    void Feed() override
    {
        if (_dying)
            TurnDownDying();
        if (!_reader)
            return;
        const bool hasRunDry = Get(AL_SOURCE_STATE) == AL_STOPPED;
        // Comes before the count below, so that only pieces still to be heard are counted. With 29
        // of them left one is added, with 30 none.
        DropPlayed(_source);
        Queue(hasRunDry ? FIRST_PIECES : std::min(PIECES_A_FRAME, MOST_PIECES - Get(AL_BUFFERS_QUEUED)));
        // OpenAL doesn't go on by itself when pieces are added to a source that has stopped.
        if (hasRunDry)
            alSourcePlay(_source);
    }

    void SetGain(float gain) override { alSourcef(_source, AL_GAIN, gain); }
    void SetPan(float pan) override
    {
        const float side = std::clamp(pan, -1.0f, 1.0f);
        // Only a sound with a place can move aside; in the middle, stereo stays as it is.
        alSourcei(_source, AL_SOURCE_SPATIALIZE_SOFT, side == 0 ? AL_AUTO_SOFT : AL_TRUE);
        // The sound moves on a half circle of radius 1 before the listener, so its distance stays
        // the same: a pan of 0.6 gives the place (0.6, 0, -0.8).
        alSource3f(_source, AL_POSITION, side, 0, -std::sqrt(1 - side * side));
    }
    void SetPitch(float pitch) override { alSourcef(_source, AL_PITCH, std::max(pitch, LOWEST_PITCH)); }
    void SetLoop(bool loop) override
    {
        _loop = loop;
        // OpenAL would repeat only what is queued at the moment, so Queue loops a streamed clip by
        // opening it again.
        alSourcei(_source, AL_LOOPING, loop && !_streamed ? AL_TRUE : AL_FALSE);
    }

private:
    static ALuint MakeSource()
    {
        ALuint source = 0;
        alGenSources(1, &source);
        // Places are taken relative to the listener, as SetPan assumes.
        alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
        return source;
    }

    ALint Get(ALenum property) const
    {
        ALint value = 0;
        alGetSourcei(_source, property, &value);
        return value;
    }

    void Queue(int pieces)
    {
        // Opening the clip again uses up one of the pieces, so a looped clip that yields no
        // samples can't keep this going forever.
        for (; pieces > 0 && _reader; --pieces)
        {
            if (const Samples piece = _reader->Read(PIECE_SECONDS); !piece.values.empty())
            {
                const ALuint buffer = MakeBuffer(piece);
                alSourceQueueBuffers(_source, 1, &buffer);
            }
            else if (_loop)
                _reader.emplace(_streamed->Open());
            else
                _reader.reset();
        }
    }

    static void DropPlayed(ALuint source)
    {
        ALint played = 0;
        for (alGetSourcei(source, AL_BUFFERS_PROCESSED, &played); played > 0; --played)
        {
            // Unqueueing gives back the oldest piece, which belongs to no one else and is deleted
            // here.
            ALuint buffer = 0;
            alSourceUnqueueBuffers(source, 1, &buffer);
            alDeleteBuffers(1, &buffer);
        }
    }

    // What is queued goes on in a source of its own, so that the voice is free for another clip at once.
    void LetDieAway()
    {
        // Only one source can die away at a time; an earlier one is cut off.
        EndDying();
        // The new source starts with OpenAL's own gain, pan and pitch, so the settings have to be
        // given again before the next clip.
        _dying = std::exchange(_source, MakeSource());
        alGetSourcef(_dying, AL_GAIN, &_dyingGain);
        // A gain of 0.6 sinks by 0.025 a frame. A gain of 0 gives a step of 0, and the first turn
        // down ends it.
        _dyingStep = _dyingGain / FRAMES_TO_DIE_AWAY;
    }

    void TurnDownDying()
    {
        _dyingGain -= _dyingStep;
        if (_dyingGain > 0)
            alSourcef(_dying, AL_GAIN, _dyingGain);
        else
            EndDying();
    }

    void EndDying()
    {
        if (!_dying)
            return;
        // The source has to be stopped first, or the pieces not yet played would stay in its
        // queue.
        alSourceStop(_dying);
        DropPlayed(_dying);
        alDeleteSources(1, &_dying);
        _dying = 0;
    }

    OpenAlDevice& _device;
    ALuint _source;
    ALuint _dying = 0; // None if 0.
    float _dyingGain = 0;
    float _dyingStep = 0;
    bool _loop = false;
    // Null for a short clip and after Stop.
    const AudioClip* _streamed = nullptr;
    std::optional<VorbisReader> _reader; // Empty once all of it is queued.
};

// Without a sound card ALSA writes a line for each of its settings. OpenAL, which loads ALSA itself, says
// all that there is to know in one.
class SilencedAlsa
{
public:
    SilencedAlsa() { SetHandler(Ignore); }
    ~SilencedAlsa()
    {
        // Null brings back ALSA's own handler.
        SetHandler(nullptr);
        if (_library)
            dlclose(_library);
    }
    SilencedAlsa(const SilencedAlsa&) = delete;
    SilencedAlsa& operator=(const SilencedAlsa&) = delete;

private:
    using Handler = void (*)(const char* file, int line, const char* function, int error, const char* format,
                             ...);

    static void Ignore(const char*, int, const char*, int, const char*, ...) {}
    void SetHandler(Handler handler) const
    {
        if (!_library)
            return;
        if (void* setter = dlsym(_library, "snd_lib_error_set_handler"))
            reinterpret_cast<int (*)(Handler)>(setter)(handler);
    }

    // OpenAL gets the same loaded copy of the library, so the handler holds for its calls too.
    void* _library = dlopen("libasound.so.2", RTLD_LAZY);
};

std::unique_ptr<Voice> OpenAlDevice::MakeVoice()
{
    return std::make_unique<OpenAlVoice>(*this);
}
}

std::unique_ptr<SoundDevice> SoundDevice::Open()
{
    // Has to live until the device is opened, as the lines are written during that.
    const SilencedAlsa silenced;
    ALCdevice* device = alcOpenDevice(nullptr);
    if (ALCcontext* context = device ? alcCreateContext(device, LIMITED) : nullptr)
        return std::make_unique<OpenAlDevice>(device, context);
    if (device)
        alcCloseDevice(device);
    Log::Info("There is no sound device: the game runs silently.");
    return Silent();
}
}
