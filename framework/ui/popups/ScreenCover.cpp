/*
 * Covers the screen with a SimpleLoading overlay and ties its life to a shared handle. Copies of a
 * ScreenCover share one Overlay, whose destructor fades the picture away when the last copy goes.
 * The picture can end sooner, by a time-out or with its scene, so the methods ask Shown() first
 * and do nothing if it gives null.
 */
#include "framework/ui/popups/ScreenCover.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "platform/scene/Global.h"
#include "platform/time/Timers.h"

namespace game
{
namespace
{
std::string NextKey()
{
    static platform::Global<int> count;
    return "COVER_" + std::to_string(++*count);
}
}

// A loading overlay under a key that nobody else knows.
class ScreenCover::Overlay
{
public:
    // The fresh key makes ShowByKey build a new overlay; under a key in use it would return the
    // old one and drop `tapped`.
    Overlay(float dim, std::function<void()> tapped)
        : _overlay(&SimpleLoading::ShowByKey(NextKey(), dim, nullptr, std::move(tapped)))
    {
        _overlay->StayAbovePopups();
    }
    Overlay(const Overlay&) = delete;
    Overlay& operator=(const Overlay&) = delete;
    ~Overlay()
    {
        if (_overlay)
            _overlay->FadeAway();
    }

    SimpleLoading* Get() const { return _overlay.Get(); }

private:
    platform::Ref<SimpleLoading> _overlay;
};

ScreenCover::ScreenCover(float dim, std::function<void()> tapped)
    : _overlay(std::make_shared<Overlay>(dim, std::move(tapped)))
{
    // At a dim of 0 no sign ever appears by itself; at 0.5 it does after 1.2 seconds.
    if (dim > UNSEEN)
        ShowSignLater();
}

ScreenCover ScreenCover::ForAMoment(float dim)
{
    constexpr float A_MOMENT = 1;
    ScreenCover cover(dim);
    cover.LiftAfter(A_MOMENT);
    return cover;
}

SimpleLoading* ScreenCover::Shown() const
{
    return _overlay ? _overlay->Get() : nullptr;
}

void ScreenCover::LiftAfter(float seconds) const
{
    if (SimpleLoading* overlay = Shown())
        overlay->TimeOut(seconds);
}

void ScreenCover::LiftWithout(platform::Behaviour& shown) const
{
    if (SimpleLoading* overlay = Shown())
        overlay->EndWithout(shown);
}

void ScreenCover::Tell(const std::string& message) const
{
    if (SimpleLoading* overlay = Shown())
        overlay->SetIconActive(true).SetMessage(message);
}

void ScreenCover::ShowSignLater() const
{
    constexpr float USUAL_WAIT = 1.2f; // Some taps take two answers of half a second.
    // The timer is bound to the overlay, which is why the callback may hold a bare pointer to it.
    if (SimpleLoading* overlay = Shown())
        platform::Timers::After(USUAL_WAIT, *overlay, [overlay] { overlay->SetIconActive(true); });
}

void ScreenCover::OfferWayOut(std::function<void()> left, float patience) const
{
    if (SimpleLoading* overlay = Shown())
        platform::Timers::After(patience, *overlay,
                                [overlay, left = std::move(left)] { overlay->OfferWayOut(left); });
}
}
