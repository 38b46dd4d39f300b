#pragma once

#include "platform/data/JsonNode.h"

#include <map>
#include <string>
#include <string_view>

namespace platform
{
class AudioClip;
}

namespace game
{
// What happens when a clip is asked for while it sounds.
enum class ESoundMethod
{
    UNIQUE,    // Nothing happens.
    OVERWRITE, // The clip begins anew.
    OVERLAY,   // The clip sounds twice.
    COUNT,     // Never plays.
};
ESoundMethod ReadSoundMethod(std::string_view text, ESoundMethod otherwise); // Gives one of the first three.

// How something sounds: one clip, a group, or all of them.
class SoundOption
{
public:
    std::string id;

    float volume() const { return _current.volume; }
    float pan() const { return _current.pan; }
    float pitch() const { return _current.pitch; }
    ESoundMethod method() const { return _current.method; }
    bool loop() const { return _current.loop; }
    bool preloading() const { return _current.preloading; }
    void SetVolume(float volume); // 0 to 1
    void SetPan(float pan);       // -1 to 1
    void SetPitch(float pitch);   // -3 to 3
    void SetMethod(ESoundMethod method) { _current.method = method; }
    void SetLoop(bool loop) { _current.loop = loop; }

    void SetDefault() { _current = _default; } // Returns to the values that were read.

protected:
    // What the node doesn't name is taken from `outer`.
    void Parse(const platform::JsonNode& node, std::string_view name, const SoundOption& outer);

private:
    struct Values
    {
        ESoundMethod method = ESoundMethod::UNIQUE;
        float volume = 1;
        float pan = 0;
        float pitch = 1;
        bool loop = false;
        bool preloading = false;
    };

    Values _current;
    Values _default;
};

struct SoundClip : SoundOption
{
    SoundClip(const platform::JsonNode& node, std::string_view name, const SoundOption& group);
    // Makes a clip that no catalogue has.
    SoundClip(const platform::AudioClip& audio, std::string_view group);

    std::string directory;
    std::string groupId;
    const platform::AudioClip* audioClip = nullptr; // Null until it is loaded.
};

struct SoundGroup : SoundOption
{
    SoundGroup(const platform::JsonNode& node, std::string_view name, const SoundOption& master);

    std::string url;
    std::string localDirPath;
    bool sync = true;
    bool local = true; // Its clips come with the program.
    std::map<std::string, std::shared_ptr<SoundClip>, std::less<>> clipDic;
};
}
