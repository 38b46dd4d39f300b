#include "platform/motion/Animator.h"

#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "platform/motion/Animators.h"
#include "platform/scene/Guard.h"
#include "platform/scene/World.h"
#include "platform/scene/template/Classes.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/ObjectAttribute.h"

#include <algorithm>
#include <cmath>

namespace platform
{
FIELDS(Animator)

namespace
{
constexpr float ROUNDING = 1e-5f;

const ObjectAttribute
    CLIPS("clips",
          [](Object& object, std::string_view path)
          {
              Animator* animator = object.Get<Animator>();
              (animator ? *animator : object.Add<Animator>()).SetClips(ClipBook::Load(path));
              return true;
          });
}

void Animators::Join(Animator& animator)
{
    if (animator._place >= 0)
        return;
    animator._place = static_cast<int32_t>(_running.size());
    _running.push_back(&animator);
}

void Animators::Leave(Animator& animator)
{
    if (animator._place < 0)
        return;
    _running[animator._place] = nullptr;
    animator._place = -1;
    _hasGaps = true;
}

void Animators::Run()
{
    // Those that begin meanwhile move from the next frame on.
    const size_t count = _running.size();
    for (size_t i = 0; i < count; ++i)
    {
        Animator* animator = _running[i];
        if (!animator)
            continue;
        const float seconds = animator->_startFrame == Time::Frame() ? 0 : Time::Delta();
        bool goesOn = false;
        Guarded(*animator, "Advance", [&] { goesOn = animator->Advance(seconds * animator->_speed); });
        if (!goesOn && _running[i])
            Leave(*animator);
    }
    if (!std::exchange(_hasGaps, false))
        return;
    std::erase(_running, nullptr);
    for (size_t i = 0; i < _running.size(); ++i)
        _running[i]->_place = static_cast<int32_t>(i);
}

const ClipBook& Animator::Clips() const
{
    static const ClipBook NONE{JsonNode()};
    return _book ? *_book : NONE;
}

void Animator::SetClips(std::shared_ptr<const ClipBook> clips)
{
    Rebind();
    _parts.clear();
    _parameters.clear();
    _lastPlayed.clear();
    _book = std::move(clips);
}

void Animator::Play(std::string_view clip)
{
    _lastPlayed = clip;
    _playedHidden = !IsActive();
    if (const AnimationClip* found = Clips().Find(clip))
        Start(*found);
}

void Animator::Start(const AnimationClip& clip)
{
    Bind();
    _clip = &clip;
    ++_play;
    _startFrame = Time::Frame();
    _time = 0;
    _passes = 0;
    _nextEvent = 0;
    _keys.assign(clip.tracks.size(), 0);
    for (const ClipTrack& track : clip.tracks)
        _parts[track.part].play = _play;
    for (Part& part : _parts)
    {
        if (part.play != _play)
            Rest(part);
    }
    Pose();
    Wake();
}

// Finds what the clips move, and remembers how it is before they do.
void Animator::Bind()
{
    if (!_parts.empty() || Clips().Parts().empty())
        return;
    _parameters.resize(Clips().ParameterCount());
    for (const ClipBook::Part& place : Clips().Parts())
    {
        Part& part = _parts.emplace_back();
        if (Object* object = place.path.empty() ? &GetObject() : GetObject().Find(place.path))
            part.property = BoundProperty(*object, place.property);
        if (!part.property)
            Log::Warning(GetObject().Name() + " has no " + place.path + '.' + place.property + " to animate");
        else if (part.property.IsText())
            part.restText = part.property.ReadText();
        else
            part.rest = part.property.Read();
    }
}

void Animator::Rest(Part& part)
{
    if (std::exchange(part.play, 0) == 0 || !part.property)
        return;
    if (part.property.IsText())
        part.property.WriteText(part.restText);
    else
        part.property.Write(part.rest);
}

void Animator::Rebind()
{
    _clip = nullptr;
    ++_play;
    for (Part& part : _parts)
        Rest(part);
}

void Animator::CopyState(const Animator& source)
{
    _book = source._book;
    _speed = source._speed;
    _lastPlayed = source._lastPlayed;
    if (source._parts.empty())
        return;
    Bind();
    for (size_t i = 0; i < _parts.size(); ++i)
    {
        // The tree was copied in the midst of a clip.
        _parts[i].rest = source._parts[i].rest;
        _parts[i].restText = source._parts[i].restText;
        _parts[i].play = source._parts[i].play;
    }
    _parameters = source._parameters;
    _clip = source._clip;
    _keys = source._keys;
    _time = source._time;
    _passes = source._passes;
    _nextEvent = source._nextEvent;
    _play = source._play;
    _playedHidden = _clip != nullptr;
}

void Animator::Wake()
{
    if (IsActive())
        World::Current().System<Animators>().Join(*this);
}

void Animator::OnEnabled()
{
    const bool played = std::exchange(_playedHidden, false);
    if (!played && Clips().Start())
        Start(*Clips().Start());
    Wake();
}

void Animator::OnDisabled()
{
    World::Current().System<Animators>().Leave(*this);
}

bool Animator::Advance(float seconds)
{
    if (!_clip)
        return false;
    const int play = _play;
    _time += seconds;
    Pose();
    if (!SendEvents() || Follow() || _play != play)
        return true;
    return !IsOver();
}

void Animator::Pose()
{
    const AnimationClip& clip = *_clip;
    const int play = _play;
    const float time = clip.loop && clip.length > 0 ? std::fmod(_time, clip.length) : _time;
    for (size_t i = 0; i < clip.tracks.size(); ++i)
    {
        const ClipTrack& track = clip.tracks[i];
        const BoundProperty& property = _parts[track.part].property;
        if (!property)
            continue;
        const size_t last = _keys[i];
        const Values values = track.Sample(time, _keys[i]);
        if (!property.IsText())
            property.Write(values);
        else if (_keys[i] != last || _startFrame == Time::Frame())
            property.WriteText(track.texts[static_cast<size_t>(values[0])]);
        if (_play != play) // showing or hiding something may have played another clip
            return;
    }
}

// Gives false when an event has led to another clip.
bool Animator::SendEvents()
{
    const AnimationClip& clip = *_clip;
    const int play = _play;
    while (_play == play)
    {
        if (_nextEvent < clip.events.size() && clip.events[_nextEvent].time <= _time + ROUNDING)
        {
            const ClipEvent& event = clip.events[_nextEvent++];
            Guarded(*this, event.method.c_str(),
                    [&] { CallMethod(GetObject(), event.method, event.number); });
        }
        else if (clip.loop && clip.length > 0 && _time >= clip.length)
        {
            _time -= clip.length;
            ++_passes;
            _nextEvent = 0;
        }
        else
            return true;
    }
    return false;
}

bool Animator::Follow()
{
    for (const ClipBook::Change& change : Clips().Changes())
    {
        if (!IsMet(change))
            continue;
        for (const ClipBook::Condition& condition : change.conditions)
        {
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
    if ((change.from && change.from != _clip) || (!change.from && change.to == _clip))
        return false;
    if (change.atEnd && !IsOver() && _passes == 0)
        return false;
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
    const int place = Clips().Parameter(parameter);
    if (place < 0)
        return;
    _parameters.resize(Clips().ParameterCount());
    _parameters[place] = {value, isTrigger};
    Wake();
}

bool Animator::IsOver() const
{
    return !_clip || (!_clip->loop && _time + ROUNDING >= _clip->length);
}

float Animator::Progress() const
{
    if (!_clip)
        return 0;
    return _clip->length > 0 ? static_cast<float>(_passes) + _time / _clip->length : 1;
}

ClipEnd Animator::Finished() const
{
    return ClipEnd(*this);
}

bool ClipEnd::IsOver() const
{
    return !_animator || !_animator->IsActive() || _animator->_play != _play || _animator->IsOver();
}
}
