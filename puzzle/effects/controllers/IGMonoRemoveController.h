#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
// Chooses the effect for everything that the rules remove, change or outline.
class IGMonoRemoveController : public IGViewController
{
};
}
