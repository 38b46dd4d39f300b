// What sets the five special blocks apart.
#include "framework/ui/effects/Effector.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/looks/specials/BlockSpecial22TypeAnimation.h"
#include "puzzle/view/looks/specials/BlockSpecial4LTypeAnimation.h"
#include "puzzle/view/looks/specials/BlockSpecial5LTypeAnimation.h"
#include "puzzle/view/looks/specials/BlockSpecial5TLTypeAnimation.h"
#include "puzzle/view/looks/specials/BlockSpecial7TTypeAnimation.h"

namespace game
{
// Registers the five looks and holds the overrides that need more than a stem: where a block sits,
// which remove clip it plays and how it first appears.
FIELDS(BlockSpecial22TypeAnimation)
FIELDS(BlockSpecial4LTypeAnimation)
FIELDS(BlockSpecial5TLTypeAnimation)
FIELDS(BlockSpecial5LTypeAnimation)
FIELDS(BlockSpecial7TTypeAnimation)

void BlockSpecial22TypeAnimation::OnCreatedObject(TileObject&)
{
    // Added to the current position, so a second call would shift the block again.
    constexpr platform::Vec3 SHIFT{0, -5};
    GetObject().SetPosition(GetObject().Position() + SHIFT);
}

std::string BlockSpecial22TypeAnimation::RemoveClip(const DrawData& data) const
{
    // With bullet type 3 the clip is FX1_FlyCross_main_remove3; without an int it is the plain
    // remove clip.
    const int* bulletType = data.Find<int>();
    return Clip("_remove") + (bulletType ? std::to_string(*bulletType) : "");
}

std::string BlockSpecial5LTypeAnimation::RemoveClip(const DrawData&) const
{
    // The draw data is ignored; the kind of game decides.
    return Clip(IsVersusGame() ? "_remove2" : "_remove");
}

void BlockSpecial7TTypeAnimation::OnCreatedObject(TileObject&)
{
    Effector().PlayAnimation(Clip("_idle")); // Played without a routine, for it may not be in sight yet.
    // Comes after the idle clip has been started.
    SamplingDefaultAnimation();
}
}
