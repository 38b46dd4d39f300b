#pragma once

#include "standin/server/Visit.h"

#include <string>
#include <vector>

// What the errands have to carry is read from the program, so that no new request and no new frame is
// forgotten. Once all of them have run in this process, whatever is missing fails it.
namespace Catalogue
{
void Note(const std::string& errand, const std::vector<standin::Visit>& visits);
}
