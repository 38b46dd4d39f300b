/*
 * Turns a request for a sound into a channel that plays it. The request is checked against the
 * muted groups, looked up in the static table and then in the catalogue, and ends in the private
 * Play that settles repeats and starts the channel. Muting lives in two places that have to agree:
 * the set of groups that refuse requests, and the state of the channels that sound already. A
 * change of focus writes over the second, so OnFocus sets it up again from the player's switches.
 */
#include "assets/sound/SoundManager.h"

#include "assets/bundles/AssetBundleManager.h"
#include "framework/core/behaviours/Singletons.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/ports/UiSoundPort.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/input/Input.h"
#include "platform/sound/AudioClip.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/content/Sound.h"

namespace game
{
using platform::AudioChannel;
using platform::AudioClip;
using platform::Format;

namespace
{
struct UiSounds final : UiSoundPort
{
    void Play(std::string_view clip, std::string_view group) override
    {
        SoundManager::Instance().Play(clip, group);
    }
};

// A row without a bundle is found by group and id: group "ui" and id "tap" give "Sound/ui/tap".
// With a bundle, the id is the name inside it.
const AudioClip* AudioOf(const ServerStatics::Sound& row)
{
    if (QelExtensionMethod::IsNullOrEmpty(row.assetbundle))
        return AudioClip::Load(Format("Sound/{0}/{1}", row.group, row.id));
    const std::string bundle = ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(
        Statics::Instance().assetbundle_url, row.assetbundle);
    return AssetBundleManager::Instance().LoadResource<const AudioClip*>(bundle, row.id);
}
}
ANSWERS(UiSoundPort, UiSounds)

SoundManager& SoundManager::Instance()
{
    return QelSingletonManager::Get<SoundManager>();
}

void SoundManager::Load(const std::function<void()>& callback)
{
    QelSoundManager::Load(callback,
                          platform::JsonNode::Parse(platform::Paths::ReadResource("Sound/SoundData.json")));
    // Set last: until then rows and bare clips get no channel, and a missing clip gives no
    // warning.
    _isLoaded = true;
}

void SoundManager::Reset()
{
    _pitchMagnification = 1;
    Initialize(CHANNEL_COUNT);
}

AudioChannel* SoundManager::Play(std::string_view clipID, std::string_view groupID, float)
{
    // Tests the group that the caller named. A row's own group is tested further on, so a mute on
    // either refuses the request.
    if (_muteGroupList.contains(groupID))
        return nullptr;
    if (const auto row = Statics::Instance().sound.Find(clipID))
        return Play(*row);
    if (const auto clip = FindClip(clipID, groupID))
        return Play(clip, *GetSoundGroup(groupID));
    if (_isLoaded)
        WarnOfMissing(clipID, groupID);
    return nullptr;
}

// It plays in the row's group, whichever the caller has named.
AudioChannel* SoundManager::Play(const ServerStatics::Sound& row)
{
    if (!_isLoaded)
        return nullptr;
    if (const AudioClip* audio = AudioOf(row))
        return Play(*audio, row.group, row.loop == 1, row.method);
    WarnOfMissing(row.id, row.group);
    return nullptr;
}

AudioChannel* SoundManager::Play(const platform::AudioClip& audio, std::string_view groupID, bool isLoop,
                                 std::string_view method)
{
    const SoundGroup* group = GetSoundGroup(groupID);
    if (!_isLoaded || !group || _muteGroupList.contains(groupID))
        return nullptr;
    const auto clip = std::make_shared<SoundClip>(audio, groupID);
    clip->SetLoop(isLoop);
    clip->SetMethod(ParseSoundMethod(method));
    return Play(clip, *group);
}

// A unique group sounds one clip at a time.
AudioChannel* SoundManager::Play(const std::shared_ptr<SoundClip>& clip, const SoundGroup& group)
{
    // Only the id is given, so the same clip in another group counts too. A refusal leaves before
    // StopGroup, and the group's present sound goes on.
    if (!MakeWayFor(*clip, {clip->id}))
        return nullptr;
    // Has to come before Start, or the new clip would be stopped with the rest.
    if (group.method() == ESoundMethod::UNIQUE)
        StopGroup(group.id);
    AudioChannel* channel = Start(clip, 0);
    // A change of focus mutes the channels only at that moment, so a clip that starts while the
    // game is away is silenced here.
    if (channel)
        channel->SetMute(IsAway());
    return channel;
}

ESoundMethod SoundManager::ParseSoundMethod(std::string_view text)
{
    return text == "count" ? ESoundMethod::COUNT : ReadSoundMethod(text, ESoundMethod::OVERWRITE);
}

void SoundManager::SetMuteGroup(std::string_view group, bool isMute)
{
    AddOrRemoveMuteGroup(group, isMute);
    UpdatePlayingListMuteGroup(group, isMute);
}

// The groups form a set, not a count: one unmute undoes any number of mutes.
void SoundManager::AddOrRemoveMuteGroup(std::string_view group, bool isMute)
{
    if (isMute)
        _muteGroupList.emplace(group);
    else
        _muteGroupList.erase(std::string(group));
}

void SoundManager::UpdatePlayingListMuteGroup(std::string_view group, bool isMute)
{
    // Unmuting a group while the game is away leaves its channels silent.
    for (const Speaker& speaker : _speakerList)
        if (speaker.playing && speaker.playing->groupId == group)
            speaker.channel->SetMute(isMute || IsAway());
}

void SoundManager::ApplyUserConfig()
{
    SetMuteBGM(!UserConfig::Instance().GetKey(UserConfig::MUSIC));
    SetMuteSFX(!UserConfig::Instance().GetKey(UserConfig::EFFECTS));
}

void SoundManager::SetPitchMagnification(float factor)
{
    _pitchMagnification = factor;
    for (const Speaker& speaker : _speakerList)
        speaker.channel->SetPitch(factor);
}

// The phone's keyboard takes the focus too, but the game is still there behind it.
bool SoundManager::IsAway() const
{
    return mute() && !platform::Input::TakesText();
}

void SoundManager::OnFocus(bool focused)
{
    QelSoundManager::OnFocus(focused);
    // If the keyboard took the focus, the base has just muted all channels, yet IsAway is false:
    // the steps below make the groups that are switched on heard again.
    if (!_isLoaded || IsAway())
        return;
    // The music stays silent behind a film, too.
    const bool isMusicMuted = _muteGroupList.contains(ESOUND_TYPE::BGM);
    // This rewrites the set of muted groups, which is why the state of the music is noted before
    // it and put back after it.
    ApplyUserConfig();
    if (isMusicMuted)
        SetMuteBGM(true);
}

void SoundManager::LoadClip(std::function<void(const platform::AudioClip*)>, const std::string&,
                            const std::string& id, bool)
{
    throw std::logic_error("The game fetches no sounds by address: " + id);
}
}
