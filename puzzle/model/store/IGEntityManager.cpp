#include "puzzle/model/store/IGEntityManager.h"

#include "platform/device/Log.h"
#include "platform/scene/Global.h"

#include <algorithm>

namespace game
{
namespace
{
// The place of one entity: where its records are, and those that were refused.
struct Slot
{
    Entity entity;
    std::vector<RecordShelf*> shelves;
    std::vector<std::shared_ptr<void>> refused;

    bool IsEmpty() const { return shelves.empty() && refused.empty(); }
};

struct Place
{
    int id;
    int slot;
};

// The entity table. Slots keep their memory when they are vacated, and the one vacated last is used
// first, so that posting and removing allocates nothing in the long run.
struct Table
{
    std::vector<Slot> slots;
    std::vector<int> vacant;
    std::vector<Place> places; // Sorted by id, which nearly always means adding at the end.
    int nextId = 0;
    uint64_t nextAge = 0;

    ~Table() { Clear(); } // The shelves stay.

    int Find(Entity entity) const
    {
        const auto place = std::ranges::lower_bound(places, entity.id, {}, &Place::id);
        return place != places.end() && place->id == entity.id ? place->slot : -1;
    }

    int FindOrTake(Entity entity)
    {
        const auto place = std::ranges::lower_bound(places, entity.id, {}, &Place::id);
        if (place != places.end() && place->id == entity.id)
            return place->slot;
        const int slot = TakeSlot();
        slots[slot].entity = entity;
        places.insert(place, {entity.id, slot});
        return slot;
    }

    int TakeSlot()
    {
        if (vacant.empty())
        {
            slots.emplace_back();
            return static_cast<int>(slots.size()) - 1;
        }
        const int slot = vacant.back();
        vacant.pop_back();
        return slot;
    }

    void Vacate(int slot)
    {
        places.erase(std::ranges::lower_bound(places, slots[slot].entity.id, {}, &Place::id));
        vacant.push_back(slot);
    }

    void Clear()
    {
        for (RecordShelf* shelf : RecordShelf::All())
            shelf->Clear();
        // Gives back their room too, which one busy game may need and the next not.
        slots = std::vector<Slot>();
        vacant = std::vector<int>();
        places = std::vector<Place>();
    }
};

Table& Entities()
{
    static platform::Global<Table> table;
    return *table;
}

// The slot of an entity that has such a record; else says what is missing and answers -1.
int FindHolder(Entity entity, const RecordShelf& shelf)
{
    const int slot = Entities().Find(entity);
    if (slot >= 0 && shelf.Find(slot))
        return slot;
    const std::string name = "Entity(" + std::to_string(entity.id) + ")";
    platform::Log::Error(slot < 0 ? name + "가 존재하지 않습니다!"
                                  : name + "에는 " + shelf.Name() + "이 존재하지 않습니다!");
    return -1;
}
}

void IGEntityManager::Initialize()
{
    Clear();
}

void IGEntityManager::Clear()
{
    Entities().Clear();
}

void IGEntityManager::Dispose()
{
    Clear();
}

Entity IGEntityManager::CreateEntity()
{
    return {Entities().nextId++};
}

void IGEntityManager::DestroyEntity(Entity entity)
{
    Table& table = Entities();
    const int slot = table.Find(entity);
    if (slot < 0)
        return;
    // Taken off the table first: the end of a record may bring the next change of the store.
    const std::vector<std::shared_ptr<void>> refused = std::move(table.slots[slot].refused);
    std::vector<std::shared_ptr<void>> records;
    for (RecordShelf* shelf : table.slots[slot].shelves)
        records.push_back(shelf->Take(slot));
    table.slots[slot].shelves.clear();
    table.slots[slot].refused.clear();
    table.Vacate(slot);
}

void IGEntityManager::Add(Entity entity, RecordShelf& shelf, std::shared_ptr<void> record)
{
    Table& table = Entities();
    const int slot = table.FindOrTake(entity);
    if (shelf.Find(slot))
    {
        platform::Log::Error(shelf.Name() + "은 이미 존재하는 데이터입니다.");
        table.slots[slot].refused.push_back(std::move(record));
        return;
    }
    table.slots[slot].shelves.push_back(&shelf);
    shelf.Put({slot, entity, table.nextAge++, std::move(record)});
}

std::shared_ptr<void> IGEntityManager::Get(Entity entity, const RecordShelf& shelf)
{
    const int slot = FindHolder(entity, shelf);
    return slot < 0 ? nullptr : shelf.Find(slot)->record;
}

void IGEntityManager::Remove(Entity entity, RecordShelf& shelf)
{
    const int slot = FindHolder(entity, shelf);
    if (slot < 0)
        return;
    // Ends only after the table is in order again.
    const std::shared_ptr<void> record = shelf.Take(slot);
    std::erase(Entities().slots[slot].shelves, &shelf);
    if (Entities().slots[slot].IsEmpty())
        Entities().Vacate(slot);
}

void IGEntityManager::DestroyHolders(const RecordShelf& shelf)
{
    const std::vector<RecordShelf::Item> items = shelf.Items();
    for (const RecordShelf::Item& item : items)
        DestroyEntity(item.entity);
}
}
