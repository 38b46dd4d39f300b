/*
 * Plays clips on several tracks at once and draws the figure that results. A step first advances
 * the runs, then builds the pose from rest with the tracks in ascending order, and only then
 * reports events and ends, because listeners may start other clips. Starting or clearing a track
 * and changing the data pose the figure at once, without waiting for a step. Clips and sprite
 * paths are held by pointer into the shared data, so new data drops the runs, the queues and the
 * loaded pictures.
 */
#include "platform/motion/Skeleton.h"

#include "platform/device/Log.h"
#include "platform/draw/Painter.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/ObjectAttribute.h"

namespace platform
{
FIELDS(Skeleton)

namespace
{
const ObjectAttribute
    SKELETON("skeleton",
             [](Object& object, std::string_view path)
             {
                 auto* skeleton = object.Get<Skeleton>();
                 (skeleton ? *skeleton : object.Add<Skeleton>()).SetData(SkeletonData::Load(path));
                 return true;
             });
const ObjectAttribute SKIN("skin",
                           [](Object& object, std::string_view skin)
                           {
                               // The skeleton must be there already. Its data must be set too,
                               // since SetData clears the skin.
                               auto* skeleton = object.Get<Skeleton>();
                               if (skeleton)
                                   skeleton->SetSkin(skin);
                               return skeleton != nullptr;
                           });
const ObjectAttribute PLAYS("plays",
                            [](Object& object, std::string_view clip)
                            {
                                auto* skeleton = object.Get<Skeleton>();
                                if (!skeleton)
                                    return false;
                                // Kept as the start clip as well as played now, so a later
                                // Initialize or a copy begins with it again.
                                skeleton->SetStart(clip, true);
                                skeleton->Initialize();
                                return true;
                            });
}

void Skeleton::SetData(std::shared_ptr<const SkeletonData> data)
{
    _data = std::move(data);
    _skin.clear();
    // These point at paths in the old data. Without new data the list stays empty, and Draw shows
    // nothing.
    _pictures.clear();
    for (Track& track : _tracks)
    {
        track.run.Clear();
        track.next.clear();
        // Stops a Report that is under way on this track when a listener changes the data.
        ++track.play;
    }
    Pose();
}

void Skeleton::SetSkin(std::string_view skin)
{
    _skin = skin;
    // Draw loads again only when a slot's path changes, and a new skin leaves the paths as they
    // are. Forgetting them here makes it load the other pictures.
    for (Picture& picture : _pictures)
        picture.loaded = nullptr;
}

void Skeleton::Play(std::string_view clip, bool loop, int track)
{
    // Comes before the lookup, so the track ends up empty when the clip is unknown. It also
    // creates the track that Start needs.
    Clear(track);
    if (const AnimationClip* found = _data ? _data->Clips().Find(clip) : nullptr)
        Start(track, {found, loop});
    else if (_data && !clip.empty())
        Log::Warning(GetObject().Name() + " has no clip " + std::string(clip));
}

void Skeleton::Queue(std::string_view clip, bool loop, int track)
{
    // An unknown clip is ignored without a warning and leaves the track as it is, unlike in Play.
    const AnimationClip* found = _data ? _data->Clips().Find(clip) : nullptr;
    if (!found)
        return;
    if (IsOver(track))
        Start(track, {found, loop});
    else
        _tracks[track].next.push_back({found, loop});
}

void Skeleton::Clear(int track)
{
    // Clearing track 2 of a new skeleton creates tracks 0, 1 and 2, all without a clip.
    while (static_cast<int>(_tracks.size()) <= track)
        _tracks.emplace_back();
    _tracks[track].run.Clear();
    _tracks[track].next.clear();
    ++_tracks[track].play;
    Pose();
}

void Skeleton::SetStart(std::string_view clip, bool loop)
{
    _startClip = clip;
    _startLoops = loop;
}

void Skeleton::Start(int track, const Entry& entry)
{
    _tracks[track].run.Start(*entry.clip, entry.loop);
    ++_tracks[track].play;
    Pose();
    // An inactive skeleton only takes the pose; OnEnabled wakes it later.
    if (IsActive())
        StartNow();
}

const ClipRun* Skeleton::Run(int track) const
{
    // A track that was not created yet and one without a clip both give null, so the queries below
    // need one check for both.
    const bool plays = track < static_cast<int>(_tracks.size()) && _tracks[track].run.Clip();
    return plays ? &_tracks[track].run : nullptr;
}

std::string_view Skeleton::Playing(int track) const
{
    const ClipRun* run = Run(track);
    return run ? std::string_view(run->Clip()->name) : std::string_view();
}

bool Skeleton::Loops(int track) const
{
    const ClipRun* run = Run(track);
    return run && run->Loops();
}

float Skeleton::Length(int track) const
{
    const ClipRun* run = Run(track);
    return run ? run->Clip()->length : 0;
}

bool Skeleton::IsOver(int track) const
{
    const ClipRun* run = Run(track);
    return !run || run->IsOver();
}

void Skeleton::OnEnabled()
{
    Wake();
}

bool Skeleton::Advance(float seconds)
{
    bool goesOn = false;
    for (Track& track : _tracks)
        track.run.Advance(seconds * _speed);
    // Done before the reports, so a listener that asks for a bone's place gets the one of this
    // step.
    Pose();
    // The size is read anew each time, since a listener may add tracks.
    for (size_t i = 0; i < _tracks.size(); ++i)
    {
        Report(static_cast<int>(i));
        // Asked after the report, so that a clip just started by a listener or from the queue
        // keeps the figure moving.
        goesOn |= !_tracks[i].run.IsOver();
    }
    return goesOn;
}

// Reports events until a listener has played something else.
void Skeleton::Report(int place)
{
    Track& track = _tracks[place];
    // Start, Clear and SetData raise the counter. If it was 4 and a listener plays another clip,
    // it no longer equals 4 and the loop ends, so the new run's events are left for a later step.
    const int play = track.play;
    while (track.play == play)
    {
        const ClipRun::Passed passed = track.run.Next();
        if (passed == ClipRun::Passed::NOTHING)
            return;
        const std::string_view clip = track.run.Clip()->name;
        if (passed == ClipRun::Passed::EVENT)
        {
            _events.Send({place, clip, track.run.Event().method, track.run.Event().number});
            continue;
        }
        _ends.Send({place, clip});
        // A listener's own choice goes before the queue. Without one the next clip starts, which
        // raises the counter and ends the loop too.
        if (track.play == play && !track.next.empty())
        {
            // Copied, because pop_front destroys the entry.
            const Entry next = track.next.front();
            track.next.pop_front();
            Start(place, next);
        }
    }
}

void Skeleton::Pose()
{
    if (!_data)
        return;
    _pictures.resize(_data->Slots().size());
    // Starting from rest keeps values of an earlier pose from lingering once no track sets them.
    _pose.Rest(*_data);
    // Later tracks overwrite earlier ones: if track 0 turns a bone to 30 and track 1 turns it to
    // 50, it stands at 50.
    for (Track& track : _tracks)
    {
        for (size_t i = 0; track.run.Clip() && i < track.run.Clip()->tracks.size(); ++i)
        {
            bool newKey = false;
            _pose.Apply(*_data, track.run.Clip()->tracks[i], track.run.Sample(i, newKey));
        }
    }
    _pose.Settle(*_data);
}

Affine Skeleton::BonePlace(std::string_view bone) const
{
    const int place = _data ? _data->FindBone(bone) : -1;
    return place < 0 ? GetObject().World() : GetObject().World() * _pose.bones[place];
}

void Skeleton::CopyState(const Skeleton& source)
{
    Renderer::CopyState(source);
    _data = source._data;
    _skin = source._skin;
    SetStart(source._startClip, source._startLoops);
    _speed = source._speed;
    // The runs and queues point at clips in the data, which the copy now shares, so they stay
    // valid. Listeners are not copied.
    _tracks = source._tracks;
    Pose();
}

void Skeleton::ForEachPicture(const PictureCall& call) const
{
    const auto load = [&](const std::string& sprite)
    {
        // Goes by the skin worn now and leaves out what no atlas has. A picture that several slots
        // or clips use is passed on several times.
        if (const Sprite found = Sprite::FindInAtlas(_data->Wear(_skin, sprite)))
            call(found.Texture());
    };
    if (!_data)
        return;
    for (const SkeletonData::Slot& slot : _data->Slots())
        load(slot.sprite);
    for (const AnimationClip& clip : _data->Clips().Clips())
    {
        for (const ClipTrack& track : clip.tracks)
            std::ranges::for_each(track.names, load);
    }
}

void Skeleton::Draw(Painter& painter)
{
    // Taken once before the loop, which overwrites both in the painter for each slot.
    const Affine place = painter.Place();
    const Color tint = painter.GetColor();
    for (size_t i = 0; i < _pictures.size(); ++i)
    {
        Picture& picture = _pictures[i];
        const SkeletonPose::Slot& shown = _pose.slots[i];
        if (shown.sprite->empty())
            continue;
        // Compares addresses, not texts. The paths stay in place in the data, so a picture is
        // loaded only when the slot turns to another path or SetSkin has reset it.
        if (picture.loaded != shown.sprite)
        {
            picture.loaded = shown.sprite;
            picture.sprite = Sprite::Load(_data->Wear(_skin, *shown.sprite));
        }
        const SkeletonData::Slot& slot = _data->Slots()[i];
        // From the right: the slot's place on its bone, the bone's in the figure, then the
        // figure's own.
        painter.SetPlace(place * _pose.bones[slot.bone] * slot.joint.Place());
        painter.SetColor(tint * shown.color);
        painter.DrawSprite(picture.sprite);
    }
}
}
