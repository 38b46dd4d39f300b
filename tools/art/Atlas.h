#pragma once

#include "Drawing.h"

namespace art
{
struct Place
{
    int page = 0, x = 0, y = 0;
};

// Lays the pictures out on pages in rows of falling height. The answer has one place for each picture.
std::vector<Place> Arrange(const std::vector<Sprite>& sprites);

// As a PNG file.
void WritePicture(const Picture& picture, const std::filesystem::path& file);

// Writes <target>.json and its pages <target>-0.page, <target>-1.page, …
// With pictures set, also the same pages as PNG, to look at.
void WriteAtlas(const std::vector<Sprite>& sprites, const std::filesystem::path& target, bool pictures);
}
