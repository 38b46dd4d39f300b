#pragma once

#include "platform/scene/Vec.h"

#include <functional>

namespace game
{
class IGMono;
struct IGResources;

// Sends a trail from the board to the player's own portrait, on one of the two ways of its template. It
// belongs to no effect, since it flies longer than those last that send it.
void SendTrailToMe(IGMono& mono, const IGResources& entry, platform::Vec2 from,
                   std::function<void()> arrived);
}
