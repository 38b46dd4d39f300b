/*
 * Plays clips on a fixed set of channels. Initialize sets the channel count and the options, and
 * Load then reads the groups and makes the channels. Play looks up the clip, lets MakeWayFor apply
 * the clip's method and has Start take a free channel. A speaker pairs a channel with the clip it
 * was last given; Choice picks speakers by that clip for stopping, pausing and resuming. Changed
 * options are marked by _isDirty and reach the channels in OnFrame.
 */
#include "assets/sound/QelSoundManager.h"

#include "framework/core/text/StringHelper.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/sound/AudioClip.h"

#include <algorithm>

namespace game
{
using platform::AudioChannel;
using platform::Format;
using platform::Log;

namespace
{
struct ClipAtGroup
{
    std::string clip;
    std::string group;
};

// "click@ui" gives clip click in group ui, and "click" alone falls into no_group. An empty text or
// one with more than two parts gives nothing, so the callers do nothing.
std::optional<ClipAtGroup> ReadClipAtGroup(std::string_view text)
{
    if (text.empty())
    {
        Log::Info("Clip and Group is null.");
        return std::nullopt;
    }
    const auto parts = StringHelper::Split(text, '@');
    if (parts.size() > 2)
        return std::nullopt;
    return ClipAtGroup{std::string(parts[0]), parts.size() == 2 ? std::string(parts[1]) : "no_group"};
}
}

void QelSoundManager::Initialize(int channelCount)
{
    // Clear resets the master options, so it has to run before the stored ones are loaded. The
    // channels themselves are made in Load.
    Clear();
    _channelCount = channelCount;
    LoadOptionData();
}

void QelSoundManager::Clear()
{
    _groupDic.clear();
    // The list is emptied before the first channel is removed, so no speaker is left with a
    // channel that is gone.
    for (const Speaker& speaker : std::exchange(_speakerList, {}))
        GetObject().Remove(*speaker.channel);
    StopRoutines();
    masterOptions.SetDefault();
}

// The callback comes once per group, after LoadAudio has handled it: three groups give three
// calls. Without groups it still comes once, so a caller that waits for it isn't left hanging.
void QelSoundManager::Load(const std::function<void()>& callback, const platform::JsonNode& node)
{
    for (const auto& [id, group] : node["group_set"].Members())
        if (!_groupDic.try_emplace(id, group, id, masterOptions).second)
            Log::Error(Format("[SOUND_MANAGER] 같은 ID({0})의 그룹이 존재합니다.", id));
    for (int i = 0; i < _channelCount; ++i)
        _speakerList.push_back({&GetObject().Add<AudioChannel>(), nullptr});

    if (_groupDic.empty() && callback)
        callback();
    for (const auto& [id, group] : _groupDic)
    {
        LoadAudio(group);
        if (callback)
            callback();
    }
}

// Local groups load every clip, from "Sound/UI" and "click" as "Sound/UI/click". Other groups load
// just the clips marked for preloading. The rest keep an audioClip of null, which MakeWayFor turns
// away.
void QelSoundManager::LoadAudio(const SoundGroup& group)
{
    for (const auto& [id, clip] : group.clipDic)
    {
        if (group.local)
            clip->audioClip = platform::AudioClip::Load(group.localDirPath + '/' + id);
        else if (clip->preloading())
            LoadClip([clip](const platform::AudioClip* audio) { clip->audioClip = audio; },
                     GetFullUrl(group.url), id, group.sync);
    }
}

// Returns null if the group is muted, the clip is unknown or has no audio yet, its method forbids
// it, or no channel is free. A missing clip is the one case that is logged here.
AudioChannel* QelSoundManager::Play(std::string_view clipID, std::string_view groupID, float delay)
{
    if (_muteGroupList.contains(groupID))
        return nullptr;
    const auto clip = FindClip(clipID, groupID);
    if (!clip)
    {
        WarnOfMissing(clipID, groupID);
        return nullptr;
    }
    return MakeWayFor(*clip, {clipID, groupID}) ? Start(clip, delay) : nullptr;
}

void QelSoundManager::WarnOfMissing(std::string_view clipID, std::string_view groupID)
{
    Log::Warning(Format("Cannot find soundclip [{0}] of group [{1}]", clipID, groupID));
}

void QelSoundManager::PlayWithClipAtGroup(std::string_view text, float delay)
{
    if (const auto sound = ReadClipAtGroup(text))
        Play(sound->clip, sound->group, delay);
}

void QelSoundManager::StopClipAtGroup(std::string_view text)
{
    if (const auto sound = ReadClipAtGroup(text))
        StopClip(sound->clip, sound->group);
}

// Looks just at speakers that are playing the same clip of the same group. UNIQUE refuses a second
// start while the first still sounds, and OVERWRITE stops the first. Other methods let them
// overlap, except COUNT, which never plays.
bool QelSoundManager::MakeWayFor(const SoundClip& clip, const Choice& same)
{
    if (!clip.audioClip || clip.method() == ESoundMethod::COUNT)
        return false;
    for (const Speaker& speaker : _speakerList)
    {
        if (!same.Fits(speaker) || !speaker.channel->IsPlaying())
            continue;
        if (clip.method() == ESoundMethod::UNIQUE && speaker.channel->Clip() == clip.audioClip)
            return false;
        if (clip.method() == ESoundMethod::OVERWRITE)
            speaker.channel->Stop();
    }
    return true;
}

// Paused channels count as taken, so that they can be resumed. If none is free the new sound is
// dropped, and no running one is cut off.
AudioChannel* QelSoundManager::Start(const std::shared_ptr<SoundClip>& clip, float delay)
{
    const auto free =
        std::ranges::find_if(_speakerList, [](const Speaker& speaker)
                             { return !speaker.channel->IsPlaying() && !speaker.channel->IsPaused(); });
    if (free == _speakerList.end())
        return nullptr;
    // ApplyOptions reads the clip from the speaker, so this comes first.
    free->playing = clip;
    ApplyOptions(*free);
    free->channel->SetMute(_mute);
    free->channel->Play(*clip->audioClip, delay);
    return free->channel.Get();
}

// The speaker must have a clip. The volumes multiply: a clip at 0.5 in a group at 0.8 under a
// master of 0.5 plays at 0.2. A group that can't be found counts as 1.
void QelSoundManager::ApplyOptions(const Speaker& speaker)
{
    const SoundClip& clip = *speaker.playing;
    const SoundGroup* group = GetSoundGroup(clip.groupId);
    speaker.channel->SetVolume(clip.volume() * (group ? group->volume() : 1) * masterVolume());
    speaker.channel->SetPan(clip.pan());
    speaker.channel->SetPitch(clip.pitch() * _pitchMagnification);
    speaker.channel->SetLoop(clip.loop());
}

void QelSoundManager::OnFrame()
{
    // However many options change between two frames, the channels are updated once.
    if (!std::exchange(_isDirty, false))
        return;
    for (const Speaker& speaker : _speakerList)
        if (speaker.playing)
            ApplyOptions(speaker);
}

// An ID that isn't set matches any, so an empty choice fits every speaker that has a clip. A clip
// stays with its speaker after it has played out, so fitting doesn't mean that it sounds.
bool QelSoundManager::Choice::Fits(const Speaker& speaker) const
{
    const SoundClip* clip = speaker.playing.get();
    return clip && (!clipID || clip->id == *clipID) && (!groupID || clip->groupId == *groupID);
}

void QelSoundManager::StopEach(const Choice& choice)
{
    for (Speaker& speaker : _speakerList)
    {
        if (!choice.Fits(speaker))
            continue;
        speaker.channel->RemoveClip();
        // Without its clip the speaker fits no choice and gets no more options until Start uses it
        // again.
        speaker.playing = nullptr;
    }
}

void QelSoundManager::PauseEach(const Choice& choice)
{
    for (const Speaker& speaker : _speakerList)
        if (choice.Fits(speaker))
            speaker.channel->Pause();
}

void QelSoundManager::ResumeEach(const Choice& choice)
{
    for (const Speaker& speaker : _speakerList)
        if (choice.Fits(speaker))
            speaker.channel->Resume();
}

// The channels let go of the audio before the clips do. The clips stay known, but MakeWayFor
// refuses them until their audio is loaded again.
void QelSoundManager::RemoveAllAudioClips()
{
    for (const Speaker& speaker : _speakerList)
        speaker.channel->RemoveClip();
    for (const auto& [groupId, group] : _groupDic)
        for (const auto& [clipId, clip] : group.clipDic)
            clip->audioClip = nullptr;
}

// Gives the first match, which may have finished playing; null if there is none.
AudioChannel* QelSoundManager::GetSoundSource(std::string_view clipID, std::string_view groupID) const
{
    const Choice choice{clipID, groupID};
    const auto found = std::ranges::find_if(_speakerList, [&](const Speaker& at) { return choice.Fits(at); });
    return found == _speakerList.end() ? nullptr : found->channel.Get();
}

// The pointer leads into _groupDic, so it mustn't be kept beyond Clear.
SoundGroup* QelSoundManager::GetSoundGroup(std::string_view groupID)
{
    const auto found = _groupDic.find(groupID);
    return found == _groupDic.end() ? nullptr : &found->second;
}

// The group keeps ownership. Start takes the shared pointer from FindClip instead, so a speaker's
// clip can outlive its group.
SoundClip* QelSoundManager::GetSoundClip(std::string_view clipID, std::string_view groupID)
{
    return FindClip(clipID, groupID).get();
}

std::shared_ptr<SoundClip> QelSoundManager::FindClip(std::string_view clipID, std::string_view groupID)
{
    const SoundGroup* group = GetSoundGroup(groupID);
    if (!group)
        return nullptr;
    const auto found = group->clipDic.find(clipID);
    return found == group->clipDic.end() ? nullptr : found->second;
}
}
