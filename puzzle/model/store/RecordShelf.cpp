/*
 * Keeps the records of one class sorted by slot, so that lookups can halve the range. Each shelf
 * enters itself in All() when it is made, which lets the entity table clear every shelf without
 * knowing its class.
 */
#include "puzzle/model/store/RecordShelf.h"

#include <algorithm>
#include <cxxabi.h>

namespace game
{
RecordShelf::RecordShelf(const std::type_info& type) : _type(type)
{
    All().push_back(this);
}

std::vector<RecordShelf*>& RecordShelf::All()
{
    // Never freed, so that it can still be walked while the program ends.
    static auto& shelves = *new std::vector<RecordShelf*>();
    return shelves;
}

std::pmr::memory_resource* RecordShelf::Memory()
{
    // Outlives everything, since anybody may keep a record to the very end.
    static auto& pool = *new std::pmr::unsynchronized_pool_resource();
    return &pool;
}

std::vector<RecordShelf::Item> RecordShelf::ItemsByAge() const
{
    std::vector<Item> items = _items;
    std::ranges::sort(items, {}, &Item::age);
    return items;
}

const RecordShelf::Item* RecordShelf::Find(int slot) const
{
    const auto item = std::ranges::lower_bound(_items, slot, {}, &Item::slot);
    return item != _items.end() && item->slot == slot ? &*item : nullptr;
}

void RecordShelf::Put(Item item)
{
    const auto place = std::ranges::upper_bound(_items, item.slot, {}, &Item::slot);
    _items.insert(place, std::move(item));
}

std::shared_ptr<void> RecordShelf::Take(int slot)
{
    const auto item = std::ranges::lower_bound(_items, slot, {}, &Item::slot);
    if (item == _items.end() || item->slot != slot)
        return nullptr;
    // Moved out before the erase, so the record can't end while the shelf is changing.
    std::shared_ptr<void> record = std::move(item->record);
    _items.erase(item);
    return record;
}

std::string RecordShelf::Name() const
{
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(_type.name(), nullptr, nullptr, nullptr), std::free);
    const std::string full = name ? name.get() : _type.name();
    // "game::Swap" becomes "Swap". Without a colon, npos + 1 wraps to 0 and the whole name stays.
    return full.substr(full.rfind(':') + 1);
}
}
