#pragma once

#include <span>
#include <string>
#include <string_view>

namespace standin
{
// Somebody made up. The host platform and the game server know the same people.
struct Person
{
    std::string_view hostId;
    std::string_view name;
    int picture;                // 1 to 405
    int stage;                  // the one that he plays next; 0 if he doesn't play, and so can be invited
    bool isFriend;              // on the host platform, of whoever signs in
    std::string_view club = {}; // the guild that he is in at first, if any

    bool Plays() const { return stage > 0; }
    std::string PictureUrl() const;
};

std::span<const Person> People();
}
