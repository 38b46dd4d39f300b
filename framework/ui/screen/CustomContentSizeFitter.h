#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <vector>

namespace platform
{
class UiRect;
}

namespace game
{
// Makes a row as wide as its targets together, once; SetFitted(false) asks for it again.
// Given by the interface, not used by the game.
class CustomContentSizeFitter final : public QELBehaviour
{
public:
    void SetFitted(bool fitted) { _isFitted = fitted; }
    void OnFrame() override;

private:
    std::vector<platform::Ref<platform::UiRect>> TargetRectTransforms;
    bool _isFitted = false;
};
}
