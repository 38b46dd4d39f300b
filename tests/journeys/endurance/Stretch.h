#pragma once

#include <cstdlib>

// These tests run a short stretch, and their whole length with LONG=1 in the environment.
inline int Stretch(int usual, int whole)
{
    return std::getenv("LONG") ? whole : usual;
}
