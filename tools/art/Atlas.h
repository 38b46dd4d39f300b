#pragma once

#include "Drawing.h"

namespace art
{
// Writes a PNG file.
void WritePicture(const Picture& picture, const std::filesystem::path& file);

// Writes <target>.json and its pages <target>-0.page, <target>-1.page, …
// With pictures set, also the same pages as PNG, to look at.
void WriteAtlas(const std::vector<Sprite>& sprites, const std::filesystem::path& target, bool pictures);
}
