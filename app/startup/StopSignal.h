#pragma once

namespace game
{
// Makes a run fail before its next step.
class StopSignal
{
public:
    bool IsStop() const { return _isStop; }
    void Stop() { _isStop = true; }

private:
    bool _isStop = false;
};
}
