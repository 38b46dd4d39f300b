#include "analytics/AnalyticsHelper.h"
#include "platform/ui/Button.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
// What stars are for.
class ExplainStarChest final : public TutorialScript
{
    void StartScript() override
    {
        AnalyticsHelper::InitFunnel("lobby_tuto");
        TutorialScript::StartScript();
    }
    Routine Co_Play() override
    {
        Step(0);
        const Lift chest(GetWidget("Lobby", STAR_CHEST));
        Darken();
        co_await Co_Confirm({.at = {0, 120}, .text = "TUTO_STAGE_4_0", .sub = "TUTO_STAGE_4_1"});

        Step(1);
        auto* stageButton = GetWidget("Lobby", "Fragmnet_UI/BTN_Stage").GetInChildren<platform::Button>();
        UI().CreateHandInstance(*stageButton);
    }
};

// The first full chest is opened. Who has done so by himself needs no lesson.
class OpenStarChest final : public TutorialScript
{
    bool IsNeeded() const override { return IsRewardEnableChestStartArrive(); }
    Routine Co_Play() override
    {
        Step(0);
        {
            const Lift chest(GetWidget("Lobby", STAR_CHEST));
            Darken();
            co_await Co_WaitChestStartArrive();
        }
        Step(1);
        co_await Co_Press("Lobby", STAR_CHEST);
    }
};

// By then the player knows the chest: the row only counts as seen.
class KnowsStarChest final : public TutorialScript
{
    bool IsNeeded() const override { return false; }
    Routine Co_Play() override { co_return; }
};
}

TUTORIAL_SCRIPT(17, OpenStarChest)
TUTORIAL_SCRIPT(18, KnowsStarChest)
TUTORIAL_SCRIPT(23, ExplainStarChest)
}
