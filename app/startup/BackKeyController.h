#pragma once

#include "app/startup/QelApplication.h"
#include "platform/scene/Behaviour.h"

namespace game
{
// Hands the back key to the context, for a game without a handler of its own. The application keeps the
// youngest, until it is released.
class QelApplication::BackKeyController final : public platform::Behaviour
{
public:
    void OnCreated() override;
    void OnFrame() override;
};
}
