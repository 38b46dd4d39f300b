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
    if (!IGEntityManager::HasData<Record>())
        return 0;

    // Kept between the calls, and taken out for the time of one: a handler may consume as well.
    static std::vector<Entity> keptEntities;
    static std::vector<std::shared_ptr<Record>> keptRecords;
    std::vector<Entity> entities = std::move(keptEntities);
    std::vector<std::shared_ptr<Record>> records = std::move(keptRecords);

    IGEntityManager::GetEntityDataList(entities, records);
    const int count = static_cast<int>(records.size());
    for (int i = 0; i < count; ++i)
    {
        handle(*records[i]);
        IGEntityManager::RemoveData<Record>(entities[i]);
    }

    records.clear();
    keptEntities = std::move(entities);
    keptRecords = std::move(records);
    return count;
}

// The same when nothing has to be done for each of them.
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
