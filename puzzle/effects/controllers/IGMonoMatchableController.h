#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
// Has nothing to show: the search for moves draws its hints on the blocks itself.
class IGMonoMatchableController : public IGViewController
{
};
}
