#pragma once

#include "puzzle/model/store/IComponentData.h"

namespace game
{
// Points to add.
struct Score : IComponentData
{
    int Amount = 0;

    explicit Score(int inAmount) : Amount(inAmount) {}
};

// The new score, for the HUD, which shows the largest of a frame.
struct ChangedScore : Score
{
    using Score::Score;
};

// The new versus time, for the HUD, which shows the largest of a frame.
struct ChangedTime : IComponentData
{
    int Amount = 0;

    explicit ChangedTime(int inAmount) : Amount(inAmount) {}
};

// A match has created a special block in a versus game.
struct TimeIncrease : IComponentData
{
    int SpecialBlockType = 0;
};
}
