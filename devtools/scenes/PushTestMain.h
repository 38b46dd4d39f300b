#pragma once

#include "platform/scene/Behaviour.h"

namespace game::TestScene
{
// Tries the phone's service for pushed messages. What happens is told in the log, which the screen shows.
class Main final : public platform::Behaviour
{
public:
    void OnFirstFrame() override;
};
}
