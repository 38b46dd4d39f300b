/*
 * Turns a pause or the end of a game into one popup that offers stages, and plays the one that is
 * chosen. ShowPause and ShowEnd only pick the kind of popup and the stages; Ask shows it and hands
 * the answer to TestGame::Play.
 */
#include "devtools/testgame/TestMenus.h"

#include "devtools/testgame/TestGame.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/statics/Statics.h"

namespace game::TestScene
{
using EKind = PopupTestMenu::EKind;

TestMenus::TestMenus(TestGame& game) : _game(&game) {}

void TestMenus::ShowPause()
{
    // A second pause while the popup is up would only stack another one on it.
    if (_game && !PopupManager::Instance().Has(typeid(PopupTestMenu)))
        Ask(EKind::PAUSE, std::nullopt, _game->StageNum());
}

// After the last stage comes the first.
void TestMenus::ShowEnd() const
{
    const int stage = _game->StageNum();
    // With 50 stages, 49 leads to 50, and 50 leads back to 1.
    const int next = stage < Statics::Instance().GetStageCount() ? stage + 1 : 1;
    PopupManager::Instance().Clear();
    IGData::Result::UpdateStarCount();
    if (EScene::IsBlitzModeScene())
        Ask(EKind::TIME_UP, stage, next);
    else if (IGData::State::HasState(IGData::State::CLEAR_GAME))
        Ask(EKind::CLEAR, next, stage);
    else
        Ask(EKind::FAIL, stage, next);
}

void TestMenus::Ask(EKind kind, std::optional<int> greenStage, int otherStage) const
{
    const auto play = [game = _game, greenStage, otherStage](const HashtablePtr& answer)
    {
        // A pause has no green stage, so there an answer without KEY_OTHER plays nothing.
        const std::optional<int> stage = answer->Has(PopupTestMenu::KEY_OTHER) ? otherStage : greenStage;
        if (game && stage)
            game->Play(*stage);
    };
    PopupManager::Instance().Show<PopupTestMenu>({}, play, QELCommon::Hash(PopupTestMenu::KEY_KIND, kind));
}
}
