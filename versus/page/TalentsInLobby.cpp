// The offer to look at talents, which is made on the home page once they are open.
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/due/Due.h"
#include "shell/home/EEventPopup.h"
#include "shell/lobby/Lobby.h"
#include "versus/page/PageBlitz.h"

namespace game
{
namespace
{
// The popups are cleared before the page turns. ShowTalents goes along as a callback of the move
// instead of being called after it, so that OnMoveScreen decides when it runs.
void TurnToVersus()
{
    PopupManager::Instance().Clear();
    Lobby::Instance()->OnMoveScreen(EPageType::BLITZ, {}, [] { PageBlitz::Instance()->ShowTalents(); });
}

// Once on each device.
class TalentsAreOpen final : public Due
{
    static constexpr Setting<bool> SEEN{"SHOW_SKILL_UNLOCK_OPEN"};

    bool IsDue() const override
    {
        // A player whose stage equals the unlock level gets the offer already. Below it nothing is
        // stored, so the question comes up again.
        return !UserConfig::Instance().GetKey(SEEN) &&
               ServerModel::Instance().currentStage() >=
                   ServerStatics::Systems::GetValue(ESystem::SKILL_UNLOCK_LEVEL, 101);
    }
    Routine Co_Show() override
    {
        PopupSimple::ConfirmOneButton(ProjectExtensions::Locale("UNLOCK_ABILITY_DESC"), TurnToVersus, {}, {},
                                      false, "TEXT_MOVE");
        // Set without waiting for the popup's answer: who closes it without going to the talents
        // isn't asked again either.
        UserConfig::Instance().SetKey(SEEN, true);
        co_return;
    }
};

IS_DUE(TalentsAreOpen, {.page = EPageType::HOME, .order = OrderOf(EEventPopup::ROYAL_SKILL)})
}
}
