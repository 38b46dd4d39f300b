/*
 * Stores records for entities so that each can be reached from its entity's slot and from the
 * shelf of its kind. A list sorted by id leads from an entity to its slot number, and the shelves
 * file records under that number. Add takes a slot with an entity's first record, and Remove gives
 * it back with the last, so an entity without records has no slot.
 */
#include "puzzle/model/IGEntityManager.h"

#include "platform/device/Log.h"

#include <algorithm>

namespace game
{
namespace
{
// The records of one entity, oldest first. A refused duplicate has no shelf.
struct Slot
{
    struct Stored
    {
        RecordShelf* shelf;
        // A refused duplicate is held here too, so it lives at least until the entity is destroyed
        // or the table is cleared.
        std::shared_ptr<void> record;
    };
    Entity entity;
    std::vector<Stored> records;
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
    std::vector<Place> places; // by id, which nearly always means adding at the end
    // Clear leaves both counters alone, so ids handed out before it are not handed out again.
    int nextId = 0;
    uint64_t nextAge = 0;

    int Find(Entity entity) const
    {
        // The binary search needs places sorted by id; FindOrTake keeps it so by inserting at the
        // bound it found.
        const auto place = std::ranges::lower_bound(places, entity.id, {}, &Place::id);
        return place != places.end() && place->id == entity.id ? place->slot : -1;
    }

    int FindOrTake(Entity entity)
    {
        const auto place = std::ranges::lower_bound(places, entity.id, {}, &Place::id);
        if (place != places.end() && place->id == entity.id)
            return place->slot;
        // TakeSlot changes slots and vacant but not places, so the iterator is still valid for the
        // insert.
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
        // The entity must have a place, and its records must be gone already, because TakeSlot
        // hands the slot out again as it is.
        places.erase(std::ranges::lower_bound(places, slots[slot].entity.id, {}, &Place::id));
        vacant.push_back(slot);
    }

    void Clear()
    {
        // Shelves file by slot number, so an entry left behind would turn up under the next entity
        // to get that number.
        for (RecordShelf* shelf : RecordShelf::All())
            shelf->Clear();
        slots.clear();
        vacant.clear();
        places.clear();
    }
};

Table& Entities()
{
    // The table is never deleted, so destructors of static objects can still reach it at exit.
    static auto& table = *new Table();
    return table;
}

// The slot of an entity that has such a record; else says what is missing and answers -1.
int FindHolder(Entity entity, const RecordShelf& shelf)
{
    const int slot = Entities().Find(entity);
    if (slot >= 0 && shelf.Find(slot))
        return slot;
    const std::string name = "Entity(" + std::to_string(entity.id) + ")";
    // An entity that was created but holds no record has no slot, so it is reported as not
    // existing.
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
    // A record's destructor may use the store.
    std::vector<Slot::Stored> records;
    // The swap keeps the records alive in the local vector until the function returns, when the
    // shelves and the table agree again.
    records.swap(table.slots[slot].records);
    for (const Slot::Stored& stored : records)
        if (stored.shelf)
            stored.shelf->Take(slot);
    table.Vacate(slot);
}

void IGEntityManager::Add(Entity entity, RecordShelf& shelf, std::shared_ptr<void> record)
{
    Table& table = Entities();
    const int slot = table.FindOrTake(entity);
    const bool refused = shelf.Find(slot) != nullptr;
    // The null shelf makes Remove and DestroyEntity pass over a duplicate, so the first record's
    // shelf entry is not touched on its account.
    table.slots[slot].records.push_back({refused ? nullptr : &shelf, record});
    if (refused)
        platform::Log::Error(shelf.Name() + "은 이미 존재하는 데이터입니다.");
    else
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
    shelf.Take(slot);
    std::vector<Slot::Stored>& records = Entities().slots[slot].records;
    const auto stored = std::ranges::find(records, &shelf, &Slot::Stored::shelf);
    // Keeps the slot's reference until the function ends, so that dropping it can't run a
    // destructor in the middle of the erase.
    const std::shared_ptr<void> keep = std::move(stored->record);
    records.erase(stored);
    if (records.empty())
        Entities().Vacate(slot);
}

void IGEntityManager::DestroyHolders(const RecordShelf& shelf)
{
    // Walks a copy, because each DestroyEntity takes an item off this same shelf.
    const std::vector<RecordShelf::Item> items = shelf.Items();
    for (const RecordShelf::Item& item : items)
        DestroyEntity(item.entity);
}
}
