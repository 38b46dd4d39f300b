#pragma once

#include <algorithm>

namespace game
{
// When to ask the server again for what it owes. A server in trouble is asked ever more seldom.
class RetryPause
{
public:
    // To be asked once a second.
    bool IsOver() { return _left == 0 || --_left == 0; }
    void OnAnswer(bool success)
    {
        _length = success ? 0 : std::clamp(_length * 2, 2, LONGEST);
        _left = _length;
    }

private:
    static constexpr int LONGEST = 64; // seconds

    int _length = 0;
    int _left = 0;
};
}
