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
                                skeleton->SetStart(clip, true);
                                skeleton->Initialize();
                                return true;
                            });
}

void Skeleton::SetData(std::shared_ptr<const SkeletonData> data)
{
    _data = std::move(data);
    _skin.clear();
    _pictures.clear();
    for (Track& track : _tracks)
    {
        track.run.Clear();
        track.next.clear();
        ++track.play;
    }
    Pose();
}

void Skeleton::SetSkin(std::string_view skin)
{
    _skin = skin;
    for (Picture& picture : _pictures)
        picture.loaded = nullptr;
}

void Skeleton::Play(std::string_view clip, bool loop, int track)
{
    Clear(track);
    if (const AnimationClip* found = _data ? _data->Clips().Find(clip) : nullptr)
        Start(track, {found, loop});
    else if (_data && !clip.empty())
        Log::Warning(GetObject().Name() + " has no clip " + std::string(clip));
}

void Skeleton::Queue(std::string_view clip, bool loop, int track)
{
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
    if (IsActive())
        StartNow();
}

const ClipRun* Skeleton::Run(int track) const
{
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
    Pose();
    for (size_t i = 0; i < _tracks.size(); ++i)
    {
        Report(static_cast<int>(i));
        goesOn |= !_tracks[i].run.IsOver();
    }
    return goesOn;
}

// Until a listener has played something else.
void Skeleton::Report(int place)
{
    Track& track = _tracks[place];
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
        if (track.play == play && !track.next.empty())
        {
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
    const auto& bones = _data->Bones();
    const auto& slots = _data->Slots();
    _joints.resize(bones.size());
    _bones.resize(bones.size());
    _pictures.resize(slots.size());
    for (size_t i = 0; i < bones.size(); ++i)
        _joints[i] = bones[i].joint;
    for (size_t i = 0; i < slots.size(); ++i)
    {
        _pictures[i].color = slots[i].color;
        _pictures[i].name = &slots[i].sprite;
    }

    for (Track& track : _tracks)
    {
        for (size_t i = 0; track.run.Clip() && i < track.run.Clip()->tracks.size(); ++i)
        {
            bool newKey = false;
            const Values values = track.run.Sample(i, newKey);
            const ClipTrack& keys = track.run.Clip()->tracks[i];
            Apply(_data->Parts()[keys.part], values, keys);
        }
    }
    for (size_t i = 0; i < bones.size(); ++i)
        _bones[i] = bones[i].parent < 0 ? _joints[i].Place() : _bones[bones[i].parent] * _joints[i].Place();
}

void Skeleton::Apply(const SkeletonData::Part& part, const Values& values, const ClipTrack& track)
{
    using Kind = SkeletonData::Part::Kind;
    switch (part.kind)
    {
    case Kind::X:
        _joints[part.place].at.x = values[0];
        break;
    case Kind::Y:
        _joints[part.place].at.y = values[0];
        break;
    case Kind::POSITION:
        _joints[part.place].at = FromValues<Vec2>(values);
        break;
    case Kind::ROTATION:
        _joints[part.place].rotation = values[0];
        break;
    case Kind::SCALE:
        _joints[part.place].scale = FromValues<Vec2>(values);
        break;
    case Kind::ALPHA:
        _pictures[part.place].color.a = values[0];
        break;
    case Kind::COLOR:
        _pictures[part.place].color = FromValues<Color>(values);
        break;
    case Kind::SPRITE:
        _pictures[part.place].name = &track.names[static_cast<size_t>(values[0])];
        break;
    }
}

Affine Skeleton::BonePlace(std::string_view bone) const
{
    const int place = _data ? _data->FindBone(bone) : -1;
    return place < 0 ? GetObject().World() : GetObject().World() * _bones[place];
}

void Skeleton::CopyState(const Skeleton& source)
{
    Renderer::CopyState(source);
    _data = source._data;
    _skin = source._skin;
    SetStart(source._startClip, source._startLoops);
    _speed = source._speed;
    _tracks = source._tracks;
    Pose();
}

void Skeleton::Draw(Painter& painter)
{
    const Affine place = painter.Place();
    const Color tint = painter.GetColor();
    for (size_t i = 0; i < _pictures.size(); ++i)
    {
        Picture& picture = _pictures[i];
        if (picture.name->empty())
            continue;
        if (picture.loaded != picture.name)
        {
            picture.loaded = picture.name;
            picture.sprite = Sprite::Load(_data->Wear(_skin, *picture.name));
        }
        const SkeletonData::Slot& slot = _data->Slots()[i];
        painter.SetPlace(place * _bones[slot.bone] * slot.joint.Place());
        painter.SetColor(tint * picture.color);
        painter.DrawSprite(picture.sprite);
    }
}
}
