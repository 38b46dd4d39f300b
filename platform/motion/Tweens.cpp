/*
 * Plays tweens on pooled TweenRun objects. Each frame Tweens::Run advances the runs that aren't
 * part of a sequence, then FreeEnded hands those that are over back to the pool. Advance adds up
 * the elapsed time, and MoveTo turns it into a pass and a share of that pass, which Apply or
 * MoveSequence puts into effect. A sequence moves its parts through Sweep and doesn't advance
 * their own clocks. End only marks a run as over and the reset follows later in Free, so callbacks
 * may end runs while the lists are being walked.
 */
#include "platform/motion/Tweens.h"

#include "platform/scene/Guard.h"
#include "platform/time/Random.h"
#include "platform/time/Time.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <numbers>

namespace platform
{
namespace
{
// Summed frame times can fall just short of an end; within this margin the end counts as reached.
constexpr double END_ROUNDING = 1e-6;
constexpr int RUNS_AT_A_TIME = 1024; // The first lot is enough for a whole board in motion.

// A deque, because growing at its end leaves earlier runs where they are, and handles hold plain
// pointers to them.
std::deque<TweenRun>& AllRuns()
{
    static std::deque<TweenRun> runs;
    return runs;
}

std::vector<TweenRun*>& FreeRuns()
{
    static std::vector<TweenRun*> runs;
    return runs;
}
}

Tweens::Tweens()
{
    _active.reserve(RUNS_AT_A_TIME);
    _over.reserve(RUNS_AT_A_TIME);
}

Tweens::~Tweens()
{
    for (TweenRun* run : _active)
        run->End();
    FreeEnded();
}

TweenRun& Tweens::Start()
{
    auto& free = FreeRuns();
    if (free.empty())
        std::generate_n(std::back_inserter(free), RUNS_AT_A_TIME, [] { return &AllRuns().emplace_back(); });
    TweenRun& run = *free.back();
    free.pop_back();
    // Free has raised the generation, so handles from the run's former use don't match although it
    // runs again.
    run._ended = false;
    run._startFrame = Time::Frame();
    _active.push_back(&run);
    return run;
}

void Tweens::Run()
{
    // Those that begin meanwhile move from the next frame on.
    const size_t count = _active.size();
    // By index, since a callback that starts a tween can make the vector move its elements.
    for (size_t i = 0; i < count; ++i)
    {
        TweenRun& run = *_active[i];
        if (run._ended || run._isPart)
            continue;
        // Stays false when Advance didn't return normally. The run is then ended, so a failing
        // step isn't tried again each frame.
        bool moved = false;
        Guarded(run.step ? run.step.target_type() : typeid(run),
                [&]
                {
                    // A run made in this same frame gets 0 seconds, so it doesn't skip ahead by
                    // time that passed before it existed.
                    run.Advance(run._startFrame == Time::Frame() ? 0 : Time::Delta());
                    moved = true;
                });
        if (!moved)
            run.End();
    }
    FreeEnded();
}

void Tweens::FreeEnded()
{
    std::erase_if(_active,
                  [this](TweenRun* run)
                  {
                      if (run->_ended && !run->_isPart)
                          _over.push_back(run);
                      // A part leaves the list too, but isn't put in _over: the sequence that
                      // holds it frees it along with itself.
                      return run->_ended || run->_isPart;
                  });
    // What callbacks had captured may start or end others as it goes.
    for (size_t i = 0; i < _over.size(); ++i)
        _over[i]->Free();
    _over.clear();
}

void TweenRun::SetOwner(Object& owner)
{
    _owner = &owner;
    // Stays set when the object is gone. IsLost needs it to tell a destroyed owner from none at
    // all.
    _owned = true;
}

// Puts the part at the present end. With a length of 0.5, a part with a delay of 0.1 and two
// passes of 0.2 starts at 0.5 and makes the length 1.0.
void TweenRun::Add(TweenRun& part)
{
    part._isPart = true;
    part._start = length;
    // An endless part would make the length infinite, and nothing after it could start.
    if (part.loops < 0)
        part.loops = 1;
    _parts.push_back(&part);
    length += part.WholeLength();
    if (!_owned && part._owner)
        SetOwner(*part._owner);
}

double TweenRun::WholeLength() const
{
    // The delay counts once, not for each pass.
    return loops < 0 ? std::numeric_limits<double>::infinity() : delay + length * loops;
}

TweenRun::Place TweenRun::PlaceAt(double time) const
{
    if (length <= 0)
        return {0, 0};
    // With a length of 0.5 and 3 loops, time 0.7 gives pass 1 and 0.2 within it. Time 1.5 would be
    // pass 3, is held at pass 2 and so gives 0.5, the end of the last pass.
    int pass = static_cast<int>((time + END_ROUNDING) / length);
    if (loops >= 0)
        pass = std::min(pass, loops - 1);
    // The rounding can pick a pass that begins a hair after `time`, which would make this
    // negative.
    const double inPass = std::max(time - pass * length, 0.0);
    return {pass, inPass + END_ROUNDING >= length ? length : inPass};
}

void TweenRun::Advance(double seconds)
{
    if (IsLost())
        return End();
    _elapsed += seconds;
    _advances = true;
    MoveTo(_elapsed);
    _advances = false;
    if (_jumps)
        JumpToEnd();
    else if (_elapsed + END_ROUNDING >= WholeLength())
        Finish();
}

void TweenRun::MoveTo(double time)
{
    if (!GoesOn())
        return;
    if (!_begun)
    {
        if (time + END_ROUNDING < delay)
            return;
        _begun = true;
        // Read only once, so that later passes begin from the same values as the first.
        if (property)
            from = property.Read();
    }
    const Place place = PlaceAt(std::max(time - delay, 0.0));
    if (kind == Kind::SEQUENCE)
        return MoveSequence(place);
    const float share = length > 0 ? static_cast<float>(place.time / length) : 1;
    // Mirrored before easing: on an odd pass of a yoyo, a share of 0.2 becomes 0.8.
    Apply(loopKind == LoopKind::YOYO && place.pass % 2 ? 1 - share : share);
}

void TweenRun::Apply(float share)
{
    if (kind == Kind::SHAKE)
        return ApplyShake(share);
    const float way = Eased(ease, share);
    if (kind == Kind::NUMBER)
        return step(from[0] + (to[0] - from[0]) * way);
    if (kind != Kind::PROPERTY || !property)
        return;
    Values values;
    for (size_t i = 0; i < values.size(); ++i)
        values[i] = from[i] + (to[i] - from[i]) * way;
    property.Write(values);
}

// The object swings from side to side; each swing eases from the last one's end to its own.
void TweenRun::ApplyShake(float share)
{
    // With 5 swings a share of 0.5 gives place 2.5, which is swing 2 half done. A share of 1 gives
    // place 5, so the swing is held at 4 and is wholly done.
    const float place = share * shake.swings;
    const int swing = std::min(static_cast<int>(place), shake.swings - 1);
    // Goes through swings that a long frame has skipped as well, since each starts where the one
    // before it ends.
    for (; shake.swing < swing; ++shake.swing)
    {
        const int next = shake.swing + 1;
        // The first swing may go in any direction; later ones turn back by 180 degrees, give or
        // take the randomness.
        const float turn = next == 0 ? 180 : shake.randomness;
        shake.angle += 180 + Random::ForLooks().Range(-turn, turn);
        // With 5 fading swings the reach is 1, 0.8, 0.6 and 0.4 of the strength, and the last
        // swing leads back to no offset.
        const Vec2 reach = shake.strength * (shake.fades ? 1 - static_cast<float>(next) / shake.swings : 1);
        const float radians = shake.angle * std::numbers::pi_v<float> / 180;
        from = to;
        to = next == shake.swings - 1 ? Values{}
                                      : Values{reach.x * std::cos(radians), reach.y * std::sin(radians)};
    }
    const float way = Eased(ease, place - swing);
    Push({from[0] + (to[0] - from[0]) * way, from[1] + (to[1] - from[1]) * way});
}

// Moves it by the difference only, so that shakes add up and the object may travel meanwhile.
void TweenRun::Push(Vec2 offset)
{
    _owner->SetPosition(_owner->Position() + Vec3(offset - shake.pushed));
    shake.pushed = offset;
}

void TweenRun::MoveSequence(Place place)
{
    const bool yoyo = loopKind == LoopKind::YOYO;
    const auto runsBack = [&] { return yoyo && _hand.pass % 2 != 0; };
    while (_hand.pass < place.pass && GoesOn())
    {
        // A pass that was left behind is first played to its end, so that its parts still report
        // their completion.
        Sweep(runsBack() ? 0 : length, false);
        if (!yoyo)
        {
            Sweep(0, true);
            // Lies before the start, so that parts without length at time 0 are reached again in
            // the next pass.
            _hand.time = -1;
        }
        ++_hand.pass;
    }
    // It may itself be part of a sequence that runs backwards.
    while (_hand.pass > place.pass)
    {
        Sweep(runsBack() ? length : 0, false);
        if (!yoyo)
            Sweep(length, true);
        --_hand.pass;
    }
    Sweep(runsBack() ? length - place.time : place.time, false);
}

// Moves the parts that lie between the hand's old and new time. A part that is passed to its end
// reports its completion, unless silent.
void TweenRun::Sweep(double time, bool silent)
{
    const double last = std::exchange(_hand.time, time);
    if (time >= last)
    {
        for (size_t i = 0; i < _parts.size() && GoesOn(); ++i)
        {
            TweenRun& part = *_parts[i];
            const double end = part._start + part.WholeLength();
            // With the hand going from 0.5 to 1.0, a part from 0.3 to 0.5 is skipped. One from 0.5
            // to 0.8 is moved to 0.3 of its own time, its end, and reports.
            if (end <= last + END_ROUNDING || part._start > time + END_ROUNDING)
                continue;
            part.MoveTo(std::min(time, end) - part._start);
            // Moving the part may have run a step that ended it or the whole sequence, so both are
            // asked again.
            if (end <= time + END_ROUNDING && !silent && part.complete && part.GoesOn() && GoesOn())
                part.complete();
        }
        return;
    }
    // Backwards from the last part, so that where two parts change the same property, the earlier
    // one writes last.
    for (size_t i = _parts.size(); i-- > 0 && GoesOn();)
    {
        TweenRun& part = *_parts[i];
        if (part._start < last && part._start + part.WholeLength() > time)
            part.MoveTo(std::max(time - part._start, 0.0));
    }
}

void TweenRun::Kill(bool toEnd)
{
    if (_ended)
        return;
    if (!toEnd || IsLost())
        return End();
    // Asked from inside its own step, it jumps when that has returned.
    if (!std::exchange(_jumps, true) && !_advances)
        JumpToEnd();
}

void TweenRun::JumpToEnd()
{
    // An endless run has no end to jump to, so the pass under way becomes its last.
    if (loops < 0)
        loops = PlaceAt(std::max(_elapsed - delay, 0.0)).pass + 1;
    _elapsed = WholeLength();
    MoveTo(_elapsed);
    Finish();
}

void TweenRun::Finish()
{
    // Asked before End, after which GoesOn is false. A run that its own step has ended, or whose
    // owner is gone, reports nothing.
    const bool completes = complete && GoesOn();
    End();
    if (completes)
        Guarded(complete.target_type(), complete);
}

void TweenRun::End()
{
    if (std::exchange(_ended, true))
        return;
    // Takes back the offset still applied, so that a shake cut short doesn't leave the object
    // displaced.
    if (kind == Kind::SHAKE && _owner)
        Push({});
    for (TweenRun* part : _parts)
        part->End();
}

void TweenRun::Free()
{
    for (TweenRun* part : _parts)
        part->Free();
    TweenRun fresh;
    // Handles to the use that ends here no longer match, even once the run is started again.
    fresh._generation = _generation + 1;
    fresh.id.swap(id); // Keeps the memory.
    fresh.id.clear();
    *this = std::move(fresh);
    FreeRuns().push_back(this);
}
}
