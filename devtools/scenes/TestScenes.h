#pragma once

#include <span>
#include <string_view>

// The scenes of testers, which the program opens by their names. The build of the store has none.
namespace game::TestScenes
{
enum class ENeeds
{
    NOTHING,
    STAGES,
    GAME, // The game starts as ever, and the scene waits for the lobby.
};

struct Scene
{
    std::string_view name;
    std::string_view meaning;
    void (*open)(int stage); // Stage 0 stands for none in particular.
    ENeeds needs = ENeeds::NOTHING;
};

std::span<const Scene> All();
const Scene* Find(std::string_view name); // None if there is no such scene.
}
