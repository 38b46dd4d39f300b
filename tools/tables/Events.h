#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// The dates of an event have to follow each other, and what it gives has to be there. Comes after CheckCells,
// and throws a SheetError.
void CheckEvents(const TableBook& book);
}
