#pragma once

#include "puzzle/model/store/Entity.h"

#include <cstdint>
#include <memory>
#include <memory_resource>
#include <string>
#include <typeinfo>
#include <vector>

namespace game
{
// The stored records of one exact class, one an entity at most. IGEntityManager keeps them;
// everyone else asks there.
class RecordShelf
{
public:
    struct Item
    {
        int slot; // The entity's place in the table: the order in which records are polled.
        Entity entity;
        uint64_t age; // The order in which records were added.
        std::shared_ptr<void> record;
    };

    explicit RecordShelf(const std::type_info& type);
    RecordShelf(const RecordShelf&) = delete;
    RecordShelf& operator=(const RecordShelf&) = delete;

    template <class T>
    static RecordShelf& Of()
    {
        static RecordShelf shelf(typeid(T));
        return shelf;
    }

    static std::vector<RecordShelf*>& All();

    const std::vector<Item>& Items() const { return _items; }
    std::vector<Item> ItemsByAge() const;
    const Item* Find(int slot) const;
    void Put(Item item);
    std::shared_ptr<void> Take(int slot);          // Null when there is none.
    void Clear() { _items = std::vector<Item>(); } // Gives back the room as well.
    std::string Name() const;                      // The class's name without its namespace.

    // Records lie in this memory, which is reused and never returned.
    static std::pmr::memory_resource* Memory();

private:
    std::vector<Item> _items;
    const std::type_info& _type;
};
}
