// The developer menu lets a player learn everything once more, and be paid for it again.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"
#include "tutorial/TutorialManager.h"

namespace standin
{
namespace
{
using enum game::EServerMethod;

void ForgetPaid(Call& call, bool versus)
{
    std::erase_if(call.Me().tutorialsPaid, [versus](const auto& paid)
                  { return game::TutorialManager::IsRoyalInGameTutorial(std::stoll(paid.first)) == versus; });
}

void ForgetRewards(Call& call)
{
    Require(call.RequiredText("key_str") == "tutorial", "only the rewards of tutorials can be forgotten");
    ForgetPaid(call, false);
}

void ForgetVersusLessons(Call& call)
{
    ForgetPaid(call, true);
}

const Handlers TUTORIALS_ANEW{{REWARD_DELETE, ForgetRewards}, {ROYAL_TUTORIAL_RESET, ForgetVersusLessons}};
}
}
