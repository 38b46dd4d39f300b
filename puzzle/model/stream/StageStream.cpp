// The binary form of a stage. Each kind lists its fields once, for the writer and the reader alike.
#include "framework/core/bytes/QELStream.h"
#include "framework/core/bytes/QELZip.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Format.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/IntroCameraData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

#include <algorithm>

namespace game
{
namespace
{
using Items = std::vector<std::shared_ptr<IBaseData>>;

// Doesn't return, so callers may go on as if their check had held.
[[noreturn]] void Refuse(const std::string& reason)
{
    throw StageDataError(StageDataError::NOT_A_STAGE, reason);
}

// Carries fields into a stream or out of it. While it writes, it changes none of them.
class Wire
{
public:
    enum Direction
    {
        WRITE,
        READ,
    };

    Wire(QELStream& stream, Direction direction) : _stream(stream), _reads(direction == READ) {}

    // The comma fold carries the fields strictly in the order of the arguments. That order is the
    // stored layout, so swapping two arguments makes existing stages unreadable.
    void Byte(auto&... fields) { (Carry(fields, &QELStream::ReadByte, &QELStream::WriteByte), ...); }
    void Short(auto&... fields)
    {
        (Carry<int16_t>(fields, &QELStream::ReadInt16, &QELStream::WriteInt16), ...);
    }
    void Int(auto&... fields)
    {
        (Carry<int32_t>(fields, &QELStream::ReadInt32, &QELStream::WriteInt32), ...);
    }
    void Float(float& field) { Carry(field, &QELStream::ReadFloat, &QELStream::WriteFloat); }

    // The items stand behind their count, which is a short unless `isLong`.
    template <class T>
    void List(std::vector<T>& list, auto each, bool isLong = false)
    {
        // While reading, this size is only a starting value, which the count from the stream
        // replaces.
        int count = static_cast<int>(list.size());
        isLong ? Int(count) : Short(count);
        // Every item takes at least one byte, so a count above the bytes left can't be true. A
        // count of 30000 with 12 bytes left is refused here, before assign asks for the memory.
        if (_reads && (count < 0 || count > _stream.bytesAvailable()))
            Refuse("A list of a stage is longer than its stream");
        // Drops whatever the list held before, so reading into a used object doesn't append.
        if (_reads)
            list.assign(count, T{});
        for (T& element : list)
            each(element);
    }
    void Bytes(auto& list)
    {
        List(list, [this](auto& number) { this->Byte(number); });
    }
    void Shorts(std::vector<int32_t>& list)
    {
        List(list, [this](int32_t& number) { Short(number); });
    }
    void Layers(ViewData::LayerTable& table);
    void Records(Items& items);
    bool Reads() const { return _reads; }

private:
    // Every single number passes through here, and this one test of the direction keeps writer and
    // reader on the same layout. The casts bridge the stream's type and the field's, as for the
    // int32_t numbers that Shorts stores in 16 bits.
    template <class Stored, class Field, class Written>
    void Carry(Field& field, Stored (QELStream::*read)(), void (QELStream::*write)(Written))
    {
        if (_reads)
            field = static_cast<Field>((_stream.*read)());
        else
            (_stream.*write)(static_cast<Written>(field));
    }

