#pragma once

#include <cstdint>

// Result codes of the host platform that the game tells apart.
namespace game::QelAccount::HostCode
{
constexpr int32_t SUCCESS = 200;
constexpr int32_t NETWORK_FAILURE = 1001;  // The host can't be reached.
constexpr int32_t MESSAGE_DISABLED = 7001; // The receiver has switched messages off.
constexpr int32_t EXCEED_DAILY_USAGE = 7002;
constexpr int32_t EXCEED_MONTHLY_USAGE = 7003;
constexpr int32_t NOT_MESSENGER_USER = 7202;
constexpr int32_t USER_CANCELED = 9001;
}
