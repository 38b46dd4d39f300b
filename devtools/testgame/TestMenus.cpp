#include "devtools/testgame/TestMenus.h"

#include "devtools/testgame/TestGame.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "server/statics/Statics.h"

namespace game::TestScene
{
using ProjectExtensions::Locale;

TestMenus::TestMenus(TestGame& game) : _game(&game) {}

std::function<void()> TestMenus::Plays(int stage) const
{
    return [game = _game, stage]
    {
        if (game)
            game->Play(stage);
    };
}

void TestMenus::ShowPause()
{
    if (!_game || PopupManager::Instance().Has(typeid(PopupSimple)))
        return;
    PopupSimple::Confirm(Locale("TEST_PAUSE_DESC"), {}, Plays(_game->StageNum()), Locale("TEST_PAUSE"), Locale("TEST_RESUME"), Locale("TEST_AGAIN"), [] {});
}

// After the last stage comes the first. Whoever closes it without a choice plays the stage again.
void TestMenus::ShowEnd() const
{
    using Result = IGData::Result;
    const int stage = _game->StageNum();
    const auto again = Plays(stage);
    const auto next = Plays(stage < Statics::Instance().GetStageCount() ? stage + 1 : 1);
    PopupManager::Instance().Clear();
    if (!IGData::State::HasState(IGData::State::CLEAR_GAME))
    {
        PopupSimple::Confirm(Locale("TEST_FAIL_DESC"), again, next, Locale("TEST_FAIL"), Locale("TEST_AGAIN"), Locale("TEST_NEXT"), again);
        return;
    }
    Result::UpdateStarCount();
    const std::string text = Locale("TEST_CLEAR_DESC", Result::Score.Get(), Result::StarCount.Get());
    PopupSimple::Confirm(text, next, again, Locale("INGAME_CLEAR"), Locale("TEST_NEXT"), Locale("TEST_AGAIN"), again);
}
}