    QELStream& _stream;
    bool _reads;
    int _depth = 0; // How many lists of records lie in each other.
};

// The Body overloads are the format itself: a field added, dropped or moved in one of them changes
// writing and reading together, but not the stages already stored.
void Body(Wire& wire, TileObjectMapData::ObjectData& object)
{
    wire.Byte(object.Attribute, object.Type, object.TypeValue, object.SubType, object.SubTypeValue);
    wire.Short(object.Count);
}

void Body(Wire& wire, TileObjectMapData& map)
{
    wire.List(map.Data, [&](auto& object) { Body(wire, object); });
}

void Body(Wire& wire, InitializeObjectMapData& map)
{
    // The cast picks the overload of the base, whose fields come first. Without it the call would
    // choose this same function and never end.
    Body(wire, static_cast<TileObjectMapData&>(map));
    wire.Byte(map.OperatorType, map.FilterType, map.FilterSubType);
}

void Body(Wire& wire, InitializeSpawnMapData& map)
{
    Body(wire, static_cast<TileObjectMapData&>(map));
    wire.Short(map.Index);
}

void Body(Wire& wire, MissionData& mission)
{
    wire.Byte(mission.Mode);
    wire.Short(mission.ExtraId);
}

void Body(Wire& wire, SpawnAssignData& assignment)
{
    wire.Short(assignment.Index);
    wire.Byte(assignment.End);
    Body(wire, assignment.ObjectData);
    wire.Float(assignment.SubTypeAddedRatio);
    wire.Short(assignment.ExtraId, assignment.MaxCount);
}

void Body(Wire& wire, SpawnData& spawn)
{
    wire.Short(spawn.SetCount);
    wire.Bytes(spawn.RespawnTypes);
    // These items all have one class, so they lie here without the kind name that Records puts
    // before each item.
    wire.List(spawn.AssignData, [&](auto& assignment) { Body(wire, assignment); });
    wire.Short(spawn.ExtraId);
}

void Body(Wire& wire, CellListData& cells)
{
    wire.Short(cells.Order);
    wire.Shorts(cells.Indices);
    wire.Short(cells.ExtraId);
}

void Body(Wire& wire, RoadData& road)
{
    wire.Byte(road.CharacterType);
    Body(wire, static_cast<CellListData&>(road));
}

// It is written, but never taken over: the reader only steps across it.
void Body(Wire& wire, IntroCameraData& path)
{
    // Reading fills this copy and leaves the path alone. The bytes must be consumed all the same,
    // or the next item would start in the wrong place.
    std::vector<int32_t> cells = path.Indices;
    wire.Shorts(cells);
}

void Body(Wire& wire, TriggerToData& trigger)
{
    wire.Short(trigger.Type, trigger.Index, trigger.Order, trigger.To, trigger.ExtraId);
}

void Body(Wire& wire, TriggerFromToData& trigger)
{
    Body(wire, static_cast<TriggerToData&>(trigger));
    wire.Short(trigger.From);
}

void Body(Wire& wire, TriggerChangeRoadData& trigger)
{
    Body(wire, static_cast<TriggerToData&>(trigger));
    wire.Byte(trigger.CharacterType);
    wire.Short(trigger.RoadOrder);
}

void Body(Wire& wire, TriggerChangeViewData& trigger)
{
    Body(wire, static_cast<TriggerToData&>(trigger));
    wire.Short(trigger.ViewNum);
}

void Body(Wire& wire, TriggerIndicesData& trigger)
{
    Body(wire, static_cast<TriggerToData&>(trigger));
    wire.Shorts(trigger.Indices);
}

void Body(Wire& wire, TileObjectSubData& cell)
{
    auto& group = cell.GroupData;
    wire.Short(cell.Index);
    wire.Byte(group.IsParent, group.ParentIndex, group.WidthSize, group.HeightSize);
    wire.Bytes(cell.ColorDamageData.ColorValueArr);
}

void Body(Wire& wire, ViewData& view)
{
    wire.Int(view.ViewNum, view.Col, view.Row, view.OffsetCol, view.OffsetRow);
    wire.Byte(view.TransitionType);
    wire.Short(view.LeftTopWorldCoord.x, view.LeftTopWorldCoord.y);
    // The tiles are counted by an Int, unlike the other lists, which have a Short.
    wire.List(view.TileData, [&](TileData& tile) { wire.Byte(tile.IsAllowedControl); }, true);
    // Made before Body runs, since the reader needs an object to fill.
    if (wire.Reads())
        view.SpawnData = std::make_shared<SpawnData>();
    // Stands in when a view without spawn data is written, so that the layout always has this
    // part. Such a view comes back with a default SpawnData and not with null.
    SpawnData none;
    Body(wire, view.SpawnData ? *view.SpawnData : none);
    wire.Layers(view.TileObjectTypeData);
    wire.Layers(view.TileObjectValueData);
    // Leads back into Records on the same Wire, which is how the depth of nesting gets counted.
    wire.Records(view.Data);
}

// Takes the Wire by value, so that callers can build it in the argument list. What is carried here
// lies behind the header that ExportToStream writes.
void Payload(Wire wire, StageData& stage)
{
    wire.Short(stage.TurnCount);
    wire.Records(stage.Data);
}

// Joins the stored name of a class to the means of making and carrying it. A reader starts from
// the name, a writer from the type.
struct Kind
{
    std::string_view name;
    const std::type_info& type;
    std::shared_ptr<IBaseData> (*create)();
    // Casts the record down unchecked, so it may only get one of the class in `type`. FindKindOf
    // sees to that by comparing exact types.
    void (*body)(Wire& wire, IBaseData& record);
};

template <class T>
Kind KindOf(std::string_view name)
{
    return {name, typeid(T), []() -> std::shared_ptr<IBaseData> { return std::make_shared<T>(); },
            [](Wire& wire, IBaseData& record) { Body(wire, static_cast<T&>(record)); }};
}

// KIND(RoadData) gives the name "Match3.RoadData". The name comes from the class, so renaming a
// class also changes what is written and expected in a stream.
#define KIND(T) KindOf<T>("Match3." #T)
// A class must stand here to be stored as a record. Those without a Body of their own, such as
// MissionObjectMapData, are carried by the overload for their base.
const Kind KINDS[] = {
    KIND(ViewData),
    KIND(MissionData),
    KIND(TileObjectMapData),
    KIND(MissionObjectMapData),
    KIND(SpawnerObjectMapData),
    KIND(InitializeObjectMapData),
    KIND(InitializeSpawnMapData),
    KIND(TileObjectSubData),
    KIND(ObjectGroupIndicesData),
    KIND(RoadData),
    KIND(TriggerToData),
    KIND(TriggerFromToData),
    KIND(TriggerChangeRoadData),
    KIND(TriggerChangeViewData),
    KIND(TriggerIndicesData),
    KIND(SpawnData),
    KIND(SpawnAssignData),
    KIND(IntroCameraData),
};
#undef KIND

const Kind& FindKind(auto isWanted)
{
    const Kind* kind = std::ranges::find_if(KINDS, isWanted);
    if (kind == std::end(KINDS))
        Refuse("A stage holds an item of an unknown kind");
    return *kind;
}

// Compares the exact class: a RoadData is never taken for its base, and a plain CellListData,
// which isn't listed, is refused.
const Kind& FindKindOf(const IBaseData& record)
{
    return FindKind([&](const Kind& kind) { return kind.type == typeid(record); });
}

void Wire::Layers(ViewData::LayerTable& table)
{
    // A list of pairs gives the reader a number and bytes to fill for each layer. Only reading
    // puts them back, so writing leaves the table as it was.
    std::vector<std::pair<uint8_t, std::vector<uint8_t>>> layers(table.begin(), table.end());
    List(layers,
         [this](auto& layer)
         {
             this->Byte(layer.first);
             Bytes(layer.second);
         });
    if (_reads)
        table = {layers.begin(), layers.end()};
}

void Wire::Records(Items& items)
{
    constexpr int DEEPEST = 2; // A stage's list, and that of one of its views.
    // A stage's list has depth 1 and that of its view 2. A view within that view would reach 3 and
    // is refused, even if its own list is empty, so a stream can't nest without end.
    if (++_depth > DEEPEST)
        Refuse("A view of a stage holds a view");
    List(items,
         [this](std::shared_ptr<IBaseData>& item)
         {
             if (_reads)
             {
                 // The name precedes the body, because the reader must make the right object
                 // before it can fill it.
                 const std::string name = _stream.ReadUTF(QELStream::SIZE_SHORT);
                 item = FindKind([&](const Kind& kind) { return kind.name == name; }).create();
             }
             else
                 _stream.WriteUTF(FindKindOf(*item).name, QELStream::SIZE_SHORT);
             // Looks at the object itself, so one call serves both directions. Items must not be
             // null.
             FindKindOf(*item).body(*this, *item);
         });
    --_depth;
}
}

void IBaseData::ExportToStream(QELStream& stream) const
{
    // A stage isn't among KINDS: it has a header of its own and is never an item of a list.
    if (const auto* stage = dynamic_cast<const StageData*>(this))
        return stage->ExportToStream(stream, true);
    Wire wire(stream, Wire::WRITE);
    // The const_cast is needed because Body serves both directions; fields are assigned only while
    // reading.
    FindKindOf(*this).body(wire, const_cast<IBaseData&>(*this));
}

// No kind name is stored for a single record, so the caller must already hold an object of the
// class that was exported.
void IBaseData::ImportFromStream(QELStream& stream)
{
    if (auto* stage = dynamic_cast<StageData*>(this))
        return stage->ImportFromStream(stream);
    Wire wire(stream, Wire::READ);
    FindKindOf(*this).body(wire, *this);
}

void StageData::ExportToStream(QELStream& stream, bool compressed) const
{
    // Built apart first, because the size of the stored bytes goes ahead of them.
    QELStream payload;
    Payload({payload, Wire::WRITE}, const_cast<StageData&>(*this));
    const Bytes stored =
        compressed ? QELZip::Compress(payload.bytes(), 0, payload.length()).value() : payload.bytes();
    // ID, version, flag and size take 4 + 1 + 1 + 4 bytes, so 200 stored bytes make 210. The
    // header stays uncompressed, and the version can be judged before anything is unpacked.
    stream.WriteInt32(ID);
    stream.WriteByte(VERSION);
    stream.WriteByte(compressed);
    stream.WriteInt32(static_cast<int32_t>(stored.size()));
    stream.WriteBytes(stored);
}

void StageData::ImportFromStream(QELStream& stream)
{
    if (stream.ReadInt32() != ID)
        Refuse("Not a StageData!");
    // Older versions pass and are read with the same field lists. A newer one gets an error code
    // of its own, so that callers can tell it from a damaged stage.
    if (const int version = stream.ReadByte(); version > VERSION)
        throw StageDataError(StageDataError::VERSION_TOO_NEW,
                             platform::Format("Not Available Stage Version: {0}:{1} {2}",
                                              QelBuildSettings::CLIENT_VERSION(), int{VERSION}, version));
    const bool compressed = stream.ReadByte() == 1;
    std::optional<Bytes> stored = stream.ReadBytes(std::max(0, stream.ReadInt32()));
    if (compressed)
        stored = QELZip::Decompress(*stored, 0, std::ssize(*stored));
    if (!stored)
        Refuse("The stream of a stage is damaged");
    QELStream payload(std::move(*stored));
    // Fills the stage in place. If an item is refused halfway, the fields already read keep their
    // new values, so a stage whose import threw shouldn't be used.
    Payload({payload, Wire::READ}, *this);
}
}
