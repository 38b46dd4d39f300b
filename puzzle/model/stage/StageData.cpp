#include "puzzle/model/stage/StageData.h"

#include "platform/data/JsonNode.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/TileObjectMapData.h"

namespace game
{
using platform::JsonNode;

namespace
{
// The kinds that a stage's list stores. An item is of the first kind of which it has a member.
constexpr struct
{
    const char* name;
    std::shared_ptr<IBaseData> (*create)();
} ITEM_KINDS[] = {
    {"MissionObjectMapData",
     []() -> std::shared_ptr<IBaseData> { return std::make_shared<MissionObjectMapData>(); }},
    {"SpawnerObjectMapData",
     []() -> std::shared_ptr<IBaseData> { return std::make_shared<SpawnerObjectMapData>(); }},
    {"MissionData", []() -> std::shared_ptr<IBaseData> { return std::make_shared<MissionData>(); }},
    {"ViewData", []() -> std::shared_ptr<IBaseData> { return std::make_shared<ViewData>(); }},
};

std::shared_ptr<IBaseData> CreateItem(const JsonNode& node)
{
    for (const auto& kind : ITEM_KINDS)
    {
        if (node.Has(kind.name))
            return kind.create();
    }
    throw StageDataError(StageDataError::NOT_A_STAGE, "A stage holds an item of an unknown kind");
}
}

void StageData::CheckPlayable() const
{
    const auto refuse = [this](const char* reason)
    {
        throw StageDataError(StageDataError::NOT_PLAYABLE,
                             "Stage " + std::to_string(StageNum) + " can't be played: it has " + reason);
    };
    const auto views = FindDataAll<ViewData>();
    if (views.empty())
        refuse("no view");
    if (!FindData<MissionData>())
        refuse("no mission");
    for (const auto& view : views)
    {
        if (view->Col <= 0 || view->Row <= 0 || int64_t(view->Col) * view->Row > CellList::CAPACITY)
            refuse("a view without cells or with too many");
    }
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
    if (node["ID"].Int() != ID)
        throw StageDataError(StageDataError::NOT_A_STAGE, "Not a StageData!");
    StageNum = node["StageNum"].Int();
    TurnCount = node["TurnCount"].Int();
    for (const JsonNode& element : node["StageData"].Items())
    {
        Data.push_back(CreateItem(element));
        Data.back()->ImportFromJson(element);
    }
}
}
