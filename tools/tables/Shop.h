#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// What costs coins has a price, and a pocket that is sold exists. Throws a SheetError.
void CheckShop(const TableBook& book);
}
