#pragma once

#include <cstdlib>

// These tests run a short stretch, and their whole length with LONG=1 in the environment.
inline bool IsWholeLength()
{
    return std::getenv("LONG") != nullptr;
}

inline int Stretch(int usual, int whole)
{
    return IsWholeLength() ? whole : usual;
}
