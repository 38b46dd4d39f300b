/*
 * Plays four stages with a sound device that records, and checks that the loudest sample of each
 * lies between 0.3 and full scale. Recorder hands out voices that all add to one recording, at the
 * place given by game time. A voice writes only when it is started, stopped or given a new gain,
 * and then fills in all that it has played since the last time.
 */
#include "assets/sound/SoundManager.h"
#include "platform/data/Paths.h"
#include "platform/sound/AudioClip.h"
#include "platform/sound/Sounds.h"
#include "platform/time/Time.h"
#include "puzzle/autoplay/PlayThrough.h"
#include "server/statics/PackagedStatics.h"

#include <gtest/gtest.h>

using namespace game;
using namespace platform;

namespace
{
constexpr int RATE = 44100;

// Adds what it plays to a stereo recording, in game time.
class RecordingVoice final : public Voice
{
public:
    explicit RecordingVoice(std::vector<float>& recording) : _recording(recording) {}

    void Start(const AudioClip& clip, bool loop) override
    {
        // Writes what the previous clip has played before its samples and its beginning are
        // replaced.
        Stop();
        // Clips are unpacked once for all voices; a map keeps its entries in place, so _samples
        // stays valid as others are added.
        const auto [place, isNew] = _known.try_emplace(&clip);
        if (isNew)
            place->second = clip.Unpack();
        _samples = &place->second;
        ASSERT_EQ(_samples->rate, RATE) << clip.Name();
        _begin = _written = Now();
        _loop = loop;
    }
    void Stop() override
    {
        Write();
        _samples = nullptr;
    }
    bool IsPlaying() const override { return _samples && Now() < End(); }
    void SetGain(float gain) override
    {
        // The time up to now still belongs to the old gain.
        Write();
        _gain = gain;
    }
    void SetLoop(bool loop) override {}
    void Pause() override {}
    void Resume() override {}
    void SetPan(float) override {}
    void SetPitch(float) override {}

private:
    static size_t Now() { return static_cast<size_t>(Time::Now() * RATE); }
    size_t Length() const { return _samples->values.size() / _samples->channels; }
    // A loop has no end, so Write() always goes up to Now() for it.
    size_t End() const { return _loop ? SIZE_MAX : _begin + Length(); }

    void Write()
    {
        if (!_samples)
            return;
        const size_t end = std::min(Now(), End());
        const size_t length = Length();
        const size_t channels = _samples->channels;
        // Two values a frame. New ones are 0 and voices add to them, so it doesn't matter which
        // voice writes first.
        _recording.resize(std::max(_recording.size(), 2 * end));
        float* out = _recording.data();
        for (const int16_t* in = _samples->values.data(); _written < end; ++_written)
        {
            // The remainder starts a loop over: 250 frames into a clip of 100 it is at frame 50.
            // With one channel both sides take the same value, with two the right side takes the
            // second.
            const int16_t* frame = in + (_written - _begin) % length * channels;
            out[2 * _written] += _gain * frame[0] / INT16_MAX;
            out[2 * _written + 1] += _gain * frame[channels - 1] / INT16_MAX;
        }
    }

    static inline std::map<const AudioClip*, Samples> _known;

    std::vector<float>& _recording;
    const Samples* _samples = nullptr;
    size_t _begin = 0;
    size_t _written = 0;
    float _gain = 1;
    bool _loop = false;
};

struct Recorder final : SoundDevice
{
    std::unique_ptr<Voice> MakeVoice() override { return std::make_unique<RecordingVoice>(recording); }

    std::vector<float> recording;
};

TEST(Mix, PlayedStagesAreWellHeardAndNeverClip)
{
    Paths::SetHome(testing::TempDir() + "mix");
    PlayThrough player;
    auto device = std::make_unique<Recorder>();
    // Stays valid after the move below, which hands over the pointer and leaves the device where
    // it is.
    std::vector<float>& recording = device->recording;
    Sounds::Current().UseDevice(std::move(device));
    PackagedStatics::Load();
    SoundManager& sounds = SoundManager::Instance();
    sounds.Initialize(SoundManager::CHANNEL_COUNT);
    sounds.Load();

    for (const int stage : {15, 20, 26, 60}) // the loudest
    {
        const size_t begin = recording.size();
        player.Play(stage, 1);
        // Makes the voices write what is still due, or the end of the stage would be missing from
        // the peak.
        sounds.StopAll();
        const auto [lowest, highest] = std::minmax_element(recording.begin() + begin, recording.end());
        const float peak = std::max(-*lowest, *highest);
        EXPECT_LT(peak, 1) << "stage " << stage;
        EXPECT_GT(peak, 0.3f) << "stage " << stage;
    }
    Paths::SetHome("");
}
}
