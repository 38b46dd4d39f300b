/*
 * Builds a figure from its file and turns names into list positions once, so that posing needs no
 * search by name. The order matters: the clips come first, as they resolve sprite paths, then the
 * bones, then the slots that name bones, and last the clips' parts, which name either. An unknown
 * bone, slot or property or an unreadable colour throws from the constructor, so a finished figure
 * has only positions that exist. After that nothing changes, and only bones and skins are still
 * looked up by name.
 */
#include "platform/motion/SkeletonData.h"

#include "platform/data/JsonNode.h"

#include <algorithm>
#include <stdexcept>
#include <unordered_map>

namespace platform
{
namespace
{
// `at`, `rotation` and `scale` of a bone or slot.
SkeletonData::Joint ReadJoint(const JsonNode& node)
{
    SkeletonData::Joint joint;
    joint.at = {node["at"][0].Float(), node["at"][1].Float()};
    joint.rotation = node["rotation"].Float();
    // One number scales both ways: 2 gives (2, 2) and [2, 3] gives (2, 3). Without a scale it
    // stays (1, 1).
    const JsonNode& scale = node["scale"];
    if (scale.IsArray())
        joint.scale = {scale[0].Float(), scale[1].Float()};
    else if (!scale.IsNone())
        joint.scale = {scale.Float(), scale.Float()};
    return joint;
}

Color ReadColor(const JsonNode& node)
{
    Color color;
    // A missing colour keeps the default; one that can't be read throws.
    if (!node.IsNone() && !FromText(node.Text(), color))
        throw std::invalid_argument("there is no colour " + node.Text());
    return color;
}

// The first entry wins if several have the name.
template <class T>
int PlaceOf(const std::vector<T>& list, std::string_view name)
{
    const auto found =
        std::find_if(list.begin(), list.end(), [name](const T& entry) { return entry.name == name; });
    return found == list.end() ? -1 : static_cast<int>(found - list.begin());
}

template <class T>
int Require(const std::vector<T>& list, std::string_view name)
{
    const int place = PlaceOf(list, name);
    if (place < 0)
        throw std::invalid_argument("there is no bone or slot " + std::string(name));
    return place;
}
}

SkeletonData::SkeletonData(const JsonNode& file) : _clips(file)
{
    for (const auto& [name, node] : file["bones"].Members())
    {
        // Searches only the bones read so far, so a parent must stand earlier in the file. A bone
        // that names itself or a later one throws. SkeletonPose::Settle relies on this order.
        const int parent = node.Has("parent") ? Require(_bones, node["parent"].Text()) : -1;
        _bones.push_back({name, parent, ReadJoint(node)});
    }
    for (const auto& [name, node] : file["slots"].Members())
    {
        const int bone = Require(_bones, node["bone"].Text());
        const std::string sprite = node.Has("sprite") ? _clips.SpritePath(node["sprite"].Text()) : "";
        _slots.push_back({name, bone, ReadJoint(node), sprite, ReadColor(node["color"])});
    }
    for (const auto& [name, sprites] : file["skins"].Members())
    {
        Skin& skin = _skins[name];
        // Both sides go through SpritePath, as the slots' sprites do, so that Wear can find a
        // slot's path among the keys.
        for (const auto& [sprite, other] : sprites.Members())
            skin[_clips.SpritePath(sprite)] = _clips.SpritePath(other.Text());
    }
    // Keeps the order of the clips' parts, because a track's part number is used as an index into
    // this list as well.
    for (const ClipBook::Part& part : _clips.Parts())
        _parts.push_back(FindPart(part));
    for (const AnimationClip& clip : _clips.Clips())
    {
        for (const ClipTrack& track : clip.tracks)
        {
            // Checked in both directions. SkeletonPose::Apply takes a sprite track's value as an
            // index into its names, and the values of other tracks as plain numbers.
            if (track.IsNamed() != (_parts[track.part].kind == Part::Kind::SPRITE))
                throw std::invalid_argument(clip.name + " takes a picture for a number");
        }
    }
}

SkeletonData::Part SkeletonData::FindPart(const ClipBook::Part& part) const
{
    using Kind = Part::Kind;
    static const std::unordered_map<std::string_view, Kind> KINDS{{"x", Kind::X},
                                                                  {"y", Kind::Y},
                                                                  {"position", Kind::POSITION},
                                                                  {"rotation", Kind::ROTATION},
                                                                  {"scale", Kind::SCALE},
                                                                  {"alpha", Kind::ALPHA},
                                                                  {"color", Kind::COLOR},
                                                                  {"sprite", Kind::SPRITE}};
    const auto kind = KINDS.find(part.property);
    if (kind == KINDS.end())
        throw std::invalid_argument("a skeleton has no " + part.property);
    // Relies on the order of Kind, where those of slots begin at ALPHA: "alpha" looks for a slot,
    // "scale" for a bone. A new kind for bones must stand before ALPHA.
    const bool ofSlot = kind->second >= Kind::ALPHA;
    return {kind->second, ofSlot ? Require(_slots, part.path) : Require(_bones, part.path)};
}

int SkeletonData::FindBone(std::string_view name) const
{
    return PlaceOf(_bones, name);
}

// The result may be the argument itself, so the caller must keep that alive. A replacement is not
// looked up again in the skin.
const std::string& SkeletonData::Wear(std::string_view skin, const std::string& sprite) const
{
    const auto worn = _skins.find(skin);
    if (worn == _skins.end())
        return sprite;
    const auto other = worn->second.find(sprite);
    return other == worn->second.end() ? sprite : other->second;
}
}
