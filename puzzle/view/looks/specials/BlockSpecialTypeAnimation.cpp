/*
 * Plays the clips that special blocks have in common, with names built from the stem in the kind.
 * Draw types it does not finish itself go on to the base class; subclasses change the remove clip
 * through RemoveClip.
 */
#include "puzzle/view/looks/specials/BlockSpecialTypeAnimation.h"

#include "puzzle/view/ESortingOrder.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/Sounds.h"

namespace game
{
// Cases that return keep the base class out; those that break, and types without a case, reach it
// below.
void BlockSpecialTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        return PlayAnimation(Clip("_idle"));
    case ETileDrawType::SPAWNED:
        PlayAnimation(Clip("_idle_hide"));
        break;
    case ETileDrawType::CREATED:
        return Create();
    case ETileDrawType::REMOVE:
        return PlayAnimation(RemoveClip(data));
    case ETileDrawType::CHANGED_TO_UPDATE_TRANSFORM:
        Unhide();
        return StopBounce();
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        Unhide(); // The block has come out of a warp.
        break;
    case ETileDrawType::HINT_CENTER:
        return PlayAnimation({Clip("_hint"), Clip("_idle")});
    case ETileDrawType::THROUGH_WARP:
        // Kinds that do not hide still fade out.
        if (_kind.hidesInWarp)
            PlayAnimation(Clip("_idle_hide"));
        return FadeOut(object);
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}

std::string BlockSpecialTypeAnimation::Clip(std::string_view ending) const
{
    return std::string(_kind.stem).append(ending);
}

std::string BlockSpecialTypeAnimation::CombineOrRemoveClip(const DrawData& data) const
{
    // Reads a bool, so REMOVE must bring one for kinds that use this.
    return Clip(data.Get<bool>() ? "_create_combine" : "_remove");
}

void BlockSpecialTypeAnimation::Unhide()
{
    // Only the hidden clip is replaced; another running clip is not cut short.
    if (GetCurrentAnimatorClipName() == Clip("_idle_hide"))
        PlayAnimation(Clip("_idle"));
}

void BlockSpecialTypeAnimation::Create()
{
    PlaySfx(_kind.creationSound);
    if (!_kind.isLifted)
        return PlayAnimation({Clip("_create"), Clip("_idle")});
    // Raised before the clip starts; the entry between the two clips lowers it again before
    // idling.
    SetSortingOrder(ESortingOrder::OB_SPECIAL_BLOCK);
    PlayAnimation({Clip("_create"), SortingOrderEntry(ESortingOrder::OB_BLOCK_1), Clip("_idle")});
}
}
