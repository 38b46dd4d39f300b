#pragma once

#include "platform/scene/World.h"
#include "puzzle/autoplay/HeadlessGame.h"

#include <functional>
#include <string>

namespace game
{
// A game without a picture in one of the testers' scenes, played by the automatic player.
class AutoPlayedGame
{
public:
    explicit AutoPlayedGame(std::string scene);
    ~AutoPlayedGame();

    void Start(std::shared_ptr<StageData> stage, uint64_t seed) { _game.Start(std::move(stage), seed); }
    // Plays as fast as it goes until `hasEnded` says so, which is asked after each frame. False when
    // nothing moves any more before that.
    bool PlayUntil(const std::function<bool()>& hasEnded);

    IGMain& Main() const { return _game.Main(); }
    IGEngine& Engine() const { return _game.Engine(); }

private:
    struct Scene : platform::World
    {
        explicit Scene(std::string name) { SetActiveScene(std::move(name)); }
    };
    Scene _scene;
    HeadlessGame _game;
};
}
