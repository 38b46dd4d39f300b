#pragma once

#include "devtools/testgame/PopupTestMenu.h"
#include "puzzle/ports/LobbyPort.h"

#include <optional>

namespace game::TestScene
{
class TestGame;

// The test scene has no lobby. One popup stands in for its pause and its results, so that a mouse is
// enough to go from game to game.
class TestMenus final : public LobbyPort
{
public:
    explicit TestMenus(TestGame& game);

    void ShowPause() override;
    void ShowEnd() const;

private:
    // Each button plays its stage; without one the game goes on.
    void Ask(PopupTestMenu::EKind kind, std::optional<int> greenStage, int otherStage) const;

    platform::Ref<TestGame> _game;
};
}
