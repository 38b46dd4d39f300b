/*
 * Fits Korean particles to the word before them, in texts that hold markers such as "[i_ga]" or
 * tags in braces. The marker functions work on UTF-16 units, so that one Hangul syllable is one
 * unit, and look up the particle with Locale. ReplaceText instead takes the particle already
 * written behind a tag and lets QELCommon::Josa choose its form.
 */
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Text.h"

namespace game
{
namespace
{
// A marker in a text, and the keys of what takes its place.
struct Marker
{
    std::u16string_view text;
    std::string_view afterVowel;
    std::string_view afterConsonant;
};

constexpr Marker MARKERS[] = {
    {u"[ro_euro]", "KR_RO", "KR_EURO"},   {u"[i_ga]", "KR_GA", "KR_I"},
    {u"[eun_neun]", "KR_NEUN", "KR_EUN"}, {u"[eul_reul]", "KR_REUL", "KR_EUL"},
    {u"[wa_gwa]", "KR_WA", "KR_GWA"},
};

// Digits as they are read aloud; ">" ends a markup tag.
bool EndsWithVowel(char16_t character)
{
    if (QELCommon::IsHangulSyllable(character))
        return !QELCommon::HasFinalConsonant(character);
    // The Korean words for 2, 4, 5 and 9 end in a vowel, those for the other digits in a
    // consonant. Any character not listed here, a Latin letter for instance, counts as a
    // consonant.
    return std::u16string_view(u"2459>").find(character) != std::u16string_view::npos;
}

// The last occurrence decides for all of them.
bool Convert(std::u16string& text, const Marker& marker)
{
    size_t place = text.rfind(marker.text);
    if (place == text.npos)
        return false;
    // A marker at the very start has no word before it and gets the form for a consonant.
    const bool vowel = place > 0 && EndsWithVowel(text[place - 1]);
    const auto particle =
        platform::ToUtf16(ProjectExtensions::Locale(vowel ? marker.afterVowel : marker.afterConsonant));
    // Going from the end to the start keeps the places still to be searched unmoved by a
    // replacement. The test for 0 stops place - 1 from wrapping round to the largest size_t.
    for (; place != text.npos; place = place == 0 ? text.npos : text.rfind(marker.text, place - 1))
        text.replace(place, marker.text.size(), particle);
    return true;
}
}

std::string ProjectExtensions::ConvertPost(std::string_view text)
{
    if (QelExtensionMethod::IsNullOrEmpty(text))
        return {};
    std::u16string units = platform::ToUtf16(text);
    for (const Marker& marker : MARKERS)
        Convert(units, marker);
    return platform::ToUtf8(units);
}

std::string ProjectExtensions::ConvertPostPosition(std::string_view text)
{
    std::u16string units = platform::ToUtf16(text);
    // Stops at the first marker, in the order of MARKERS, for which Convert returns true;
    // ConvertPost goes through them all.
    std::ranges::any_of(MARKERS, [&](const Marker& marker) { return Convert(units, marker); });
    return platform::ToUtf8(units);
}

std::string ProjectExtensions::ReplaceText(std::string_view source, std::string_view tagName,
                                           std::string_view name, bool richText)
{
    std::u16string text = platform::ToUtf16(source);
    size_t opening = 0; // The search for the next brace goes on here.
    size_t closing = 0;
    while (opening < text.size() && closing < text.size())
    {
        // The source may be a key or a text, since Locale hands back what it has no text for.
        text = platform::ToUtf16(Locale(platform::ToUtf8(text)));
        const size_t open = text.find(u'{', opening);
        const size_t close = text.find(u'}', closing);
        if (open == text.npos || close == text.npos || close < open)
            break;
        opening = open + 1;
        closing = close + 1;
        const std::string tag = platform::ToUtf8(text.substr(opening, close - opening));
        if (!platform::EqualsNoCase(tag, tagName))
            continue;

        size_t start = closing;
        // Steps over one markup tag, so that the particle is looked for behind the ">". Without a
        // ">" the start becomes the end of the text.
        if (richText && start < text.size() && text[start] == u'<')
            start = std::min(text.find(u'>', start), text.size() - 1) + 1;
        // The particle runs to the next blank or line break; at the end of the text it is one
        // character at most. In "{item}을 샀다" it is "을", from 6 to 7, and with the name "사과" the
        // result is "사과를 샀다".
        size_t end = text.find_first_of(u" \n", start);
        if (end == text.npos)
            end = std::min(start + 1, text.size());
        const std::string particle = platform::ToUtf8(text.substr(start, end - start));
        // The particle is replaced before the tag, because it lies behind it: a name of another
        // length would shift start and end.
        text.replace(start, end - start, platform::ToUtf16(QELCommon::Josa(name, particle)));
        const std::u16string inserted = platform::ToUtf16(name);
        text.replace(open, closing - open, inserted);
        opening = std::max(opening, open + inserted.size()); // A name may hold braces of its own.
        closing = std::max(closing, open + inserted.size());
    }
    return platform::ToUtf8(text);
}
}
