/*
 * Works out a player's stars and names from his books, moves him forward through the stages and
 * numbers his mail.
 */
#include "standin/server/books/Player.h"

#include "framework/core/text/QELExtension.h"
#include "server/records/player/EUserFlag.h"

namespace standin
{
void Player::SkipTo(int nextStage, int starsEach)
{
    // If he is that far already, no result changes, but the flag and the story gifts are still set
    // to his present stage.
    for (; stage < nextStage; ++stage)
        results[std::to_string(stage)].stars = starsEach;
    flags[std::string(game::EUserFlag::USER_SHOW_CUTSCENE_STAGE)] = std::to_string(stage);
    storyGiftsUpTo = stage;
}

int Player::Stars() const
{
    int stars = 0;
    for (const auto& [number, result] : results)
        stars += result.stars;
    for (const auto& [starsEach, clears] : leagueClears)
        stars += platform::ParseNumber<int>(starsEach).value_or(0) * clears;
    return stars;
}

std::string Player::Name() const
{
    return game::QELExtension::RemoveSpecialText(profile.name, "").empty() ? "Guest" + std::to_string(id)
                                                                           : profile.name;
}

std::string Player::ShownName() const
{
    return profile.nickname.empty() ? Name() : profile.nickname;
}

void Player::Receive(Mail letter)
{
    // Counted apart from the list, so that the id of a letter that has left it isn't given again.
    letter.id = ++mailReceived;
    mail.push_back(std::move(letter));
}
}
