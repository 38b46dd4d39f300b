#pragma once

#include "app/startup/QelApplication.h"
#include "platform/scene/Ref.h"

namespace game
{
class TitleMain;

// This game's settings, services and popups for one start-up, with new hooks and controllers.
std::shared_ptr<QelApplication::Context> MakeGameContext(const platform::Ref<TitleMain>& titleMain);
}
