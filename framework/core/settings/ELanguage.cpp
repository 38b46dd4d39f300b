/*
 * Turns the device's language names into codes and tests codes for support. Having a code is not
 * enough: "Japanese" becomes "ja", which is not among the supported ones, while "Korean" becomes
 * "kr", which is.
 */
#include "framework/core/settings/ELanguage.h"

#include <algorithm>

namespace game
{
bool ELanguage::IsSupported(std::string_view code)
{
    return std::ranges::count(SUPPORTED_LOCALES, code) > 0;
}

std::string ELanguage::ToString(std::string_view systemLanguage)
{
    using Code = std::pair<std::string_view, std::string_view>;
    // Plain "Chinese" names no script and is taken as simplified.
    constexpr Code CODES[]{
        {"Chinese", zh_simp},
        {"ChineseSimplified", zh_simp},
        {"ChineseTraditional", zh_trad},
        {"English", en},
        {"Japanese", ja},
        {"Korean", ko},
        {"Thai", th},
    };
    const Code* code = std::ranges::find(CODES, systemLanguage, &Code::first);
    return std::string(code == std::end(CODES) ? systemLanguage : code->second);
}
}
