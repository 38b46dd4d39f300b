#pragma once

#include "puzzle/model/store/Entity.h"
#include "puzzle/model/store/RecordShelf.h"

#include <memory>
#include <utility>
#include <vector>

namespace game
{
// Carries the event records between the engine, the view and the HUD, which never call each other
// for the flow of a game. One side posts a record; the side that owns its class asks for it once a
// tick, handles it and removes it:
//
//     EngineExtension::CreateEntityData(RequestRemove{...});
//
//     IGEntityManager::GetEntityDataList(_entities, _records);
//     for (size_t i = 0; i < _records.size(); ++i)
//     {
//         Remove(*_records[i]);
//         IGEntityManager::RemoveData<RequestRemove>(_entities[i]);
//     }
//
// A record is found under its exact class only, never under a base of it. It is shared: whoever
// received it may keep it after its removal. What is posted during such a loop comes with the next.
class IGEntityManager
{
public:
    static void Initialize();
    static void Clear();   // Drops all records. Entities go on counting.
    static void Dispose(); // Destroys all entities.

    static Entity CreateEntity();
    static void DestroyEntity(Entity entity);

    // An entity holds one record of a class; a second one is refused by all questions below, but
    // lives as long as the entity.
    template <class T>
    static void AddData(Entity entity, std::shared_ptr<T> record)
    {
        Add(entity, RecordShelf::Of<T>(), std::move(record));
    }
    template <class T>
    static void AddData(Entity entity, T record)
    {
        AddData(entity, MakeRecord(std::move(record)));
    }
    // A shared record in reused memory.
    template <class T>
    static std::shared_ptr<T> MakeRecord(T record = {})
    {
        return std::allocate_shared<T>(std::pmr::polymorphic_allocator<T>(RecordShelf::Memory()),
                                       std::move(record));
    }

    template <class T>
    static bool HasData()
    {
        return !RecordShelf::Of<T>().Items().empty();
    }
    // The records of the class, oldest first.
    template <class T>
    static std::vector<std::shared_ptr<T>> GetDataList()
    {
        std::vector<std::shared_ptr<T>> records;
        for (const RecordShelf::Item& item : RecordShelf::Of<T>().ItemsByAge())
            records.push_back(std::static_pointer_cast<T>(item.record));
        return records;
    }
    // Fills both lists side by side, in the order of the entity table. Keep them from tick to tick.
    template <class T>
    static void GetEntityDataList(std::vector<Entity>& entities, std::vector<std::shared_ptr<T>>& records)
    {
        entities.clear();
        records.clear();
        for (const RecordShelf::Item& item : RecordShelf::Of<T>().Items())
        {
            entities.push_back(item.entity);
            records.push_back(std::static_pointer_cast<T>(item.record));
        }
    }

    // The entity goes with its last record.
    template <class T>
    static void RemoveData(Entity entity)
    {
        Remove(entity, RecordShelf::Of<T>());
    }
    // Destroys every entity that has such a record, with all its other records.
    template <class T>
    static void RemoveDataToType()
    {
        DestroyHolders(RecordShelf::Of<T>());
    }

    // ---- Given by the interface, not used by the game
    // None when the entity has no such record.
    template <class T>
    static std::shared_ptr<T> GetData(Entity entity)
    {
        return std::static_pointer_cast<T>(Get(entity, RecordShelf::Of<T>()));
    }

private:
    static void Add(Entity entity, RecordShelf& shelf, std::shared_ptr<void> record);
    static std::shared_ptr<void> Get(Entity entity, const RecordShelf& shelf);
    static void Remove(Entity entity, RecordShelf& shelf);
    static void DestroyHolders(const RecordShelf& shelf);
};

struct EngineExtension
{
    // Posts a record on an entity of its own.
    template <class T>
    static Entity CreateEntityData(T record)
    {
        const Entity entity = IGEntityManager::CreateEntity();
        IGEntityManager::AddData(entity, std::move(record));
        return entity;
    }
};
}
