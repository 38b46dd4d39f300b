#pragma once

#include <array>

// Frames are counted by their time in steps, so that the count takes no memory as the game goes on.
class FrameTimes
{
public:
    void Add(double ms);

    int Count() const { return _count; }
    double Mean() const { return _sum / _count; }
    double Longest() const { return _longest; }
    double Percentile(double share) const;
    int Over(double ms) const;

private:
    std::array<int, 2000> _steps{};
    int _count = 0;
    double _sum = 0;
    double _longest = 0;
};
