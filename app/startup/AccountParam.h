#pragma once

#include <string>

namespace game
{
// The names by which the login platforms know the game.
struct AccountParam
{
    std::string LineScheme{};
    std::string LineGcmId{};
    std::string FacebookAppId{};
    std::string PlumoAppId{};
    std::string PlumoAppSecret{};
};
}
