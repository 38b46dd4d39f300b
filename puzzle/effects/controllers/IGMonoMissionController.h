#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
class IGMonoMissionController : public IGViewController
{
};
}
