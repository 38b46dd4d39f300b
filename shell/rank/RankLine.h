#pragma once

#include "account/profile/ProfileHelper.h"
#include "platform/draw/pictures/Sprite.h"

#include <optional>

namespace game
{
// What a row of any ranking shows.
struct RankLine
{
    struct Guild
    {
        std::string id; // Empty where a tap on its name leads nowhere.
        std::string name = "-";
        int badge = 0;
    };

    int place = 0; // 0 for a player who isn't on the list.
    bool isMine = false;
    ProfileHelper::Profile profile{};
    std::optional<Guild> guild{}; // None hides its line.
    std::string value{};          // The stage or the score.
    std::string league{};         // Empty hides its badge.
    platform::Sprite medal{};
};
}
