#pragma once

#include <cstdint>
#include <string>
#include <variant>

namespace game::QelAccount
{
// Somebody with an account on the host platform.
struct HostAccountProfile
{
    int64_t serviceUserId = 0;
    std::string nickname{};
    std::string thumbnailImageUrl{};
    bool isAllowedMessage = true; // He takes messages from games.
    std::string uuid{};
    std::string memberKey{};
};

struct HostGuestProfile
{
    std::string idpUserId;
};

// Somebody who plays this game on the host platform.
struct HostPlayer
{
    std::string playerId;
    std::variant<std::monostate, HostAccountProfile, HostGuestProfile> profile;

    bool HasProfile() const { return !std::holds_alternative<std::monostate>(profile); }
    bool IsGuest() const { return std::holds_alternative<HostGuestProfile>(profile); }
    const HostAccountProfile* Account() const { return std::get_if<HostAccountProfile>(&profile); }
};
}
