#pragma once

#include <cstdint>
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
    int stage;                  // The one that he plays next; 0 if he doesn't play, and so can be invited.
    bool isFriend;              // A friend of whoever signs in on the host platform.
    std::string_view club = {}; // The guild that he is in at first, if any.

    bool Plays() const { return stage > 0; }
    std::string PictureUrl() const;
};

std::span<const Person> People();

// Gives the same number for the same two each time: what people do has to be the same whenever one looks.
uint64_t Fate(uint64_t who, uint64_t when);
}
