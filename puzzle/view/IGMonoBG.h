#pragma once

#include "puzzle/model/IGController.h"

namespace game
{
// What stands behind the board. ReadyToStartGame receives its picture (a platform::Texture).
class IGMonoBG : public IGController
{
};
}
