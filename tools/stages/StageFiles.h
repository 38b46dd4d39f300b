#pragma once

#include <map>
#include <span>
#include <string>

// The stages' texts by their numbers, with which the names of the files begin: 38-pond.stage
// Throws a std::runtime_error that names a file without a number of its own, and one behind a gap: nobody
// would get past that.
std::map<int, std::string> StagesByNumber(std::span<const std::string> paths);
