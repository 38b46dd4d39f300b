#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class Skeleton;
}

namespace game
{
// The player's hearts as a figure, in which each new one pops up. More than it can show look like all.
class HeartAnim final : public QELBehaviour
{
public:
    void SetInit();
    void HeartUpdate();

    int64_t prevHeartCnt = 0;

private:
    platform::Ref<platform::Skeleton> _anim;
    std::vector<std::string> _idleAnimName;   // One for each number of hearts, from 0 on.
    std::vector<std::string> _changeAnimName; // One for each number of hearts, from 1 on.
};
}
