#include "analytics/AnalyticsHelper.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
// The way into a stage: the button of the home page, and that of the popup.
class StartStage final : public TutorialScript
{
    void StartScript() override
    {
        AnalyticsHelper::InitFunnel("lobby_tuto");
        TutorialScript::StartScript();
    }
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        co_await Co_Press("Lobby", "Fragmnet_UI/BTN_Stage", {.area = "ButtonArea", .gap = {0, 50}});
        co_await Co_PopupOpened("PopupGameStart");
        ExplainPopups();
        Step(1);
        co_await Co_Press("PopupGameStart", "Background/BG/BTN_MainStart");
    }
};
}

TUTORIAL_SCRIPT(3, StartStage)
}
