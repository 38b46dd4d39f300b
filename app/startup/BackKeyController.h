#pragma once

#include "app/startup/QelApplication.h"
#include "platform/scene/Behaviour.h"

namespace game
{
// Hands the back key to the context, for a game without a handler of its own. The application keeps the
// youngest, until it is released.
// Given by the interface, not used by the game.
class QelApplication::BackKeyController final : public platform::Behaviour
{
public:
    void OnCreated() override;
    void OnFrame() override;
};
}
