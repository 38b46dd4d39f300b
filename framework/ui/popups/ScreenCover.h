#pragma once

#include <functional>
#include <memory>
#include <string>

namespace platform
{
class Behaviour;
}

namespace game
{
class SimpleLoading;

// Keeps the whole screen from being touched for as long as somebody holds it. Whoever covers the screen
// lifts his own cover and nobody else's, so whatever else is under way stays covered.
//
//     Routine PageMeadow::Co_Load()
//     {
//         const ScreenCover cover(ScreenCover::UNSEEN); // goes with the routine, however that ends
//         co_await ...;
//     }
//
//     _cover = ScreenCover(ScreenCover::DIMMED); // goes with the page, or with another cover in its place
//     Load([this] { _cover.Lift(); });
//
// A call that costs or brings the player something is made with CoverCall, which covers the screen itself.
//
// It lies over all popups, also over those that open later, but never over an alert: so don't wait for the
// player's answer to anything else while you hold one. Several darken the screen no more than the darkest
// of them. All go with their scene.
class ScreenCover
{
public:
    static constexpr float UNSEEN = 0;
    static constexpr float DIMMED = 0.5f;

    ScreenCover() = default; // Covers nothing.
    // The first tap calls `tapped`.
    explicit ScreenCover(float dim, std::function<void()> tapped = {});
    // Lifts itself after a second, for he may look around and leave while the server is slow.
    static ScreenCover ForAMoment(float dim = UNSEEN);

    // Copies hold the same cover, so that callbacks can. It goes with the last of them.
    void Lift() { _overlay = nullptr; }
    // Lifts it by then, whoever still holds it.
    void LiftAfter(float seconds) const;
    // Lifts it when `shown` is switched off, as a page is when the player has left it. If `shown` is
    // destroyed, as a popup that is swept away, the cover stays.
    void LiftWithout(platform::Behaviour& shown) const;
    void Tell(const std::string& message) const; // Shows a text beside the sign that he has to wait.
    // Shows that sign alone, once he has waited for longer than usual. A dark cover does so by itself.
    void ShowSignLater() const;
    // Who still waits after so many seconds is told so, and may leave by a button or the back key. That lifts
    // the cover and then calls `left`. For waits for the phone, the host, the store, ads and files; for the
    // game server only where no second try could pay twice.
    void OfferWayOut(std::function<void()> left, float patience = 10) const;

private:
    class Overlay;
    SimpleLoading* Shown() const;

    std::shared_ptr<const Overlay> _overlay;
};
}
