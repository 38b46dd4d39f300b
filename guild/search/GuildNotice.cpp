#include "guild/search/GuildNotice.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "server/statics/service/Systems.h"

#include <cmath>

namespace game::GuildNotice
{
using ServerStatics::Systems;

namespace
{
int InKoreanLettersOfGuild(int length)
{
    return static_cast<int>(std::nearbyint(static_cast<float>(length) / QELExtension::KOR_STRING_LENGTH));
}
}

void ToastAbove(const platform::Object& button, const std::string& text)
{
    constexpr float DISTANCE = 20;
    PopupManager::Instance().Show<PopupNoticeText>({}, {},
                                                   QELCommon::Hash(PopupNoticeText::KEY_TEXT, text,
                                                                   PopupNoticeText::KEY_POSY,
                                                                   button.WorldPosition().y + DISTANCE));
}

std::optional<std::string> ObjectionToLength(const std::string& text, const Limits& limits,
                                             std::string_view key)
{
    const int least = Systems::GetValue(limits.leastKey, limits.least);
    const int most = Systems::GetValue(limits.mostKey, limits.most);
    if (!QelExtensionMethod::IsNullOrEmpty(text) && !QELExtension::CheckLength(text, least - 1) &&
        QELExtension::CheckLength(text, most))
        return std::nullopt;
    return ProjectExtensions::Locale(key, InKoreanLettersOfGuild(least), InKoreanLettersOfGuild(most), least,
                                     most);
}
}
