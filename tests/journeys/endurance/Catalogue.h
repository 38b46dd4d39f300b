#pragma once

#include "standin/server/Visit.h"

#include <string>
#include <vector>

// What the errands have to carry is read from the program, so that no new request and no new frame is
// forgotten. Once all of them have run, whatever is missing fails the last process that ran some.
namespace Catalogue
{
void Note(const std::string& errand, const std::vector<standin::Visit>& visits);
}
