#pragma once

#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IFocusUpdatable.h"

namespace game
{
// The place of achievements among the hub's controllers. The game has none.
class AchievementController final : public BaseController, public IFocusUpdatable
{
};
}
