#pragma once

#include "framework/core/collections/Hashtable.h"
#include "platform/device/Port.h"

namespace game
{
// The popup that lists rewards.
class RewardPopupPort : public platform::Port<RewardPopupPort>
{
public:
    static constexpr std::string_view KEY_REWARD_DATA = "KEY_REWARD_DATA"; // A std::vector<RewardData>.
    static constexpr std::string_view KEY_REWARD_TITLE = "KEY_REWARD_TITLE";

    virtual void Show(HashtablePtr parameters) {}
    virtual void Reserve(HashtablePtr parameters) {} // Opens it once the popup on top has closed.
};
}
