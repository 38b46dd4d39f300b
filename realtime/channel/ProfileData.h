#pragma once

#include <cstdint>
#include <string>

namespace game
{
// What the users of the channel keep of a topic's member, to show him.
struct ProfileData
{
    std::string Id;
    std::string Name;
    std::string ImageUrl;
    int32_t Grade = 0; // His grade in the versus league.
    int64_t OnlineAt = 0;

    static const ProfileData None;
};
inline const ProfileData ProfileData::None;
}
