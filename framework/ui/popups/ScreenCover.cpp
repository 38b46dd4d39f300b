#include "framework/ui/popups/ScreenCover.h"

#include "framework/ui/popups/SimpleLoading.h"
#include "platform/scene/Global.h"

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
            _overlay->GetObject().Destroy();
    }

    void TimeOut(float seconds) const
    {
        if (_overlay)
            _overlay->TimeOut(seconds);
    }

private:
    platform::Ref<SimpleLoading> _overlay;
};

ScreenCover::ScreenCover(float dim, std::function<void()> tapped)
    : _overlay(std::make_shared<Overlay>(dim, std::move(tapped)))
{
}

void ScreenCover::LiftAfter(float seconds) const
{
    if (_overlay)
        _overlay->TimeOut(seconds);
}
}
