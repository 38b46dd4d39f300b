/*
 * Plays the clips of a book by writing their values into properties of the object and its
 * descendants. Play leads to Start, which binds the book's parts, puts those the new clip leaves
 * out back to rest and shows the first pose; afterwards Advance moves the run, poses, sends events
 * and looks for a change to follow, in that order. Writing a property or calling a method may
 * start another clip in the midst of this, so _play grows with each start and the loops compare it
 * to notice. _parts has the book's order, so a track's part number fits both lists.
 */
#include "platform/motion/Animator.h"

#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "platform/scene/Guard.h"
#include "platform/scene/template/Classes.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/ObjectAttribute.h"

#include <algorithm>

namespace platform
{
FIELDS(Animator)

namespace
{
const ObjectAttribute
    CLIPS("clips",
          [](Object& object, std::string_view path)
          {
              // An animator that is there already gets the new book, so the attribute never adds a
              // second one.
              Animator* animator = object.Get<Animator>();
              (animator ? *animator : object.Add<Animator>()).SetClips(ClipBook::Load(path));
              return true;
          });

Object* FindPart(Object& root, std::string_view path)
{
    if (path.empty())
        return &root;
    Object* found = root.Find(path);
    return found ? found : root.FindBelow(path);
}
}

const ClipBook& Animator::Clips() const
{
    // Stands in for a missing book, so the other methods can ask for clips, parts and parameters
    // without a null check.
    static const ClipBook NONE{JsonNode()};
    return _book ? *_book : NONE;
}

void Animator::SetClips(std::shared_ptr<const ClipBook> clips)
{
    // Has to come first: it writes the rest values through the old bindings and clears the run,
    // which points into a clip of the old book.
    Rebind();
    _parts.clear();
    _lastPlayed.clear();
    _book = std::move(clips);
    // Clips() is the new book by now. Its parameters all begin at 0, and what was set before is
    // lost.
    _parameters.assign(Clips().ParameterCount(), {});
}

void Animator::Play(std::string_view clip)
{
    _lastPlayed = clip;
    // Noted even if the name has no clip. In both cases OnEnabled then leaves out the book's start
    // clip.
    _playedHidden = !IsActive();
    if (const AnimationClip* found = Clips().Find(clip))
        Start(*found);
    else
        Log::Warning(GetObject().Name() + " has no clip " + _lastPlayed);
}

void Animator::Start(const AnimationClip& clip)
{
    // Must come before the first pose, or the rest values would be read from what the clip has
    // written.
    Bind();
    _run.Start(clip, clip.loop);
    ++_play;
    for (const ClipTrack& track : clip.tracks)
        _parts[track.part].play = _play;
    // If play 1 moved A and B and play 2 moves only B, B now carries 2 and A still 1, so A goes
    // back to rest.
    for (Part& part : _parts)
    {
        if (part.play != _play)
            Rest(part);
    }
    // Also done while inactive, so the object already has the right pose when it appears.
    Pose();
    if (IsActive())
        StartNow();
}

// Finds what the clips move, and remembers how it is before they do.
void Animator::Bind()
{
    // Binds once for each book; SetClips empties the list, and the next start fills it again.
    if (!_parts.empty() || Clips().Parts().empty())
        return;
    for (const ClipBook::Part& place : Clips().Parts())
    {
        // Added even if its object or property is not found, as the indexes must stay those of the
        // book. Pose and Rest pass over such a part.
        Part& part = _parts.emplace_back();
        if (Object* object = FindPart(GetObject(), place.path))
            part.property = BoundProperty(*object, place.property);
        if (!part.property)
            Log::Warning(GetObject().Name() + " has no " + place.path + '.' + place.property + " to animate");
        else if (part.property.IsNamed())
            part.restNamed = part.property.Keep();
        else
            part.rest = part.property.Read();
    }
}

void Animator::Rest(Part& part)
{
    // Play 0 marks a part that rests already. It is not written again, so a value it got from
    // elsewhere since then stays.
    if (std::exchange(part.play, 0) == 0 || !part.property)
        return;
    if (part.property.IsNamed())
        part.property.Restore(part.restNamed);
    else
        part.property.Write(part.rest);
}

void Animator::Rebind()
{
    _run.Clear();
    // Ends the wait of each ClipEnd handed out before, and stops a Pose or SendEvents that is
    // under way.
    ++_play;
    for (Part& part : _parts)
        Rest(part);
}

void Animator::CopyState(const Animator& source)
{
    _book = source._book;
    _speed = source._speed;
    _lastPlayed = source._lastPlayed;
    _parameters = source._parameters;
    if (source._parts.empty())
        return;
    // Binds to the copy's own objects. The rest values read here come from the middle of a clip,
    // so the source's replace them below.
    Bind();
    for (size_t i = 0; i < _parts.size(); ++i)
    {
        // The tree was copied in the midst of a clip.
        _parts[i].rest = source._parts[i].rest;
        _parts[i].restNamed = source._parts[i].restNamed;
        _parts[i].play = source._parts[i].play;
    }
    _run = source._run;
    _play = source._play;
    // Counts the clip taken over as played, so that OnEnabled lets it go on instead of beginning
    // the start clip.
    _playedHidden = _run.Clip() != nullptr;
}

void Animator::OnEnabled()
{
    const bool played = std::exchange(_playedHidden, false);
    // The start clip begins anew each time the object is enabled, unless something was played
    // while it was hidden.
    if (!played && Clips().Start())
        Start(*Clips().Start());
    Wake();
}

void Animator::OnDisabled()
{
    Sleep();
}

bool Animator::Advance(float seconds)
{
    const int play = _play;
    _run.Advance(seconds * _speed);
    Pose();
    SendEvents();
    // If an event or the pose has started another clip, Follow is left out, so that clip is not
    // replaced in the step that began it.
    return _play != play || Follow() || !_run.IsOver();
}

void Animator::Pose()
{
    const int play = _play;
    // Showing or hiding something may play another clip.
    for (size_t i = 0; _play == play && _run.Clip() && i < _run.Clip()->tracks.size(); ++i)
    {
        const ClipTrack& track = _run.Clip()->tracks[i];
        const BoundProperty& property = _parts[track.part].property;
        if (!property || property.IsNamed() != track.IsNamed())
            continue;
        bool newKey = false;
        // Numbers are written in each frame, names only when a new key is reached. For a name, the
        // first value is its index in the track's names.
        const Values values = _run.Sample(i, newKey);
        if (!property.IsNamed())
            property.Write(values);
        else if (newKey)
            property.WriteNamed(track.names[static_cast<size_t>(values[0])]);
    }
}

// Sends them until one of them leads to another clip.
void Animator::SendEvents()
{
    const int play = _play;
    // After a new start, _run holds the events of the new clip, which wait for its own Advance.
    while (_play == play)
    {
        const ClipRun::Passed passed = _run.Next();
        if (passed == ClipRun::Passed::NOTHING)
            return;
        if (passed == ClipRun::Passed::END)
            continue;
        const ClipEvent& event = _run.Event();
        Guarded(*this, event.method.c_str(), [&] { CallMethod(GetObject(), event.method, event.number); });
    }
}

bool Animator::Follow()
{
    // The book's order is the priority: the first change that is met wins, and one call follows
    // one change at most.
    for (const ClipBook::Change& change : Clips().Changes())
    {
        if (!IsMet(change))
            continue;
        for (const ClipBook::Condition& condition : change.conditions)
        {
            // Only the triggers this change asked for are used up; others stay set until a change
            // needs them. It happens before Start, whose pose may run code that sets them again.
            if (_parameters[condition.parameter].isTrigger)
                _parameters[condition.parameter] = {};
        }
        Start(*change.to);
        return true;
    }
    return false;
}

bool Animator::IsMet(const ClipBook::Change& change) const
{
    using Test = ClipBook::Condition::Test;
    // A change without "from" leads away from any clip but its own target; otherwise a flag that
    // stays set would restart that clip in every frame.
    if ((change.from && change.from != _run.Clip()) || (!change.from && change.to == _run.Clip()))
        return false;
    if (change.atEnd && _run.Passes() == 0)
        return false;
    // Without conditions this is true, so a change may depend on the end of the clip alone.
    return std::all_of(change.conditions.begin(), change.conditions.end(),
                       [this](const ClipBook::Condition& condition)
                       {
                           const float value = _parameters[condition.parameter].value;
                           switch (condition.test)
                           {
                           case Test::SET:
                               return value != 0;
                           case Test::UNSET:
                               return value == 0;
                           case Test::ABOVE:
                               return value > condition.number;
                           case Test::BELOW:
                               return value < condition.number;
                           }
                           return false;
                       });
}

void Animator::SetParameter(std::string_view parameter, float value, bool isTrigger)
{
    // A name that no condition in the book uses has no place and is ignored without a warning.
    const int place = Clips().Parameter(parameter);
    if (place < 0)
        return;
    _parameters[place] = {value, isTrigger};
    // A set value may meet a change even after the clip has run out, so the changes must be looked
    // at again.
    if (IsActive())
        Wake();
}

ClipEnd Animator::Finished() const
{
    return ClipEnd(*this);
}

bool ClipEnd::IsOver() const
{
    return !_animator || !_animator->IsActive() || _animator->_play != _play || _animator->_run.IsOver();
}
}
