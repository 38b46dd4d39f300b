#pragma once

#include <array>
#include <string>
#include <string_view>

namespace game
{
// The codes of languages.
// Given by the interface, not used by the game.
struct ELanguage
{
    static constexpr std::string_view ko = "kr";
    static constexpr std::string_view ja = "ja";
    static constexpr std::string_view en = "en";
    static constexpr std::string_view th = "th";
    static constexpr std::string_view zh_simp = "zh_simp";
    static constexpr std::string_view zh_trad = "zh_trad";
    static constexpr std::array SUPPORTED_LOCALES{en, ko};

    static constexpr std::string_view GetDefault() { return ko; }
    static bool IsSupported(std::string_view code);

    // The code of a language that the device names, such as "Korean". One without a code keeps its name.
    static std::string ToString(std::string_view systemLanguage);
    static bool IsSupportedSystemLanguage(std::string_view name) { return IsSupported(ToString(name)); }
};
}
