#pragma once

#include <string_view>

// Names that a server sends become names of files only if they pass here.
namespace game::FileNames
{
// It names something right inside a folder.
bool IsPlain(std::string_view name);
// Plain names with slashes between them.
bool StaysBelow(std::string_view path);
}
