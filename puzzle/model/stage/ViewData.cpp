/*
 * Stores a view's cell layers and converts the view to and from JSON. Both directions go through
 * one member named ViewData: size, offsets, spawn data and tiles are handled directly, the layers
 * by a pair of helpers, and the attached items by one template call for each kind. Import appends
 * to the lists and tables, so it expects a fresh view. ViewNum and TransitionType are not part of
 * the JSON form.
 */
#include "puzzle/model/stage/ViewData.h"

#include "platform/data/JsonNode.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/JsonLists.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

namespace game
{
using platform::JsonNode;

namespace
{
constexpr auto LAYERS = "TileObjectDataTypes";

std::string TypeKey(int layer)
{
    return "Type_" + std::to_string(layer);
}

std::string ValueKey(int layer)
{
    return "Value_" + std::to_string(layer);
}

// Appends to the list, so several kinds can share it; they stand there in the order of the calls.
template <class T>
void ReadItems(const JsonNode& node, std::vector<std::shared_ptr<IBaseData>>& items)
{
    for (const JsonNode& element : node.Items())
    {
        items.push_back(std::make_shared<T>());
        items.back()->ImportFromJson(element);
    }
}

// Leaves the member out when the view has no such item.
template <class T>
void WriteItems(JsonNode& view, const char* name, const ViewData& data)
{
    JsonNode list = JsonNode::Array();
    for (const auto& item : data.FindDataAll<T>())
    {
        if (JsonNode node = item->ExportToJson(); !node.IsNone())
            list.Add(std::move(node));
    }
    if (list.Size() > 0)
        view.Set(name, std::move(list));
}

// Layer 3 becomes the members Type_3 and Value_3 plus a 3 in the list of codes. The codes come
// from the type table alone, and reading follows that list, so a layer needs an entry in both
// tables to survive a round trip.
JsonNode WriteLayers(const ViewData& view)
{
    JsonNode node = JsonNode::Object();
    JsonNode codes = JsonNode::Array();
    for (const auto& [layer, types] : view.TileObjectTypeData)
    {
        node.Set(TypeKey(layer), ToJsonArray(types));
        codes.Add(layer);
    }
    for (const auto& [layer, values] : view.TileObjectValueData)
        node.Set(ValueKey(layer), ToJsonArray(values));
    if (codes.Size() > 0)
        node.Set(LAYERS, std::move(codes));
    return node;
}

void ReadLayers(const JsonNode& node, ViewData& view)
{
    for (const JsonNode& code : node[LAYERS].Items())
    {
        const uint8_t layer = code.Byte();
        const std::string typeKey = TypeKey(layer);
        const std::string valueKey = ValueKey(layer);
        // A layer with only one of its two members is skipped whole, which keeps the same layers
        // in both tables.
        if (!node.Has(typeKey) || !node.Has(valueKey))
            continue;
        // emplace keeps an existing entry and reports false, so a repeated code is caught here
        // before its values are touched.
        if (!view.TileObjectTypeData.emplace(layer, ToBytes(node[typeKey])).second)
            throw StageDataError(StageDataError::NOT_A_STAGE,
                                 "A view lists the layer " + std::to_string(layer) + " twice");
        view.TileObjectValueData.emplace(layer, ToBytes(node[valueKey]));
    }
}
}

uint8_t ViewData::Get(const LayerTable& table, int layer, int index)
{
    // The code is narrowed to a byte, so it must lie in 0 to 255: 257 would find layer 1. The
    // index is checked against the layer's own length, not Col * Row, so a short layer reads as 0
    // past its end.
    const auto cells = table.find(static_cast<uint8_t>(layer));
    if (cells == table.end() || index < 0 || index >= static_cast<int>(cells->second.size()))
        return 0;
    return cells->second[index];
}

void ViewData::Set(LayerTable& table, int layer, int index, uint8_t value)
{
    // Uses find, as the index operator would create an empty layer for an unknown code.
    const auto cells = table.find(static_cast<uint8_t>(layer));
    if (cells != table.end() && index >= 0 && index < static_cast<int>(cells->second.size()))
        cells->second[index] = value;
}

JsonNode ViewData::ExportToJson() const
{
    JsonNode view = JsonNode::Object();
    view.Set("Col", Col);
    view.Set("Row", Row);
    // The dot is part of a flat member name, not a nested object. Fractions are cut off, since the
    // corner is a whole cell.
    view.Set("LeftTopWorldCoord.x", static_cast<int>(LeftTopWorldCoord.x));
    view.Set("LeftTopWorldCoord.y", static_cast<int>(LeftTopWorldCoord.y));
    view.Set("OffsetCol", OffsetCol);
    view.Set("OffsetRow", OffsetRow);
    // Absent spawn data is written as an empty object; after import the pointer is always set.
    view.Set("SpawnData", SpawnData ? SpawnData->ExportToJson() : JsonNode::Object());
    JsonNode tiles = JsonNode::Array();
    for (const game::TileData& tile : TileData)
        tiles.Add(tile.IsAllowedControl ? 1 : 0);
    view.Set("TileData", std::move(tiles));
    view.Set("TileObjectData", WriteLayers(*this));
    WriteItems<InitializeSpawnMapData>(view, "InitializeSpawnMapData", *this);
    WriteItems<TileObjectSubData>(view, "TileObjectSubData", *this);
    WriteItems<ObjectGroupIndicesData>(view, "ObjectGroupIndicesData", *this);
    WriteItems<TriggerFromToData>(view, "TriggerFromToData", *this);

    JsonNode node = JsonNode::Object();
    node.Set("ViewData", std::move(view));
    return node;
}

void ViewData::ImportFromJson(const JsonNode& node)
{
    const JsonNode& view = node["ViewData"];
    Col = view["Col"].Int();
    Row = view["Row"].Int();
    LeftTopWorldCoord.x = static_cast<float>(view["LeftTopWorldCoord.x"].Int());
    LeftTopWorldCoord.y = static_cast<float>(view["LeftTopWorldCoord.y"].Int());
    OffsetCol = view["OffsetCol"].Int();
    OffsetRow = view["OffsetRow"].Int();
    SpawnData = std::make_shared<game::SpawnData>();
    SpawnData->ImportFromJson(view["SpawnData"]);
    // Exactly 1 marks a cell of the play field; other numbers leave it outside.
    for (const JsonNode& tile : view["TileData"].Items())
        TileData.push_back({.IsAllowedControl = tile.Int() == 1});
    ReadLayers(view["TileObjectData"], *this);
    ReadItems<TileObjectSubData>(view["TileObjectSubData"], Data);
    ReadItems<InitializeSpawnMapData>(view["InitializeSpawnMapData"], Data);
    ReadItems<ObjectGroupIndicesData>(view["ObjectGroupIndicesData"], Data);
    ReadItems<TriggerFromToData>(view["TriggerFromToData"], Data);
}
}
