#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// The dates of an event have to follow each other, and what it gives has to be there. Throws a SheetError.
void CheckEvents(const TableBook& book);
}
