#pragma once

#include <functional>
#include <string>
#include <vector>

namespace tour
{
// Does the jobs 0 to `jobs` - 1 in that many processes at once, each of which takes the next when it has
// time, and gives back what each has to report after its last one. A report is empty if its process broke
// down. Only for who has no other threads yet.
std::vector<std::string> ShareOut(int jobs, int processes, const std::function<void(int job)>& work,
                                  const std::function<std::string()>& report);
}
