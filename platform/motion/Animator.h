#pragma once

#include "platform/motion/ClipRun.h"
#include "platform/motion/Moving.h"
#include "platform/time/Wait.h"

namespace platform
{
class ClipEnd;

// Plays the clips of a book on its object and what lies below it, while it is active. A clip's
// first pose shows at once. Its events, the report of its completion among them, call methods of
// the object's behaviours by name:
//
//   animator.Play("open");
//   co_await animator.Finished();
//
// What the last clip had moved and the next leaves alone returns to how it was before any clip.
// In a template, clips="Effector/Star" gives any object an animator with that book.
class Animator final : public Behaviour, private Moving
{
public:
    Animator() = default;
    explicit Animator(std::shared_ptr<const ClipBook> clips) { SetClips(std::move(clips)); }

    const ClipBook& Clips() const; // An empty book if there is none.
    void SetClips(std::shared_ptr<const ClipBook> clips);

    // Plays from the clip's start. A name without clip only counts as played, with length 0.
    void Play(std::string_view clip);
    const std::string& LastPlayed() const { return _lastPlayed; }
    float LastLength() const { return Clips().Length(_lastPlayed); }
    // The clip that shows now, which may have followed by itself; empty if none.
    std::string_view Playing() const { return _run.Clip() ? _run.Clip()->name : std::string_view(); }
    float Progress() const { return _run.Progress(); }
    ClipEnd Finished() const;

    // Stops, and puts everything back to how it was before any clip.
    void Rebind();

    void SetSpeed(float speed) { _speed = speed; }
    // Parameters that let one clip follow another. A trigger is unset by the change that it causes.
    void SetTrigger(std::string_view parameter) { SetParameter(parameter, 1, true); }
    void SetBool(std::string_view parameter, bool value) { SetParameter(parameter, value, false); }
    void SetNumber(std::string_view parameter, float value) { SetParameter(parameter, value, false); }

    // A clone goes on where its source is.
    void CopyState(const Animator& source);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ClipEnd;

    struct Part
    {
        BoundProperty property;
        Values rest{};
        std::any restNamed;
        int play = 0; // The last play that moved it. 0: it rests.
    };
    struct Parameter
    {
        float value = 0;
        bool isTrigger = false;
    };

    void SetParameter(std::string_view parameter, float value, bool isTrigger);
    void Start(const AnimationClip& clip);
    void Bind();
    void Rest(Part& part);
    bool Advance(float seconds) override;
    void Pose();
    void SendEvents();
    bool Follow(); // Goes over to the next clip if its time has come.
    bool IsMet(const ClipBook::Change& change) const;

    std::shared_ptr<const ClipBook> _book;
    std::vector<Part> _parts; // In the book's order.
    std::vector<Parameter> _parameters;
    std::string _lastPlayed;

    ClipRun _run;
    int _play = 0; // Grows with each start.
    float _speed = 1;
    bool _playedHidden = false;
};

// Waits until the clip that shows is over, has been replaced, or is no longer shown.
class ClipEnd final : public Wait
{
public:
    explicit ClipEnd(const Animator& animator) : _animator(&animator), _play(animator._play) {}
    bool await_ready() const { return IsOver(); }
    bool Ready() override { return IsOver(); }

private:
    bool IsOver() const;

    Ref<const Animator> _animator;
    int _play;
};
}
