#pragma once

#include "puzzle/model/store/IGEntityManager.h"

#include <optional>

namespace game
{
// Hands over every stored record of the class, one by one, and removes each once it is handled.
// Answers how many there were. Records posted meanwhile come with the next call.
//
//     ConsumeRecords<Swap>([this](Swap& swap) { SwapBlockObjects(swap.LeftIndex, swap.RightIndex); });
template <class Record, class Handle>
int ConsumeRecords(Handle handle)
{
    // A copy, because a handler may post and consume as well.
    const std::vector<RecordShelf::Item>& stored = RecordShelf::Of<Record>().Items();
    const std::pmr::vector<RecordShelf::Item> items(stored.begin(), stored.end(), RecordShelf::Memory());
    for (const RecordShelf::Item& item : items)
    {
        handle(*static_cast<Record*>(item.record.get()));
        IGEntityManager::RemoveData<Record>(item.entity);
    }
    return static_cast<int>(items.size());
}

// Only drops the records, and counts them.
template <class Record>
int ConsumeRecords()
{
    return ConsumeRecords<Record>([](Record&) {});
}

// Removes all, and answers the first.
template <class Record>
std::optional<Record> ConsumeFirst()
{
    std::optional<Record> first;
    ConsumeRecords<Record>(
        [&first](const Record& record)
        {
            if (!first)
                first = record;
        });
    return first;
}

// Removes all, and answers the largest of their amounts.
template <class Record>
std::optional<int> ConsumeLargest()
{
    std::optional<int> largest;
    ConsumeRecords<Record>([&largest](const Record& record)
                           { largest = std::max(largest.value_or(record.Amount), record.Amount); });
    return largest;
}
}
