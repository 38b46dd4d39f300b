/*
 * Reads a book of clips from JSON and works out the values of their tracks at a given time. The
 * order in the constructor matters: clips are read as the file lists them, since "like" looks
 * among those before, then sorted by name for the binary search in Find. Only then are the start
 * clip and the changes resolved, as they keep pointers into _clips, which must not move
 * afterwards. Parts, parameters and the names in a track are kept once in lists and referred to by
 * index.
 */
#include "platform/motion/ClipBook.h"

#include "platform/data/JsonNode.h"

#include <algorithm>
#include <stdexcept>

namespace platform
{
namespace
{
// The place of `entry` in the list, where it is put if it is new.
template <class T>
int PlaceOf(std::vector<T>& list, T entry)
{
    // In a list of a and b, b gives 1 and leaves the list alone, while c is added and gives 2.
    // Indexes handed out earlier stay valid, as entries are only appended.
    const auto found = std::find(list.begin(), list.end(), entry);
    const int place = static_cast<int>(found - list.begin());
    if (found == list.end())
        list.push_back(std::move(entry));
    return place;
}

Ease EaseOf(const JsonNode& name)
{
    if (const auto ease = EnumValue<Ease>(name.Text()))
        return *ease;
    throw std::invalid_argument("there is no ease " + name.Text());
}
}

ClipBook::ClipBook(const JsonNode& file) : _folder(file["sprites"].Text())
{
    for (const auto& [name, clip] : file["clips"].Members())
        ReadClip(name, clip);
    std::sort(_clips.begin(), _clips.end(),
              [](const AnimationClip& a, const AnimationClip& b) { return a.name < b.name; });
    if (file.Has("start"))
        _start = Get(file["start"].Text());
    for (const JsonNode& change : file["changes"].Items())
        ReadChange(change);
}

void ClipBook::ReadClip(const std::string& name, const JsonNode& node)
{
    // With "like" all that follows changes a full copy: what the node doesn't mention stays as in
    // the model.
    AnimationClip clip = node.Has("like") ? CopyOf(node["like"].Text()) : AnimationClip();
    clip.name = name;
    if (node.Has("loop"))
        clip.loop = node["loop"].Bool();
    if (node.Has("staggered"))
        clip.staggered = node["staggered"].Bool();
    for (const auto& [part, keys] : node["tracks"].Members())
    {
        ClipTrack track = ReadTrack(part, keys);
        // The length only grows here. A copy of a clip of 2 seconds whose new tracks end at 1
        // still lasts 2, unless "length" says otherwise.
        clip.length = std::max(clip.length, track.keys.back().time);
        // A track for the same part replaces the copied one, so no part is moved by two tracks of
        // a clip.
        std::erase_if(clip.tracks, [&track](const ClipTrack& other) { return other.part == track.part; });
        clip.tracks.push_back(std::move(track));
    }
    // Copied events are replaced as a whole, not mixed with the new ones; an empty list removes
    // them.
    if (node.Has("events"))
        clip.events.clear();
    for (const JsonNode& event : node["events"].Items())
    {
        clip.events.push_back({event[0].Float(), event[1].Text(), event[2].Int()});
        clip.length = std::max(clip.length, clip.events.back().time);
    }
    // Events at the same time keep the order of the file.
    std::stable_sort(clip.events.begin(), clip.events.end(),
                     [](const ClipEvent& a, const ClipEvent& b) { return a.time < b.time; });
    // Comes last, so it overrules the keys and events, and may cut the clip short or let it stand
    // still at the end.
    if (node.Has("length"))
        clip.length = node["length"].Float();
    _clips.push_back(std::move(clip));
}

// A clip that has been read before, or "<path of another book>/<clip>".
AnimationClip ClipBook::CopyOf(std::string_view clip)
{
    // The last slash divides, as the path of a book may have some itself: "Effector/Star/open" is
    // the clip "open" of "Effector/Star".
    const size_t slash = clip.rfind('/');
    if (slash == clip.npos)
    {
        // Goes through them one by one, because the list isn't sorted until all clips are read.
        const auto found = std::ranges::find(_clips, clip, &AnimationClip::name);
        if (found == _clips.end())
            throw std::invalid_argument("there is no clip " + std::string(clip) + " further up");
        return *found;
    }
    const auto book = Load(clip.substr(0, slash));
    AnimationClip copy = *book->Get(std::string(clip.substr(slash + 1)));
    // The copied tracks count parts in the other book's list. Its part 0 may be part 3 here, so
    // each is looked up by path and property, and added if this book lacks it.
    for (ClipTrack& track : copy.tracks)
        track.part = PlaceOf(_parts, book->_parts[track.part]);
    return copy;
}

// What can't be half of two things jumps.
void ClipBook::ReadValue(const JsonNode& value, bool isSprite, ClipKey& key, ClipTrack& track) const
{
    Color color;
    // A list sets the values one by one: those beyond the key's size are dropped, and those it
    // lacks keep their defaults. A single number fills them all, so 2 as a scale counts for both
    // axes.
    if (value.IsArray())
    {
        for (size_t i = 0; i < std::min(value.Size(), key.values.size()); ++i)
            key.values[i] = value[i].Float();
    }
    else if (value.GetKind() == JsonNode::Kind::BOOL)
    {
        key.values[0] = value.Bool();
        // Overrules an ease given in the file, which ReadTrack has set before.
        key.ease = Ease::HOLD;
    }
    else if (value.GetKind() != JsonNode::Kind::TEXT)
        key.values.fill(value.Float());
    else if (value.Text().starts_with('#'))
    {
        if (!FromText(value.Text(), color))
            throw std::invalid_argument("there is no colour " + value.Text());
        key.values = ToValues(color);
    }
    else
    {
        const std::string name = isSprite ? SpritePath(value.Text()) : value.Text();
        // The name itself stays with the track; the key holds its index as a number, which
        // Animator::Pose turns back into the name.
        key.values[0] = static_cast<float>(PlaceOf(track.names, name));
        key.isNamed = true;
        key.ease = Ease::HOLD;
    }
}

// `part` is "Body/Eyes.scale", or "scale" for the object itself.
ClipTrack ClipBook::ReadTrack(std::string_view part, const JsonNode& keys)
{
    // "Body/Eyes.scale" gives the path "Body/Eyes" and the property "scale". Without a dot the
    // path is empty, which stands for the animator's own object.
    const size_t dot = part.rfind('.');
    const std::string path(dot == part.npos ? "" : part.substr(0, dot));
    const std::string property(part.substr(dot == part.npos ? 0 : dot + 1));

    ClipTrack track;
    track.part = PlaceOf(_parts, Part{path, property});
    for (const JsonNode& node : keys.Items())
    {
        ClipKey key;
        key.time = node[0].Float();
        // The optional third entry shapes the way that leads to this key, not the one that leaves
        // it.
        if (node.Size() > 2)
            key.ease = EaseOf(node[2]);
        ReadValue(node[1], property == "sprite", key, track);
        // The first key is compared with itself and so passes; each later one must be of its kind,
        // as a track is either named or not as a whole.
        if (key.isNamed != (track.keys.empty() ? key : track.keys.front()).isNamed)
            throw std::invalid_argument(std::string(part) + " has names and numbers");
        // Equal times are allowed and make a jump: Sample goes on to the later of the two.
        if (!track.keys.empty() && key.time < track.keys.back().time)
            throw std::invalid_argument("the keys of " + std::string(part) + " are out of order");
        track.keys.push_back(key);
    }
    // ReadClip and Sample both rely on at least one key.
    if (track.keys.empty())
        throw std::invalid_argument(std::string(part) + " has no keys");
    return track;
}

void ClipBook::ReadChange(const JsonNode& node)
{
    Change change;
    // Null means that the change may start from any clip. "to" has no such default, and a name
    // without clip throws.
    change.from = node.Has("from") ? Get(node["from"].Text()) : nullptr;
    change.to = Get(node["to"].Text());
    change.atEnd = node["atEnd"].Bool();
    // "when" may be a list, whose conditions must all be met, a single text, or left out.
    if (const JsonNode& when = node["when"]; when.IsArray())
    {
        for (const JsonNode& condition : when.Items())
            change.conditions.push_back(ReadCondition(condition.Text()));
    }
    else if (!when.IsNone())
        change.conditions.push_back(ReadCondition(when.Text()));
    _changes.push_back(std::move(change));
}

// "open", "!open", "speed > 0.5", "speed < 2".
ClipBook::Condition ClipBook::ReadCondition(std::string_view text)
{
    using Test = Condition::Test;
    Condition condition;
    // The name ends at the first space or sign, so "speed>0.5" and "speed > 0.5" read the same. In
    // the latter the sign is at 6 and the number begins at 8.
    std::string name(text.substr(0, text.find_first_of(" <>")));
    if (const size_t sign = text.find_first_of("<>"); sign != text.npos)
    {
        condition.test = text[sign] == '>' ? Test::ABOVE : Test::BELOW;
        condition.number = JsonNode(text.substr(text.find_first_not_of(' ', sign + 1))).Float();
    }
    else if (name.starts_with('!'))
    {
        condition.test = Test::UNSET;
        name.erase(0, 1);
    }
    // Conditions are what creates parameters: one that none of them names doesn't exist for
    // Parameter().
    condition.parameter = PlaceOf(_parameters, std::move(name));
    return condition;
}

const AnimationClip* ClipBook::Find(std::string_view clip) const
{
    const auto found =
        std::lower_bound(_clips.begin(), _clips.end(), clip,
                         [](const AnimationClip& entry, std::string_view name) { return entry.name < name; });
    // The search ends at the first name that isn't smaller, which may be another clip's or the end
    // of the list, hence the comparison.
    return found != _clips.end() && found->name == clip ? &*found : nullptr;
}

const AnimationClip* ClipBook::Get(const std::string& clip) const
{
    if (const AnimationClip* found = Find(clip))
        return found;
    throw std::invalid_argument("there is no clip " + clip);
}

int ClipBook::Parameter(std::string_view name) const
{
    const auto found = std::find(_parameters.begin(), _parameters.end(), name);
    return found == _parameters.end() ? -1 : static_cast<int>(found - _parameters.begin());
}

float ClipBook::Length(std::string_view clip) const
{
    const AnimationClip* found = Find(clip);
    return found ? found->length : 0;
}

float ClipBook::EventTime(std::string_view clip, std::string_view method) const
{
    if (const AnimationClip* found = Find(clip))
    {
        // The events are sorted by time, so the earliest call of the method counts. A result of 0
        // may mean the very start, or that clip or event is missing.
        for (const ClipEvent& event : found->events)
        {
            if (event.method == method)
                return event.time;
        }
    }
    return 0;
}

Values ClipTrack::Sample(float time, size_t& at) const
{
    // `at` is the caller's bookmark, so playing forwards goes on from the last key. When time has
    // gone back, as at the start of a new round, the search begins again.
    if (at >= keys.size() || keys[at].time > time)
        at = 0;
    while (at + 1 < keys.size() && keys[at + 1].time <= time)
        ++at;
    // Before the first key and from the last one on, the value of that key holds. Past this line
    // the next key is later than this one, so the division below never meets 0.
    if (at + 1 == keys.size() || time <= keys[at].time)
        return keys[at].values;
    const ClipKey& from = keys[at];
    const ClipKey& to = keys[at + 1];
    // With keys of 10 at 1 second and 20 at 3, time 1.5 is a quarter of the way; an even ease
    // gives 12.5.
    const float way = Eased(to.ease, (time - from.time) / (to.time - from.time));
    Values values;
    for (size_t i = 0; i < values.size(); ++i)
        values[i] = from.values[i] + (to.values[i] - from.values[i]) * way;
    return values;
}
}
