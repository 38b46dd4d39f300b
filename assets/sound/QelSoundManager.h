#pragma once

#include "assets/sound/SoundOption.h"
#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/sound/AudioChannel.h"

#include <functional>
#include <set>

namespace game
{
// The sound engine: a catalogue of groups and clips, and a fixed set of channels that play them.
// A request that finds no free channel is dropped.
class QelSoundManager : public QELBehaviour
{
public:
    static constexpr int CHANNEL_COUNT = 32;
    static constexpr std::string_view PREFS_BGM = "PREFS_BGM";
    static constexpr std::string_view PREFS_EFFECT = "PREFS_EFFECT";
    using AudioChannel = platform::AudioChannel;

    void Initialize(int channelCount);
    virtual void Clear();
    // Takes the groups of a catalogue and makes the channels. `callback` comes once for each group.
    void Load(const std::function<void()>& callback, const platform::JsonNode& node);

    // Answers none when the clip doesn't play.
    virtual AudioChannel* Play(std::string_view clipID, std::string_view groupID, float delay);

    void StopClip(std::string_view clipID, std::string_view groupID) { StopEach({clipID, groupID}); }
    void StopGroup(std::string_view groupID) { StopEach({{}, groupID}); }
    void StopAll() { StopEach({}); }
    void Pause(std::string_view clipID, std::string_view groupID) { PauseEach({clipID, groupID}); }
    void Pause(std::string_view groupID) { PauseEach({{}, groupID}); }
    void Resume(std::string_view clipID, std::string_view groupID) { ResumeEach({clipID, groupID}); }
    void Resume(std::string_view groupID) { ResumeEach({{}, groupID}); }

    SoundGroup* GetSoundGroup(std::string_view groupID);

    // ---- Volumes. Channels that sound follow with the next frame.
    float masterVolume() const { return masterOptions.volume(); }
    void SetMasterVolume(float volume);
    bool mute() const { return _mute; }
    void SetMute(bool mute);

    SoundOption masterOptions;

    // ---- The options file
    void LoadOptionData();

    void OnCreated() override { LoadOptionData(); }
    void OnFrame() override;
    void OnFocus(bool focused) override { SetMute(!focused); }

    // ---- Given by the interface, not used by the game
    // "clip@group"; without the at sign the group is "no_group".
    void PlayWithClipAtGroup(std::string_view text, float delay = 0);
    void StopClipAtGroup(std::string_view text);

    void PauseAll() { PauseEach({}); }
    void ResumeAll() { ResumeEach({}); }
    void RemoveAllAudioClips();

    // The first channel on which the clip was started last.
    AudioChannel* GetSoundSource(std::string_view clipID, std::string_view groupID) const;
    SoundClip* GetSoundClip(std::string_view clipID, std::string_view groupID);
    void SetGroupVolume(float volume, std::string_view groupID, float duration = 0);
    void SetClipVolume(float volume, std::string_view clipID, std::string_view groupID);
    void SetDefaultGroup(std::string_view groupID);
    void SetDefaultClip(std::string_view clipID, std::string_view groupID);
    void TurnBGMOn(bool isOn);
    void TurnSfxOn(bool isOn);
    bool IsBGMOn() const { return GetOptionData(PREFS_BGM, 1) == 1; }
    bool IsSFXOn() const { return GetOptionData(PREFS_EFFECT, 1) == 1; }
    void SetSoundSaved(); // Puts the stored switches into effect.
    int GetOptionData(std::string_view key, int otherwise) const;
    float GetOptionData(std::string_view key, float otherwise) const;
    std::string GetOptionData(std::string_view key, const std::string& otherwise) const;
    void SetOptionData(std::string_view key, const platform::JsonNode& value);

protected:
    struct Speaker
    {
        platform::Ref<AudioChannel> channel;
        std::shared_ptr<SoundClip> playing; // The clip that was started last on it.
    };

    // Which channels are meant; what is not given fits all.
    struct Choice
    {
        std::optional<std::string_view> clipID{};
        std::optional<std::string_view> groupID{};

        bool Fits(const Speaker& speaker) const;
    };

    virtual std::string GetFullUrl(std::string_view url) const = 0;
    virtual void LoadClip(std::function<void(const platform::AudioClip*)> loaded, const std::string& url,
                          const std::string& id, bool sync) = 0;

    // Does what the clip's method asks for with the channels that count as its own; false when it is
    // not to start.
    bool MakeWayFor(const SoundClip& clip, const Choice& same);
    AudioChannel* Start(const std::shared_ptr<SoundClip>& clip, float delay);
    std::shared_ptr<SoundClip> FindClip(std::string_view clipID, std::string_view groupID);
    static void WarnOfMissing(std::string_view clipID, std::string_view groupID);

    std::vector<Speaker> _speakerList;
    std::set<std::string, std::less<>> _muteGroupList; // Their requests are refused.
    float _pitchMagnification = 1;

private:
    void StopEach(const Choice& choice);
    void PauseEach(const Choice& choice);
    void ResumeEach(const Choice& choice);
    void LoadAudio(const SoundGroup& group);
    void ApplyOptions(const Speaker& speaker);

    std::map<std::string, SoundGroup, std::less<>> _groupDic;
    platform::JsonNode _data; // The contents of the options file.
    int _channelCount = 0;
    bool _isDirty = false;
    bool _mute = false;
};
}
