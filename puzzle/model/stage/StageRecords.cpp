// The small records of a stage: what they read and write.
#include "platform/data/JsonNode.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/JsonLists.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/SpawnData.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

namespace game
{
using platform::JsonNode;

// An empty object is not the absent node that `{}` gives, so a caller that tests IsNone still
// receives an element.
JsonNode IBaseData::ExportToJson() const
{
    return JsonNode::Object();
}

// Missions

JsonNode MissionData::ExportToJson() const
{
    JsonNode mission = JsonNode::Object();
    mission.Set("Mode", Mode);
    mission.Set("ExtraId", ExtraId);
    JsonNode node = JsonNode::Object();
    // The outer member is what CreateItem recognises the item by, so the fields can't be written
    // at the top level.
    node.Set("MissionData", std::move(mission));
    return node;
}

void MissionData::ImportFromJson(const JsonNode& node)
{
    const JsonNode& mission = node["MissionData"];
    Mode = mission["Mode"].Byte();
    // Read as a byte, so positions from 0 to 255 can be named.
    ExtraId = mission["ExtraId"].Byte();
}

// Object lists

JsonNode TileObjectMapData::ObjectData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("Attribute", Attribute);
    node.Set("Type", Type);
    node.Set("TypeValue", TypeValue);
    // Both sub values are left out at 0. FromJson reads them without a test and relies on an
    // absent member giving 0.
    if (SubType != 0)
        node.Set("SubType", SubType);
    if (SubTypeValue != 0)
        node.Set("SubTypeValue", SubTypeValue);
    node.Set("Count", Count);
    return node;
}

TileObjectMapData::ObjectData TileObjectMapData::ObjectData::FromJson(const JsonNode& node)
{
    // Designated initialisers must follow the order in which the fields are declared. Only Count
    // is read as a full integer; the rest are bytes.
    return {.Attribute = node["Attribute"].Byte(),
            .Type = node["Type"].Byte(),
            .TypeValue = node["TypeValue"].Byte(),
            .SubType = node["SubType"].Byte(),
            .SubTypeValue = node["SubTypeValue"].Byte(),
            .Count = node["Count"].Int()};
}

JsonNode TileObjectMapData::ExportToJson() const
{
    // The absent node makes StageData::ExportToJson leave the item out of its list.
    if (Data.empty())
        return {};
    JsonNode list = JsonNode::Array();
    for (const ObjectData& object : Data)
        list.Add(object.ExportToJson());
    JsonNode node = JsonNode::Object();
    // Name() gives the key for writing and reading alike. For an item of the stage's own list it
    // must equal a name in ITEM_KINDS, or CreateItem will not know the element.
    node.Set(Name(), std::move(list));
    return node;
}

// Objects are added to those already there, so a second import into the same record would double
// the list.
void TileObjectMapData::ImportFromJson(const JsonNode& node)
{
    for (const JsonNode& object : node[Name()].Items())
        Data.push_back(ObjectData::FromJson(object));
}

// Whatever the record holds, none of it reaches the stored form.
JsonNode InitializeObjectMapData::ExportToJson() const
{
    return JsonNode::Object();
}

std::shared_ptr<InitializeSpawnMapData>
InitializeSpawnMapData::GetExtraData(const std::vector<std::shared_ptr<InitializeSpawnMapData>>& list,
                                     int index)
{
    // Entries that hold no object or several are passed over, even when their index fits. The
    // entry found is shared with the list, not copied, so a change to it shows there too.
    const auto found = std::ranges::find_if(list, [index](const auto& entry)
                                            { return entry->Data.size() == 1 && entry->Index == index; });
    return found != list.end() ? *found : nullptr;
}

JsonNode InitializeSpawnMapData::ExportToJson() const
{
    // The stored form is flat: the object's members and Index lie side by side, with no list. It
    // has room for exactly one object, so any other count gives an absent node.
    if (Data.size() != 1)
        return {};
    JsonNode node = Data.front().ExportToJson();
    node.Set("Index", Index);
    return node;
}

// Meant for a fresh record. After a second import it would hold two objects, and both ExportToJson
// and GetExtraData would then pass it over.
void InitializeSpawnMapData::ImportFromJson(const JsonNode& node)
{
    Index = node["Index"].Int();
    Data.push_back(ObjectData::FromJson(node));
}

// Spawns

JsonNode SpawnAssignData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("Index", Index);
    // Stored as a word, not as a JSON boolean; reading goes through Bool().
    node.Set("End", End ? "True" : "False");
    node.Set("ObjectData", ObjectData.ExportToJson());
    node.Set("SubTypeAddedRatio", SubTypeAddedRatio);
    node.Set("ExtraId", ExtraId);
    node.Set("MaxCount", MaxCount);
    return node;
}

void SpawnAssignData::ImportFromJson(const JsonNode& node)
{
    Index = node["Index"].Int();
    End = node["End"].Bool();
    ObjectData = TileObjectMapData::ObjectData::FromJson(node["ObjectData"]);
    SubTypeAddedRatio = node["SubTypeAddedRatio"].Float();
    ExtraId = node["ExtraId"].Int();
    MaxCount = node["MaxCount"].Int();
}

JsonNode SpawnData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("RespawnTypes", ToJsonArray(RespawnTypes));
    // RespawnTypes is written even when empty, while AssignData appears only when there are rules.
    // ExtraId is not written, so it does not survive a round trip.
    if (AssignData.empty())
        return node;
    JsonNode list = JsonNode::Array();
    for (const SpawnAssignData& assignment : AssignData)
        list.Add(assignment.ExportToJson());
    node.Set("AssignData", std::move(list));
    return node;
}

