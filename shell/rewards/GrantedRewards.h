#pragma once

#include "framework/ui/rewards/RewardData.h"

#include <string>
#include <vector>

namespace game
{
// What the server's answers have granted stays in the model until somebody takes it. Whoever shows it, or has
// shown it already, does so: else it would be shown again, as the reward of something else.
std::vector<RewardData> TakeGranted();
// Gives no more than `most` of them, but takes all.
std::vector<RewardData> TakeGranted(int most);

// The same as the answers wrote it, a text for each grant: "1:0:100,3:3001:2".
std::vector<std::string> TakeGrantedTexts();
}
