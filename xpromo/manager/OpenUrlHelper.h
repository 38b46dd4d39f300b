#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/time/Routine.h"

#include <string>

namespace game::CrossPromotion
{
// Opens an app on iOS, which doesn't tell whether it is there: if the game just goes on, its page in the
// store follows.
class OpenUrlHelper final : public platform::Behaviour
{
public:
    static void OpenUrl(const std::string& exec_url, const std::string& market_url);

private:
    platform::Routine Co_OpenUrl(std::string execUrl, std::string marketUrl);
};
}
