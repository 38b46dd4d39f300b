#include "events/streak/PopupWinningStreak.h"
#include "events/streak/WinningHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
// What stages cleared in a row bring, for as long as they do.
class ExplainStreak final : public TutorialScript
{
    bool IsNeeded() const override { return WinningHelper::IsShowOffer(); }
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        PopupManager::Instance().ShowUnlessOpen<PopupWinningStreak>();
    }
};
}

TUTORIAL_SCRIPT(12, ExplainStreak)
}
