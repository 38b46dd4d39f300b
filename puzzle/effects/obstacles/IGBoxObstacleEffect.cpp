/*
 * Takes a layer off a box and decides what follows. While layers remain, only the hit is shown. At
 * the last one the box either spawns what the stage has assigned to its cell or, if that is
 * nothing, plays a plain burst. The content is chosen before the hit is drawn, because the drawing
 * is given it. On each path the trigger is posted before the completion.
 */
#include "puzzle/effects/obstacles/IGBoxObstacleEffect.h"

#include "platform/time/Random.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/view/ETileObjectAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;

Routine IGBoxObstacleEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    const SpawnAssignData* content = isLast ? ChooseContent() : nullptr;
    const ClipTimes hit = DrawHit({content});
    if (!isLast)
    {
        // The box stays, so the trigger goes out at once, and the completion says that nothing was
        // removed.
        PostTrigger(Target());
        co_await Seconds(hit.length);
        PostComplete(Target(), false);
    }
    else if (content)
    {
        co_await Co_Release(*content, hit);
    }
    else
    {
        co_await Co_Burst(IGResources::FX_OBSTACLE_TYPE_BOX, Clip::OB_BOX_EFFECT, hit, true);
    }
}

// A block of any colour gets one here, and keeps its kind for the next time.
const SpawnAssignData* IGBoxObstacleEffect::ChooseContent() const
{
    // Null means that the box is empty: no spawn data, or no entry for this cell. Of several
    // entries for the cell, one is drawn at random.
    const auto& spawns = IGData::CurrentStageViewData()->SpawnData;
    if (!spawns)
        return nullptr;
    std::vector<SpawnAssignData*> contents;
    for (SpawnAssignData& assigned : spawns->AssignData)
    {
        if (assigned.Index == Target().Index())
            contents.push_back(&assigned);
    }
    if (contents.empty())
        return nullptr;

    // An empty list has no entry to give, so both lists are checked before this is called.
    const auto any = [](const auto& list)
    { return list[platform::Random::Range(0, static_cast<int>(list.size()))]; };
    SpawnAssignData* content = any(contents);
    const std::vector<uint8_t>& colours = Mono().NormalBlockSpawnValues();
    // Writes through the pointer into the assigned entry itself, and changes only its TypeValue.
    // Without any colours the value stays as it was.
    if (EBlockObjectType::IsRandom(content->ObjectData.Type) && !colours.empty())
        content->ObjectData.TypeValue = any(colours);
    return content;
}

Routine IGBoxObstacleEffect::Co_Release(const SpawnAssignData& content, ClipTimes hit)
{
    // Copied before the first wait, so the spawn uses what was chosen even if the entry changes in
    // the meantime.
    const TileObjectMapData::ObjectData kind = content.ObjectData;
    co_await Seconds(hit.trigger);
    // The spawn is requested at the trigger of the hit, ahead of both answers for the box.
    EngineExtension::CreateEntityData(SpawnTileObject{.Index = Target().Index(),
                                                      .TileObjectAttr = kind.Attribute,
                                                      .TileObjectType = kind.Type,
                                                      .TileObjectTypeValue = kind.TypeValue,
                                                      .TileObjectSubType = kind.SubType,
                                                      .TileObjectSubTypeValue = kind.SubTypeValue});
    PostTrigger(Target());
    co_await Seconds(hit.AfterTrigger());
    PostComplete(Target());
}
}
