#pragma once

#include "puzzle/effects/IGBaseEffect.h"

#include <cstdint>

namespace game
{
// Pictures that special blocks share with the ranges that no block stands behind.

// Tells which of the three bullets carries a range of this kind: the plain one, or the one with a 4L or a
// 5TL.
int BulletType(uint8_t range);
// The bullet flies from where it stands, in a loop, head first.
void FlyBullet(const EffectPiece& bullet, int target, float seconds);

// One beam each along so many rows and columns around the cell, as far as they are on the screen. The pieces
// stay with the effect. Answers how long they show.
float ShowLines(IGBaseEffect& effect, int index, int lines, std::string_view clip);
}
