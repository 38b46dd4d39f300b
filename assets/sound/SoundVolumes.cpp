// The sound engine's volumes, and the file that remembers its switches.
#include "assets/sound/ESOUND_TYPE.h"
#include "assets/sound/QelSoundManager.h"
#include "framework/core/files/PathManager.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/motion/Tween.h"

namespace game
{
using platform::JsonNode;
using platform::Log;

namespace
{
// Named by the CRC-32 of "SoundOptionData".
std::string OptionsFile()
{
    return PathManager::localSavePath() + "/S1321786638.dat";
}
}

void QelSoundManager::SetGroupVolume(float volume, std::string_view groupID, float duration)
{
    SoundGroup* group = GetSoundGroup(groupID);
    if (!group)
        return;
    if (duration > 0)
    {
        // The steps run after this call has returned, so the id is copied rather than kept as a
        // view. Each step passes no duration and thus takes the direct way below.
        const auto step = [this, id = group->id](float now) { SetGroupVolume(now, id); };
        platform::Tween::Number(group->volume(), volume, duration, step).SetOwner(GetObject());
        return;
    }
    group->SetVolume(volume);
    _isDirty = true;
}

void QelSoundManager::SetClipVolume(float volume, std::string_view clipID, std::string_view groupID)
{
    if (SoundClip* clip = GetSoundClip(clipID, groupID))
        clip->SetVolume(volume);
    _isDirty = true;
}

void QelSoundManager::SetDefaultGroup(std::string_view groupID)
{
    if (SoundGroup* group = GetSoundGroup(groupID))
        group->SetDefault();
    _isDirty = true;
}

void QelSoundManager::SetDefaultClip(std::string_view clipID, std::string_view groupID)
{
    if (SoundClip* clip = GetSoundClip(clipID, groupID))
        clip->SetDefault();
}

void QelSoundManager::SetMasterVolume(float volume)
{
    masterOptions.SetVolume(volume);
    _isDirty = true;
}

// Writes over the state of each channel, including a mute that was set for one group. Whoever
// mutes by group has to apply that again afterwards, as SoundManager::OnFocus does.
void QelSoundManager::SetMute(bool mute)
{
    _mute = mute;
    for (const Speaker& speaker : _speakerList)
        speaker.channel->SetMute(mute);
}

void QelSoundManager::TurnBGMOn(bool isOn)
{
    SetOptionData(PREFS_BGM, isOn ? 1 : 0);
    // The switch works through the group's volume, not by refusing requests. On means full volume:
    // a group that was read with 0.6 goes to 1.
    SetGroupVolume(isOn ? 1 : 0, ESOUND_TYPE::BGM);
}

void QelSoundManager::TurnSfxOn(bool isOn)
{
    SetOptionData(PREFS_EFFECT, isOn ? 1 : 0);
    SetGroupVolume(isOn ? 1 : 0, ESOUND_TYPE::SFX);
}

void QelSoundManager::SetSoundSaved()
{
    // A switch that was never stored counts as on. Both calls also store what they were given, so
    // the file is written twice here.
    TurnBGMOn(IsBGMOn());
    TurnSfxOn(IsSFXOn());
}

int QelSoundManager::GetOptionData(std::string_view key, int otherwise) const
{
    return _data.Has(key) ? _data[key].Int() : otherwise;
}

float QelSoundManager::GetOptionData(std::string_view key, float otherwise) const
{
    return _data.Has(key) ? _data[key].Float() : otherwise;
}

std::string QelSoundManager::GetOptionData(std::string_view key, const std::string& otherwise) const
{
    return _data.Has(key) ? _data[key].Text() : otherwise;
}

void QelSoundManager::SetOptionData(std::string_view key, const JsonNode& value)
{
    // Kept as text, whatever kind the value has; GetOptionData converts it to the wanted type when
    // it is read.
    _data.Set(std::string(key), value.Text());
    try
    {
        // The whole file is written anew for each change. If that fails, the new value still holds
        // in memory until the options are loaded again.
        platform::Files::Write(OptionsFile(), _data.ToBinary());
    }
    catch (const platform::FileError& error)
    {
        Log::Error(error.what());
    }
}

void QelSoundManager::LoadOptionData()
{
    // Starts from an empty object: if reading or decoding throws, the assignment below doesn't
    // happen, and the getters answer with their fallbacks.
    _data = JsonNode::Object();
    try
    {
        if (const auto file = platform::Files::Read(OptionsFile()))
            _data = JsonNode::FromBinary(*file);
    }
    catch (const std::runtime_error& error) // The file may be missing, or hold nonsense.
    {
        Log::Warning(std::string("The sound options are damaged: ") + error.what());
    }
}
}
