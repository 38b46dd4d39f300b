#pragma once

#include "assets/sound/ESOUND_TYPE.h"
#include "assets/sound/QelSoundManager.h"

namespace game
{
namespace ServerStatics
{
struct Sound;
}

// Plays every sound of the game. It is silent until start-up has called Initialize and Load.
//
//     SoundManager::Instance().Play("sfx_shuffle");
//     SoundManager::Instance().Play("bgm_title", ESOUND_TYPE::BGM);
class SoundManager final : public QelSoundManager
{
public:
    static SoundManager& Instance();

    // Reads the catalogue "Sound/SoundData". `callback` comes once for each of its groups.
    void Load(const std::function<void()>& callback = {});

    // Plays it as the static table `sound` says, or else the catalogue. Every sound starts at once, whatever
    // the delay.
    AudioChannel* Play(std::string_view clipID, std::string_view groupID = ESOUND_TYPE::SFX,
                       float delay = 0) override;
    AudioChannel* Play(const platform::AudioClip& audio, std::string_view groupID, bool isLoop,
                       std::string_view method);
    static ESoundMethod ParseSoundMethod(std::string_view text);

    // A muted group refuses requests; what sounds already goes on unheard.
    void SetMuteBGM(bool isMute) { SetMuteGroup(ESOUND_TYPE::BGM, isMute); }
    void SetMuteSFX(bool isMute) { SetMuteGroup(ESOUND_TYPE::SFX, isMute); }
    void AddOrRemoveMuteGroup(std::string_view group, bool isMute);
    void UpdatePlayingListMuteGroup(std::string_view group, bool isMute);
    void ApplyUserConfig(); // The player's switches for music and effects.

    void OnFocus(bool focused) override;

    // ---- Given by the interface, not used by the game
    bool isLoaded() const { return _isLoaded; }
    void Reset();
    bool HasLocal(std::string_view clipID, std::string_view groupID) { return GetSoundClip(clipID, groupID); }
    float PitchMagnification() const { return _pitchMagnification; }
    void SetPitchMagnification(float factor);

private:
    std::string GetFullUrl(std::string_view) const override { return {}; }
    void LoadClip(std::function<void(const platform::AudioClip*)> loaded, const std::string& url,
                  const std::string& id, bool sync) override;

    AudioChannel* Play(const ServerStatics::Sound& row);
    AudioChannel* Play(const std::shared_ptr<SoundClip>& clip, const SoundGroup& group);
    void SetMuteGroup(std::string_view group, bool isMute);
    bool IsAway() const; // Nothing is to be heard then.

    bool _isLoaded = false;
};
}
