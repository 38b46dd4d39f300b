#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/scene/template/Prefab.h"

#include <vector>

namespace game
{
// A list of templates: <PrefabHolder prefabs="Prefab/Common/Gauge, Prefab/Common/Mascot"/>
// Given by the interface, not used by the game.
class PrefabHolder final : public QELBehaviour
{
public:
    std::vector<platform::Prefab> prefabs;
};
}
