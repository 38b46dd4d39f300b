#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// What costs coins has a price, what is paid for gives something, and a pocket that is sold exists. Throws a
// SheetError.
void CheckShop(const TableBook& book);
}
