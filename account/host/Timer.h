#pragma once

namespace game::QelAccount
{
// Tells whether a wait in real time still lasts. Up to a second it is counted in whole polls of 33 ms.
class Timer
{
public:
    explicit Timer(int milliseconds) : _milliseconds(milliseconds) {}

    void Start();
    bool IsWaiting() const;

private:
    int _milliseconds;
    double _end = 0; // In the clock's seconds.
};
}