void SpawnData::ImportFromJson(const JsonNode& node)
{
    // Replaces the old colours, whereas the rules below are appended. An entry out of range
    // becomes 0 but keeps its place: 1, 300, 3 reads as 1, 0, 3.
    RespawnTypes = ToBytes(node["RespawnTypes"]);
    // Each rule is filled right after it is added, before the next one can make the vector move
    // its elements and invalidate the reference.
    for (const JsonNode& assignment : node["AssignData"].Items())
        AssignData.emplace_back().ImportFromJson(assignment);
}

// Groups of cells

std::shared_ptr<TileObjectSubData>
TileObjectSubData::GetExtraData(const std::vector<std::shared_ptr<TileObjectSubData>>& list, int index)
{
    // The first entry for the cell wins. The caller gets a clone to change freely, with the entry
    // in the list left untouched, but must not look for the cell in its Index.
    const auto found =
        std::ranges::find_if(list, [index](const auto& entry) { return entry->Index == index; });
    return found != list.end() ? (*found)->Clone() : nullptr;
}

std::shared_ptr<TileObjectSubData> TileObjectSubData::Clone() const
{
    auto copy = std::make_shared<TileObjectSubData>(*this);
    // The copy belongs to no cell until its owner sets one. IsParent is copied as it was and not
    // worked out again, so the clone of a parent still counts as a parent although its Index no
    // longer equals ParentIndex.
    copy->Index = -1;
    return copy;
}

JsonNode TileObjectSubData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("Index", Index);
    node.Set("ParentIndex", GroupData.ParentIndex);
    // Sizes of 0 and an empty colour list are left out. IsParent is not written at all, since
    // reading derives it from the two indices.
    if (GroupData.WidthSize != 0)
        node.Set("WidthSize", GroupData.WidthSize);
    if (GroupData.HeightSize != 0)
        node.Set("HeightSize", GroupData.HeightSize);
    if (!ColorDamageData.ColorValueArr.empty())
        node.Set("ColorValues", ToJsonArray(ColorDamageData.ColorValueArr));
    return node;
}

void TileObjectSubData::ImportFromJson(const JsonNode& node)
{
    Index = node["Index"].Int();
    GroupData.ParentIndex = node["ParentIndex"].Byte();
    GroupData.WidthSize = node["WidthSize"].Byte();
    GroupData.HeightSize = node["HeightSize"].Byte();
    // Needs both indices, so it comes after them. With ParentIndex 12, the part on cell 12 is the
    // parent and the one on cell 13 is not.
    GroupData.IsParent = Index == GroupData.ParentIndex;
    ColorDamageData.ColorValueArr = ToBytes<int32_t>(node["ColorValues"]);
}

bool CellListData::Contains(int index) const
{
    return std::ranges::find(Indices, index) != Indices.end();
}

void CellListData::RemoveIndices(int index)
{
    // An index that is not in the list changes nothing; the test is needed because end() must not
    // be erased. Removing 4 from 4, 7, 4 leaves 7, 4.
    if (const auto found = std::ranges::find(Indices, index); found != Indices.end())
        Indices.erase(found);
}

JsonNode ObjectGroupIndicesData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    node.Set("Order", Order);
    node.Set("Indices", ToJsonArray(Indices));
    node.Set("ExtraId", ExtraId);
    return node;
}

void ObjectGroupIndicesData::ImportFromJson(const JsonNode& node)
{
    Order = node["Order"].Int();
    // Each number passes through a byte, although the list holds 32-bit values. The order of the
    // cells and any repeats are kept.
    Indices = ToBytes<int32_t>(node["Indices"]);
    ExtraId = node["ExtraId"].Int();
}

// Triggers

JsonNode TriggerToData::ExportToJson() const
{
    JsonNode node = JsonNode::Object();
    // Type and Order are written only above 0. For the three members after them 0 is a value of
    // its own, so only negative ones are left out.
    if (Type > 0)
        node.Set("Type", Type);
    if (Order > 0)
        node.Set("Order", Order);
    if (Index >= 0)
        node.Set("Index", Index);
    if (To >= 0)
        node.Set("To", To);
    if (ExtraId >= 0)
        node.Set("ExtraId", ExtraId);
    return node;
}

void TriggerToData::ImportFromJson(const JsonNode& node)
{
    // Each field is assigned without a test for its member, so nothing of an earlier value is
    // kept.
    Type = node["Type"].Int();
    Index = node["Index"].Int();
    Order = node["Order"].Int();
    To = node["To"].Int();
    ExtraId = node["ExtraId"].Int();
}

// No trigger member is written here, unlike in TriggerToData.
JsonNode PlayedTriggerData::ExportToJson() const
{
    return JsonNode::Object();
}

JsonNode TriggerFromToData::ExportToJson() const
{
    // The common members come from TriggerToData, so a member added there is stored here as well.
    // From is written even when it is negative.
    JsonNode node = TriggerToData::ExportToJson();
    node.Set("From", From);
    return node;
}

void TriggerFromToData::ImportFromJson(const JsonNode& node)
{
    // The base reads its own members from the same flat node. Whether From and To lie inside the
    // view is tested only later, by CheckPlayable.
    TriggerToData::ImportFromJson(node);
    From = node["From"].Int();
}
}
