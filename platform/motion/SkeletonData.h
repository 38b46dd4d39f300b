#pragma once

#include "platform/draw/Color.h"
#include "platform/motion/ClipBook.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// A figure of pictures on bones, with its clips. It can be asked for lengths without any object.
// How the files are written stands in README.md beside this file.
class SkeletonData
{
public:
    // Takes the path without ending. The same path gives the same data; throws if it can't be read.
    static std::shared_ptr<const SkeletonData> Load(std::string_view path);
    explicit SkeletonData(const JsonNode& file);

    // A place in its parent's.
    struct Joint
    {
        Vec2 at;
        float rotation = 0;
        Vec2 scale{1, 1};

        Affine Place() const { return Affine::Make(at, rotation, scale); }
    };
    struct Bone
    {
        std::string name;
        int parent = -1; // The parent stands before it in the list.
        Joint joint;
    };
    // Holds one picture on a bone.
    struct Slot
    {
        std::string name;
        int bone = 0;
        Joint joint;
        std::string sprite; // The sprite's path. If empty, it shows none at first.
        Color color;
    };
    // What a track of a clip changes.
    struct Part
    {
        enum class Kind : uint8_t
        {
            X,
            Y,
            POSITION,
            ROTATION,
            SCALE,
            ALPHA,
            COLOR,
            SPRITE,
        };
        Kind kind;
        int place; // The place of the bone; for the last three kinds, of the slot.
    };

    const ClipBook& Clips() const { return _clips; }
    const std::vector<Bone>& Bones() const { return _bones; }
    const std::vector<Slot>& Slots() const { return _slots; } // In drawing order.
    const std::vector<Part>& Parts() const { return _parts; } // The same as Clips().Parts().
    int FindBone(std::string_view name) const;                // -1 if there is none
    // The picture that the skin shows in place of this one.
    const std::string& Wear(std::string_view skin, const std::string& sprite) const;

private:
    using Skin = std::map<std::string, std::string, std::less<>>;

    Part FindPart(const ClipBook::Part& part) const;

    ClipBook _clips;
    std::vector<Bone> _bones;
    std::vector<Slot> _slots;
    std::vector<Part> _parts;
    std::map<std::string, Skin, std::less<>> _skins;
};
}
