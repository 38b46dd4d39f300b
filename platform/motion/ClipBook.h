#pragma once

#include "platform/motion/Ease.h"
#include "platform/motion/Property.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class JsonNode;

// Calls a method on the animated object when the clip gets there.
struct ClipEvent
{
    float time = 0;
    std::string method;
    int number = 0;
};

struct ClipKey
{
    float time = 0;
    Ease ease = Ease::IN_OUT_SINE; // Shapes the way here from the key before.
    bool isNamed = false;          // If true, the first value is a place in the track's names.
    Values values{};
};

// How one property of one part changes.
struct ClipTrack
{
    int part = 0; // Its place in ClipBook::Parts.
    std::vector<ClipKey> keys;
    std::vector<std::string> names;

    bool IsNamed() const { return !names.empty(); }

    // `at` is where the last look-up ended: time mostly goes on.
    Values Sample(float time, size_t& at) const;
};

struct AnimationClip
{
    std::string name;
    float length = 0;
    bool loop = false;
    bool staggered = false; // The loop starts anywhere, so that many don't move in step.
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events; // Ordered by time.
};

// All clips of one animated object, and when one follows another by itself. It can be asked
// without any object. How the files are written stands in README.md beside this file.
class ClipBook
{
public:
    // Takes the path without ending. The same path gives the same book; throws if it can't be read.
    static std::shared_ptr<const ClipBook> Load(std::string_view path);
    explicit ClipBook(const JsonNode& file);

    // What a track moves: a property of the object at a path below the animated one.
    struct Part
    {
        std::string path;
        std::string property;
        bool operator==(const Part&) const = default;
    };

    // A parameter that must be set, be unset, or lie above or below a number.
    struct Condition
    {
        enum class Test : uint8_t
        {
            SET,
            UNSET,
            ABOVE,
            BELOW,
        };
        int parameter = 0;
        Test test = Test::SET;
        float number = 0;
    };
    struct Change
    {
        const AnimationClip* from = nullptr; // If null, whatever plays.
        const AnimationClip* to = nullptr;
        bool atEnd = false;
        std::vector<Condition> conditions;
    };

    const std::vector<AnimationClip>& Clips() const { return _clips; }
    const AnimationClip* Find(std::string_view clip) const;
    const AnimationClip* Start() const { return _start; } // Plays when the object appears.
    const std::vector<Part>& Parts() const { return _parts; }
    const std::vector<Change>& Changes() const { return _changes; }
    int ParameterCount() const { return static_cast<int>(_parameters.size()); }
    int Parameter(std::string_view name) const; // -1 for an unknown one

    // A picture's full path: the file may name a folder of `sprites`, in which bare names lie.
    std::string SpritePath(const std::string& name) const
    {
        return _folder.empty() || name.find('/') != std::string::npos ? name : _folder + '/' + name;
    }

    // Lengths and times are 0 for what isn't there.
    float Length(std::string_view clip) const;
    // The time of the first such event.
    float EventTime(std::string_view clip, std::string_view method) const;

private:
    void ReadClip(const std::string& name, const JsonNode& node);
    AnimationClip CopyOf(std::string_view clip);
    ClipTrack ReadTrack(std::string_view part, const JsonNode& keys);
    void ReadValue(const JsonNode& value, bool isSprite, ClipKey& key, ClipTrack& track) const;
    void ReadChange(const JsonNode& node);
    Condition ReadCondition(std::string_view text);
    const AnimationClip* Get(const std::string& clip) const;

    std::string _folder;
    std::vector<AnimationClip> _clips; // Ordered by name.
    std::vector<Part> _parts;
    std::vector<std::string> _parameters;
    std::vector<Change> _changes;
    const AnimationClip* _start = nullptr;
};
}
