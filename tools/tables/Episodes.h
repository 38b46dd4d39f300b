#pragma once

#include "tools/tables/TableBook.h"

namespace tables
{
// A gap between two episodes would stop every player there, and an open one without its pictures would leave
// the home page and the boards black. Throws a SheetError. The bundles lie in that folder.
void CheckEpisodes(const TableBook& book, const std::string& bundles);
}
