#pragma once

#include "platform/scene/Ref.h"
#include "puzzle/ports/LobbyPort.h"

namespace game::TestScene
{
class TestGame;

// The test scene has no lobby. These plain questions stand in for its popups, so that a mouse is enough
// to go from game to game.
class TestMenus final : public LobbyPort
{
public:
    explicit TestMenus(TestGame& game);

    void ShowPause() override;
    void ShowEnd() const;

private:
    std::function<void()> Plays(int stage) const;

    platform::Ref<TestGame> _game;
};
}
