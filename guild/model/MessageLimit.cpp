// The pace at which a player may speak in his guild's chat.
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "platform/scene/Global.h"
#include "platform/time/Clock.h"

namespace game::FamilyInfoUtil
{
namespace
{
struct MessageWindow
{
    int64_t seconds = 0;
    int limit = 0; // How many lines fit into it.
    std::optional<double> start;
    int count = 0; // Doesn't count the first line.
};
platform::SessionGlobal<MessageWindow> messageWindow;
}

void SetMessageLimit(std::string_view secondsAndCount)
{
    const auto parts = StringHelper::Split(secondsAndCount, ':');
    if (parts.size() < 2)
        return;
    messageWindow->seconds = QelExtensionMethod::ToLong(parts[0]);
    messageWindow->limit = QelExtensionMethod::ToInt(parts[1]);
}

int CheckMessageLimit()
{
    MessageWindow& window = *messageWindow;
    const double now = platform::Clock::Current().Seconds();
    const double left = window.start ? *window.start + static_cast<double>(window.seconds) - now : 0;
    if (left <= 0)
    {
        window.start = now;
        window.count = 0;
        return 0;
    }
    ++window.count;
    return window.count >= window.limit ? static_cast<int>(left) : 0;
}
}
