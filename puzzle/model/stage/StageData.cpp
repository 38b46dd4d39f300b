/*
 * Turns the stored text of a stage into a StageData and back, and decides whether a stage can be
 * played. Reading unpacks the text to JSON, checks the ID, then creates an item for each element
 * by the member it carries and lets the item fill itself. Reading does not judge the content: that
 * takes a separate call of CheckPlayable, which throws with the first fault that the FindFault
 * functions return. The order of the items matters, because a mission names its targets by their
 * position in the list.
 */
#include "puzzle/model/stage/StageData.h"

#include "platform/data/JsonNode.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

namespace game
{
using platform::JsonNode;

namespace
{
// The kinds that a stage's list stores. An item is of the first kind of which it has a member.
constexpr struct
{
    const char* name;
    // A lambda without captures converts to a plain function pointer, which lets the table be
    // constexpr.
    std::shared_ptr<IBaseData> (*create)();
} ITEM_KINDS[] = {
    {"MissionObjectMapData",
     []() -> std::shared_ptr<IBaseData> { return std::make_shared<MissionObjectMapData>(); }},
    {"SpawnerObjectMapData",
     []() -> std::shared_ptr<IBaseData> { return std::make_shared<SpawnerObjectMapData>(); }},
    {"MissionData", []() -> std::shared_ptr<IBaseData> { return std::make_shared<MissionData>(); }},
    {"ViewData", []() -> std::shared_ptr<IBaseData> { return std::make_shared<ViewData>(); }},
};

// The item comes back unfilled; ImportFromJson of the stage fills it from the same node.
std::shared_ptr<IBaseData> CreateItem(const JsonNode& node)
{
    for (const auto& kind : ITEM_KINDS)
    {
        if (node.Has(kind.name))
            return kind.create();
    }
    // Skipping the element instead would shift the positions of all later items, and with them the
    // one that a mission names.
    throw StageDataError(StageDataError::VERSION_TOO_NEW, "A stage holds an item of an unknown kind");
}

// Items of other kinds name no cell that is checked here and pass. With 81 cells, index 80 is
// inside, while 81 and -1 are outside.
bool NamesCellOutside(const IBaseData& item, int cells)
{
    const auto isOutside = [cells](int index) { return index < 0 || index >= cells; };
    if (const auto* warp = dynamic_cast<const TriggerFromToData*>(&item))
        return isOutside(warp->From) || isOutside(warp->To);
    if (const auto* group = dynamic_cast<const CellListData*>(&item))
        return std::ranges::any_of(group->Indices, isOutside);
    const auto* part = dynamic_cast<const TileObjectSubData*>(&item);
    return part && (isOutside(part->Index) || isOutside(part->GroupData.ParentIndex));
}

// The fault is worded to end the sentence that CheckPlayable builds; null means that there is
// none.
const char* FindFault(const ViewData& view)
{
    // The size is tested first because the later tests use it as their bound. The product is taken
    // in 64 bits, as 65536 by 65536 would overflow 32.
    if (view.Col <= 0 || view.Row <= 0 || int64_t(view.Col) * view.Row > CellList::CAPACITY)
        return "a view without cells or with too many";
    // In half cells. Beyond that the board has left the screen.
    constexpr int FARTHEST = 2 * EConfig::Screen::COL_COUNT;
    const auto isFar = [](int offset) { return offset < -FARTHEST || offset > FARTHEST; };
    // The limit is derived from the screen's columns for both directions, rows included.
    if (isFar(view.OffsetCol) || isFar(view.OffsetRow))
        return "a view that is shifted off the screen";
    const platform::Vec2 corner = view.LeftTopWorldCoord;
    if (corner.x < 0 || corner.y < 0 || corner.x >= view.Col || corner.y >= view.Row)
        return "a window that begins outside its view";
    if (std::ranges::any_of(view.Data,
                            [&](const auto& item) { return NamesCellOutside(*item, view.TileCount()); }))
        return "a warp or a group with a cell outside its view";
    return nullptr;
}

// A damaged mission may name the position of something else, or none.
const TileObjectMapData* FindTargets(const StageData& stage, const MissionData& mission)
{
    // The signed size keeps the comparison signed. An ExtraId left at -1 fails the first test.
    const bool isInList = mission.ExtraId >= 0 && mission.ExtraId < std::ssize(stage.Data);
    // The pointer cast gives null for an item of another kind, where GetData would throw
    // std::bad_cast. So a damaged mission ends up as a reported fault.
    return isInList ? dynamic_cast<const TileObjectMapData*>(stage.Data[mission.ExtraId].get()) : nullptr;
}

// Without a target a game would end neither cleared nor failed.
bool AsksForSomething(const TileObjectMapData& targets)
{
    // One target with a positive count and a counted attribute is enough; an empty list asks for
    // nothing.
    return std::ranges::any_of(targets.Data, [](const auto& target)
                               { return target.Count > 0 && ETileObjectAttr::IsCounted(target.Attribute); });
}

// Each test relies on those before it: the targets can be looked up only once a mission is found.
const char* FindFault(const StageData& stage)
{
    const auto views = stage.FindDataAll<ViewData>();
    if (views.empty())
        return "no view";
    const auto mission = stage.FindData<MissionData>();
    if (!mission)
        return "no mission";
    const TileObjectMapData* targets = FindTargets(stage, *mission);
    if (!targets)
        return "a mission without its targets";
    // Only the collecting mode needs a target that counts, but the list of targets must exist in
    // every mode.
    if (mission->Mode == EMissionMode::COLLECT_MISSION_OBJECT && !AsksForSomething(*targets))
        return "a mission that asks for nothing";
    for (const auto& view : views)
        if (const char* fault = FindFault(*view))
            return fault;
    return nullptr;
}
}

// The pointer stays valid only as long as the stage keeps the item in its list, since the caller
// gets no share in it.
const TileObjectMapData* FindMissionTargets(const StageData& stage)
{
    const auto mission = stage.FindData<MissionData>();
    return mission ? stage.GetData<TileObjectMapData>(mission->ExtraId).get() : nullptr;
}

void StageData::CheckPlayable() const
{
    // For stage 12 without views the message reads "Stage 12 can't be played: it has no view".
    if (const char* fault = FindFault(*this))
        throw StageDataError(StageDataError::NOT_PLAYABLE,
                             "Stage " + std::to_string(StageNum) + " can't be played: it has " + fault);
}

std::shared_ptr<StageData> StageData::FromStoredText(std::string_view text)
{
    auto stage = std::make_shared<StageData>();
    stage->ImportFromJson(JsonNode::FromCompressedBase64(text));
    return stage;
}

std::string StageData::ToStoredText() const
{
    return ExportToJson().ToCompressedBase64();
}

JsonNode StageData::ExportToJson() const
{
    JsonNode items = JsonNode::Array();
    for (const auto& item : Data)
    {
        if (JsonNode node = item->ExportToJson(); !node.IsNone())
            items.Add(std::move(node));
    }
    JsonNode node = JsonNode::Object();
    node.Set("ID", ID);
    node.Set("StageNum", StageNum);
    node.Set("TurnCount", TurnCount);
    node.Set("StageData", std::move(items));
    return node;
}

void StageData::ImportFromJson(const JsonNode& node)
{
    // Tested before any field is written, so a foreign node leaves the stage as it was.
    if (node["ID"].Int() != ID)
        throw StageDataError(StageDataError::NOT_A_STAGE, "Not a StageData!");
    StageNum = node["StageNum"].Int();
    TurnCount = node["TurnCount"].Int();
    // Items are appended in stored order, which keeps the positions named by ExtraId right.
    for (const JsonNode& element : node["StageData"].Items())
    {
        Data.push_back(CreateItem(element));
        Data.back()->ImportFromJson(element);
    }
}
}
