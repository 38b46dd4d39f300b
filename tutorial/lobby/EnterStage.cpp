#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
// New players go straight on to the board.
class EnterStage final : public TutorialScript
{
    Routine Co_Play() override
    {
        co_await platform::Seconds(1);
        Step(0);
        co_await Co_GoToInGame();
    }
};
}

TUTORIAL_SCRIPT(1, EnterStage)
TUTORIAL_SCRIPT(2, EnterStage)
}
