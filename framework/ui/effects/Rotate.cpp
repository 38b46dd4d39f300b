/*
 * Makes a flat object seem to spin about its upright axis by scaling its width with the cosine of
 * a growing angle.
 */
#include "framework/ui/effects/Rotate.h"

#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"

#include <numbers>

namespace game
{
FIELDS(Rotate, angle)

void Rotate::OnFrame()
{
    constexpr float SPEED = 100; // degrees a second
    angle.y = std::fmod(angle.y + platform::Time::Delta() * SPEED, 360.f);
    // At 60 degrees half the width shows, at 90 none, and at 180 the object is mirrored.
    const float shown = std::cos(angle.y * std::numbers::pi_v<float> / 180);
    GetObject().SetScale({_width * shown, GetObject().Scale().y});
}
}
