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
    GAME, // which starts as ever; the scene waits for the lobby
};

struct Scene
{
    std::string_view name;
    std::string_view meaning;
    void (*open)(int stage); // 0 for none in particular
    ENeeds needs = ENeeds::NOTHING;
};

std::span<const Scene> All();
const Scene* Find(std::string_view name); // none if there is no such scene
}
