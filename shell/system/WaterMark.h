#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/scene/Ref.h"

namespace platform
{
class Label;
}

namespace game
{
// A line over all screens that tells testers which build and which player they are looking at.
class WaterMark final : public platform::Behaviour
{
public:
    static constexpr std::string_view OBJECT_NAME = "Morvelant WaterMark";

    // Replaces an older one. The build of the store has none.
    static void Show();

    void OnFirstFrame() override;

private:
    platform::Ref<platform::Label> _text;
};
}
