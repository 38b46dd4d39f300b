#include "standin/server/books/Player.h"

namespace standin
{
void Player::SkipTo(int nextStage, int starsEach)
{
    for (; stage < nextStage; ++stage)
        results[std::to_string(stage)].stars = starsEach;
}

int Player::Stars() const
{
    int stars = 0;
    for (const auto& [number, result] : results)
        stars += result.stars;
    return stars;
}

void Player::Receive(Mail letter)
{
    letter.id = ++mailReceived;
    mail.push_back(std::move(letter));
}
}
