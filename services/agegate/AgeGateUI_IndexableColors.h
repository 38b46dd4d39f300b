#pragma once

#include "platform/draw/Renderer.h"

#include <vector>

namespace platform
{
class Label;
}

namespace game
{
// Gives some widgets one colour out of a list. Until one is chosen they keep their own.
class AgeGateUI_IndexableColors final : public platform::Behaviour
{
public:
    int ColorIndex() const { return _index; }
    void SetColorIndex(int index); // An index outside the list is ignored.

private:
    std::vector<platform::Color> _colors;
    std::vector<platform::Ref<platform::Renderer>> _targets;
    std::vector<platform::Ref<platform::Label>> _shadowTargets;
    int _index = -1;
};
}
