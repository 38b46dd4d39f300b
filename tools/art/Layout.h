#pragma once

#include "Drawing.h"

namespace art
{
constexpr int PADDING = 2; // Lies around every picture on a page.

struct Place
{
    int page = 0, x = 0, y = 0;
};

// Lays the pictures out on pages that take little memory. A large picture has a page to itself, and so
// comes to the device only when it is wanted. The answer has one place for each picture.
std::vector<Place> Arrange(const std::vector<Sprite>& sprites);
}
