#pragma once

#include "puzzle/effects/controllers/IGViewController.h"

namespace game
{
// Gives new blocks their looks.
class IGMonoSpawnController : public IGViewController
{
public:
    void AdvanceTime(float deltaTime) override;
};
}
