#pragma once

#include <functional>

namespace game
{
// Announces a new post of the episode's feed. There is none to announce.
class SnsAlarmAnim
{
public:
    static void Show(const std::function<void()>& callback, bool isOpen) { callback(); }
    static bool IsPlaying() { return false; }
};
}
