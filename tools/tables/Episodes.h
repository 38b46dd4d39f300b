#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// An open episode without its pictures would leave the home page and the boards black. Throws a SheetError
// that names what the bundle in that folder lacks.
void CheckEpisodes(const TableBook& book, const std::string& bundles);
}
