/*
 * Reads sound settings from the catalogue, where each level fills its gaps from the one around it:
 * a clip from its group, a group from the master. The values are copied while reading, so a later
 * change to a group doesn't alter the settings held by its clips.
 */
#include "assets/sound/SoundOption.h"

#include "platform/sound/AudioClip.h"

#include <algorithm>

namespace game
{
using platform::JsonNode;

namespace
{
float ReadNumber(const JsonNode& node, float otherwise)
{
    // A written 0 counts as given; only a missing number is inherited.
    return node.IsNone() ? otherwise : node.Float();
}

bool ReadFlag(const JsonNode& node, bool otherwise)
{
    return node.IsNone() ? otherwise : node.Bool();
}
}

ESoundMethod ReadSoundMethod(std::string_view text, ESoundMethod otherwise)
{
    if (text == "unique")
        return ESoundMethod::UNIQUE;
    if (text == "overwrite")
        return ESoundMethod::OVERWRITE;
    return text == "overlay" ? ESoundMethod::OVERLAY : otherwise;
}

void SoundOption::SetVolume(float volume)
{
    _current.volume = std::clamp(volume, 0.0f, 1.0f);
}

void SoundOption::SetPan(float pan)
{
    _current.pan = std::clamp(pan, -1.0f, 1.0f);
}

void SoundOption::SetPitch(float pitch)
{
    _current.pitch = std::clamp(pitch, -3.0f, 3.0f);
}

void SoundOption::Parse(const JsonNode& node, std::string_view name, const SoundOption& outer)
{
    id = name;
    SetMethod(ReadSoundMethod(node["method"].Text(), outer.method()));
    // The setters clamp what was read: with an outer volume of 0.8, a missing volume becomes 0.8
    // and a written 1.5 becomes 1.
    SetVolume(ReadNumber(node["volume"], outer.volume()));
    SetPan(ReadNumber(node["pan"], outer.pan()));
    SetPitch(ReadNumber(node["pitch"], outer.pitch()));
    SetLoop(ReadFlag(node["loop"], outer.loop()));
    _current.preloading = ReadFlag(node["preloading"], outer.preloading());
    // Taken last, so that SetDefault returns to the clamped and inherited values.
    _default = _current;
}

SoundClip::SoundClip(const JsonNode& node, std::string_view name, const SoundOption& group)
    : directory(node["dir"].Text()), groupId(group.id)
{
    Parse(node, name, group);
}

SoundClip::SoundClip(const platform::AudioClip& audio, std::string_view group)
    : groupId(group), audioClip(&audio)
{
    id = audio.Name();
    // Without this the method would be UNIQUE, the initial value.
    SetMethod(ESoundMethod::OVERWRITE);
}

SoundGroup::SoundGroup(const JsonNode& node, std::string_view name, const SoundOption& master)
    : url(node["url"].Text()),
      localDirPath(node["local_dir_path"].Text()),
      sync(ReadFlag(node["sync"], true)),
      local(ReadFlag(node["local"], true))
{
    // Has to precede the clips, which take the group's id and settings from this object.
    Parse(node, name, master);
    for (const auto& [clipId, clip] : node["clip_set"].Members())
        clipDic[clipId] = std::make_shared<SoundClip>(clip, clipId, *this);
}
}
