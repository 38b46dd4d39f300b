#pragma once

#include "platform/data/OrderedMap.h"

#include <memory>
#include <vector>

namespace game::ServerStatics
{
// Rows never change, and stay with whoever holds them when their table is filled anew.
template <class Row>
using RowPtr = std::shared_ptr<const Row>;
template <class Row>
using RowList = std::vector<RowPtr<Row>>;
template <class Row>
using RowMap = platform::OrderedMap<int, RowPtr<Row>>;
}
