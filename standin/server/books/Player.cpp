#include "standin/server/books/Player.h"

namespace standin
{
void Player::SkipTo(int nextStage, int starsEach)
{
    for (; stage < nextStage; ++stage)
        results[std::to_string(stage)].stars = starsEach;
}
}
