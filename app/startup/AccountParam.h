#pragma once

#include <string>

namespace game
{
// By what the login platforms know the game.
struct AccountParam
{
    std::string LineScheme{};
    std::string LineGcmId{};
    std::string FacebookAppId{};
    std::string PlumoAppId{};
    std::string PlumoAppSecret{};
};
}
