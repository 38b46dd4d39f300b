#pragma once

#include "platform/motion/Tween.h"
#include "platform/scene/FrameSystem.h"

#include <string>
#include <vector>

namespace platform
{
// Moves all running tweens once a frame, in the order in which they were made.
class Tweens final : public FrameSystem
{
public:
    static constexpr FramePhase PHASE = FramePhase::TWEENS;

    Tweens();
    ~Tweens() override;

    TweenRun& Start();
    void Run() override;
    // Calls `kill` for all that run, parts of sequences too.
    template <class Kill>
    void ForEach(Kill kill);

private:
    void FreeEnded();

    std::vector<TweenRun*> _active;
    std::vector<TweenRun*> _over;
};

// One tween, or one sequence with its parts. Runs are used again and never freed, so a handle can
// always be asked.
class TweenRun
{
public:
    enum class Kind : uint8_t
    {
        PROPERTY,
        NUMBER,
        SHAKE,
        SEQUENCE,
        NOTHING, // Only takes time, or reports its end.
    };

    Kind kind = Kind::NOTHING;
    Ease ease = Ease::UNSET;
    LoopKind loopKind = LoopKind::RESTART;
    int loops = 1;
    double delay = 0;
    double length = 0; // The length of one pass.
    Values from{};
    Values to{};
    BoundProperty property;
    std::function<void(float)> step;
    std::function<void()> complete;
    std::string id;

    struct Shake
    {
        Vec2 strength;
        float randomness = 0;
        int swings = 0; // Their number in one pass.
        bool fades = false;
        int swing = -1; // The swing that is under way.
        float angle = 0;
        Vec2 pushed; // How far it has moved the object.
    };
    Shake shake;

    void SetOwner(Object& owner);
    const Object* Owner() const { return _owner.Get(); }
    void Add(TweenRun& part); // Lengthens a sequence by a part.
    const std::vector<TweenRun*>& Parts() const { return _parts; }

    bool Is(uint32_t generation) const { return _generation == generation && !_ended; }
    Tween Handle() { return {this, _generation}; }
    void Kill(bool toEnd);

private:
    friend class Tweens;

    // A moment of the way: the pass and the time since that pass began.
    struct Place
    {
        int pass;
        double time;
    };

    void Advance(double seconds);
    bool IsLost() const { return _owned && !_owner; }
    bool GoesOn() const { return !_ended && !IsLost(); }
    double WholeLength() const; // Includes the delay and all passes.
    Place PlaceAt(double time) const;
    void MoveTo(double time);
    void Apply(float share);
    void ApplyShake(float share);
    void Push(Vec2 offset);
    void MoveSequence(Place place);
    void Sweep(double to, bool silent);
    void JumpToEnd();
    void Finish();
    void End();
    void Free();

    Ref<Object> _owner;
    bool _owned = false;
    bool _begun = false;
    bool _ended = true;
    bool _advances = false;
    bool _jumps = false; // Jumps to its end.
    uint32_t _generation = 1;
    int32_t _startFrame = 0;
    double _elapsed = 0;

    std::vector<TweenRun*> _parts; // The parts of a sequence, by their start.
    Place _hand{0, -1};            // How far the parts have been moved.
    double _start = 0;             // The time in the sequence that it is part of.
    bool _isPart = false;
};

template <class Kill>
void Tweens::ForEach(Kill kill)
{
    for (size_t i = 0; i < _active.size(); ++i)
    {
        TweenRun& run = *_active[i];
        for (size_t k = 0; k < run.Parts().size(); ++k)
            kill(*run.Parts()[k]);
        kill(run);
    }
}
}
