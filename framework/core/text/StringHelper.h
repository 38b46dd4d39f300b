#pragma once

#include "platform/data/Format.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace game::StringHelper
{
// "{0}" and its like replaced by the arguments; throws platform::FormatError where one is missing.
using platform::Format;

// The parts between the separators, empty ones as well; at least one part.
std::vector<std::string_view> Split(std::string_view text, char separator);
void ReplaceAll(std::string& text, std::string_view old, std::string_view with);

// Gives the same number for the same text in every build and on every device: files are named by it.
int32_t HashCode(std::string_view text);
}
