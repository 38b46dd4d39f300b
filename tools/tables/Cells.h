#pragma once

#include "tools/tables/TableBook.h"
#include "tools/tables/TextBook.h"

namespace tables
{
// Holds every cell to the rule of its column, or of its key in `systems`. Throws a SheetError that begins
// with the row's place.
void CheckCells(const TableBook& book, const TextBook& texts);
// Throws where a row repeats what only one may say, such as a product of the store.
void CheckCopies(const TableBook& book);
// Throws where a table has lost a row that the game can't do without.
void CheckNeeded(const TableBook& book);
}
