#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/time/Routine.h"

#include <string>
#include <vector>

namespace game
{
// The 20 seats of the waiting room. A tap on another player makes him the first target.
class BlitzEnrollContainer final : public QelUI
{
public:
    void Initialize() {} // each time that the room opens
    void UpdateView(const std::vector<std::string>& userIds) {}
    void ShowEmoji(const std::string& userId, const std::string& emojiName) {}
    platform::Routine Co_StartAnimation() { co_return; } // the seats come up one after the other
};
}
