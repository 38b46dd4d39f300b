/*
 * Checks a text against a shortest and a longest length, and cuts it to the longest. Both limits
 * are looked up anew at each call.
 */
#include "services/words/TextLimits.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/statics/service/Systems.h"

#include <cmath>

namespace game
{
using ServerStatics::Systems;

namespace
{
// At 1.5 for a letter, a limit of 10 gives 6.67 and is told as 7.
int InKoreanLetters(int length)
{
    return static_cast<int>(std::nearbyint(static_cast<float>(length) / QELExtension::KOR_STRING_LENGTH));
}
}

std::optional<std::string> TextLimits::Objection(const std::string& text, std::string_view key) const
{
    const int fewest = Systems::GetValue(leastKey, least);
    const int longest = Systems::GetValue(mostKey, most);
    // Too short means that the text fits into one less than the least. An empty text is refused
    // whatever the limits.
    if (!QelExtensionMethod::IsNullOrEmpty(text) && !QELExtension::CheckLength(text, fewest - 1) &&
        QELExtension::CheckLength(text, longest))
        return std::nullopt;
    return ProjectExtensions::Locale(key, InKoreanLetters(fewest), InKoreanLetters(longest), fewest, longest);
}

std::string TextLimits::Shortened(std::string_view text) const
{
    return QELExtension::QelShortStr(text, Systems::GetValue(mostKey, most), "");
}
}
