#pragma once

#include "framework/ui/popups/QelPopup.h"

namespace game
{
// The episode's feed. There is none to read, so whoever opens it hears at once that it has closed.
class PopupSnsEpisode final : public QelPopup
{
public:
    static constexpr std::string_view KEY_OPEN_EPISODE = "KEY_OPEN_EPISODE";   // true: a new one has begun
    static constexpr std::string_view KEY_ENABLE_REWARD = "KEY_ENABLE_REWARD"; // true: a comment has a reward
    static constexpr std::string_view KEY_REWARD_SNS_ID = "KEY_REWARD_SNS_ID"; // that comment

    static void OpenPopup(const Closed& closed, const HashtablePtr& param) { closed(param); }
};
}
