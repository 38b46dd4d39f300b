#pragma once

#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/motion/ClipRun.h"
#include "platform/motion/Moving.h"
#include "platform/motion/SkeletonPose.h"
#include "platform/time/Subject.h"

#include <deque>

namespace platform
{
// A named moment in a clip.
struct SkeletonEvent
{
    int track;
    std::string_view clip;
    std::string_view name;
    int number;
};

// The end of a clip, or of one pass of a loop.
struct SkeletonEnd
{
    int track;
    std::string_view clip;
};

// Shows a figure on bones and plays its clips, one on each track; higher tracks have the last
// word. In a template, skeleton="Effector/Ribbon" gives any object one, skin="Hard" and
// plays="idle" set it up.
class Skeleton final : public Renderer, private Moving
{
public:
    Skeleton() { SetOrder(0); }

    const std::shared_ptr<const SkeletonData>& Data() const { return _data; }
    void SetData(std::shared_ptr<const SkeletonData> data); // The figure is at rest then, without skin.
    void SetSkin(std::string_view skin);
    void SetSpeed(float speed) { _speed = speed; } // 0 freezes it.

    // Plays from the clip's start, in place of all that the track had before it. An unknown one clears the
    // track.
    void Play(std::string_view clip, bool loop, int track = 0);
    // Plays after what the track plays now, at the end of its pass.
    void Queue(std::string_view clip, bool loop, int track = 0);
    void Clear(int track = 0);

    // What it begins with. Setting it changes nothing that plays now.
    void SetStart(std::string_view clip, bool loop);
    bool StartLoops() const { return _startLoops; }
    void Initialize() { Play(_startClip, _startLoops); } // Begins anew, on the first track.

    std::string_view Playing(int track = 0) const; // Empty if nothing plays.
    bool Loops(int track = 0) const;
    float Length(int track = 0) const; // 0 if nothing plays.
    float Length(std::string_view clip) const { return _data ? _data->Clips().Length(clip) : 0; }
    // Nothing plays there, or it stands at its end.
    bool IsOver(int track = 0) const;

    const Stream<SkeletonEvent>& Events() const { return _events; }
    const Stream<SkeletonEnd>& Ends() const { return _ends; }

    // The bone's place in the world; the object's own for an unknown one.
    Affine BonePlace(std::string_view bone) const;

    void CopyState(const Skeleton& source);
    void Draw(Painter& painter) override;
    // Goes through the pictures of all its clips.
    void ForEachPicture(const PictureCall& call) const override;
    void OnEnabled() override;
    void OnDisabled() override { Sleep(); }

private:
    struct Entry
    {
        const AnimationClip* clip;
        bool loop;
    };
    struct Track
    {
        ClipRun run;
        std::deque<Entry> next;
        int play = 0; // Grows with each start.
    };
    // A slot's sprite is looked up when it is drawn.
    struct Picture
    {
        const std::string* loaded = nullptr;
        Sprite sprite;
    };

    bool Advance(float seconds) override;
    void Report(int track);
    void Start(int track, const Entry& entry);
    const ClipRun* Run(int track) const;
    void Pose();

    std::shared_ptr<const SkeletonData> _data;
    std::string _skin;
    std::string _startClip;
    bool _startLoops = false;
    float _speed = 1;
    std::deque<Track> _tracks; // A deque, whose tracks stay in place while handlers add more.
    SkeletonPose _pose;
    std::vector<Picture> _pictures;
    Subject<SkeletonEvent> _events;
    Subject<SkeletonEnd> _ends;
};
}
