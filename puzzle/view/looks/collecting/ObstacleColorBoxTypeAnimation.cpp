/*
 * Shows a box of up to nine donuts and takes them out one hit at a time. CREATED or SET_RENDERER
 * fetches the slots from the obstacle's extra data and counts the filled ones into shieldValue.
 * REMOVE then empties a slot in that same shared data, queues its colour and place for
 * GetDonutPosition, and plays the hit. Since the slots are shared, a change here is seen by
 * everyone who holds the data.
 */
#include "puzzle/view/looks/collecting/ObstacleColorBoxTypeAnimation.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/Format.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/IsDeactivated.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;
using platform::SpriteRenderer;

FIELDS(ObstacleColorBoxTypeAnimation)

void ObstacleColorBoxTypeAnimation::OnCreated()
{
    IGBaseAnimationObject::OnCreated();
    // Slots count from 0 but the objects from 1: slot 0 is "color1".
    for (size_t slot = 0; slot < colors.size(); ++slot)
        colors[slot] =
            QelExtensionMethod::Get<SpriteRenderer>(GetObject(), Format("root/colors/color{0}", slot + 1));
}

void ObstacleColorBoxTypeAnimation::Clear()
{
    for (const auto& donut : colors)
        donut->GetObject().SetActive(false);
    changeStateColorIndices.clear();
    // Must come before the pointer is dropped, as Slots() is empty without it and the old values
    // would stay in the data.
    std::ranges::fill(Slots(), 0);
    ColorSubData = nullptr;
    shieldValue = 0;
    IGBaseAnimationObject::Clear();
}

void ObstacleColorBoxTypeAnimation::Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data)
{
    if (IsDeactivated(obstacle.Look()))
        return;
    switch (drawType)
    {
    case ETileDrawType::CREATED:
        SetChildSpriteRederer(obstacle);
        PlayAnimation(Clip::OB_DONUTBOX_MAIN_IDLE);
        break;
    case ETileDrawType::REMOVE:
        // A hit that finds no fitting slot changes nothing, neither the count nor the clip.
        if (const auto* hit = data.Get<const RemoveInfo*>(); hit && CloseSlot(*hit))
            ShowHit();
        break;
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_donut_box");
        PlayAnimation({Clip::OB_DONUTBOX_MAIN_TOUCH, Clip::OB_DONUTBOX_MAIN_IDLE});
        break;
    case ETileDrawType::DEACTIVE:
        PlayAnimation(Clip::OB_DONUTBOX_MAIN_DEACTIVATE);
        break;
    case ETileDrawType::SET_RENDERER:
        SetChildSpriteRederer(obstacle);
        break;
    }
}

std::span<int32_t> ObstacleColorBoxTypeAnimation::Slots() const
{
    if (!ColorSubData)
        return {};
    const std::span<int32_t> slots = ColorSubData->ColorDamageData.ColorValueArr;
    // Cut to the shorter of the two, so that a slot number is valid for both the data and the
    // renderers.
    return slots.first(std::min(slots.size(), colors.size()));
}

// A match takes the first donut of its colour, everything else any.
bool ObstacleColorBoxTypeAnimation::CloseSlot(const RemoveInfo& hit)
{
    const std::span<int32_t> slots = Slots();
    // A hit in a sequence, or one without a colour, is free to take any filled slot.
    const bool isByColor = !hit.SequenceRemove && hit.DstTypeValue != 0;
    std::vector<size_t> fitting;
    for (size_t slot = 0; slot < slots.size(); ++slot)
    {
        if (isByColor ? slots[slot] == hit.DstTypeValue : slots[slot] != 0)
            fitting.push_back(slot);
    }
    if (fitting.empty())
        return false;
    // For colour 2 and slots 2, 4, 2 the fitting ones are 0 and 2, and slot 0 is taken. Without a
    // colour all three fit and chance decides.
    const size_t slot = fitting[isByColor ? 0 : platform::Random::Range(0, static_cast<int>(fitting.size()))];
    // The slot is set to 0 at once, so the next hit can't take it again, and its old colour is
    // kept for the queue.
    changeStateColorIndices.push_back({slot, static_cast<uint8_t>(std::exchange(slots[slot], 0))});
    return true;
}

void ObstacleColorBoxTypeAnimation::ShowHit()
{
    shieldValue = std::max(shieldValue - 1, 0);
    // The last donut plays the removal in place of the hit, without the hit sound. From a count of
    // 2, the first hit leaves 1 and the second ends here.
    if (shieldValue == 0)
        return PlayAnimation(Clip::OB_DONUTBOX_MAIN_REMOVE);
    PlayAnimation(Clip::OB_DONUTBOX_MAIN_HIT);
    PlaySfx("sfx_hit_donut_box");
}

void ObstacleColorBoxTypeAnimation::SetChildSpriteRederer(const TileObject& obstacle)
{
    // Fetched once and kept until Clear. If the extra data is of another type the pointer stays
    // null, and the box shows no donuts.
    if (!ColorSubData)
        ColorSubData = std::dynamic_pointer_cast<TileObjectSubData>(obstacle.Look().ExtraData);
    const std::span<int32_t> slots = Slots();
    // Counted anew from the slots, so calling this again doesn't add up. Slots 2, 0, 4 give a
    // count of 2.
    shieldValue = 0;
    for (size_t slot = 0; slot < colors.size(); ++slot)
    {
        const bool isOpen = slot < slots.size() && slots[slot] > 0;
        colors[slot]->GetObject().SetActive(isOpen);
        if (!isOpen)
            continue;
        ++shieldValue;
        colors[slot]->SetSprite(
            IGAssetBundleManager::it().GetSprite(Format("OB_DonutBox_block_{0:D2}", slots[slot])));
    }
}

std::optional<ObstacleColorBoxTypeAnimation::Donut> ObstacleColorBoxTypeAnimation::GetDonutPosition()
{
    if (changeStateColorIndices.empty())
        return {};
    // Taken from the front, so donuts come out in the order of their hits, each once.
    const ClosedSlot closed = changeStateColorIndices.front();
    changeStateColorIndices.erase(changeStateColorIndices.begin());
    return Donut{closed.color, colors[closed.slot]->GetObject().WorldPosition()};
}
}
