/*
 * Chooses the form of a Korean particle that fits the word before it, and sorts characters into
 * Hangul ranges. Josa looks at the word's last character, asks HasFinalConsonant whether that
 * syllable ends in a consonant, and lets GetJosa pick the matching form from PARTICLES. The range
 * tests share IsWithin, which includes both ends.
 */
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Text.h"

namespace game
{
namespace
{
constexpr char32_t FIRST_SYLLABLE = 0xAC00;
constexpr char32_t LAST_SYLLABLE = 0xD7A3;
constexpr int FINAL_CONSONANTS = 28; // Counts "none" too, with which every run of so many syllables begins.

struct Particle
{
    std::string_view afterConsonant;
    std::string_view afterVowel;
};

constexpr Particle PARTICLES[] = {
    {"을", "를"}, {"이", "가"},   {"은", "는"},       {"과", "와"},
    {"아", "야"}, {"으로", "로"}, {"이라고", "라고"}, {"이라", "라"},
};

bool IsWithin(char32_t character, char32_t first, char32_t last)
{
    return character >= first && character <= last;
}
}

bool QELCommon::IsHangulSyllable(char32_t character)
{
    return IsWithin(character, FIRST_SYLLABLE, LAST_SYLLABLE);
}

// Holds for syllables only, so ask IsHangulSyllable first. 가 (0xAC00) leaves remainder 0 and has
// no final consonant; 각 (0xAC01) leaves 1 and has one.
bool QELCommon::HasFinalConsonant(char32_t syllable)
{
    return (syllable - FIRST_SYLLABLE) % FINAL_CONSONANTS != 0;
}

bool QELCommon::IsKorean(char32_t character)
{
    return IsHangulSyllable(character) || IsWithin(character, 0x3131, 0x318E);
}

bool QELCommon::IsValidCharacter(int code)
{
    return IsWithin(code, 0, 127) || IsWithin(code, 0x1100, 0x11FF) || IsWithin(code, 0x3130, 0x318F) ||
           IsWithin(code, FIRST_SYLLABLE, 0xD7AF);
}

std::string QELCommon::Josa(std::string_view word, std::string_view particle)
{
    if (QelExtensionMethod::IsNullOrEmpty(word))
        return {};
    // One UTF-16 unit is enough, as every Hangul syllable fits in one; half of a surrogate pair
    // fails the test below and leaves the particle as given.
    const char16_t last = platform::ToUtf16(word).back();
    if (!IsHangulSyllable(last))
        return std::string(particle);
    return GetJosa(particle, HasFinalConsonant(last));
}

std::string QELCommon::GetJosa(std::string_view particle, bool hasFinalConsonant)
{
    // Callers may pass either form: "를" with a final consonant gives "을". A particle outside the
    // table comes back unchanged.
    for (const auto& [afterConsonant, afterVowel] : PARTICLES)
        if (particle == afterConsonant || particle == afterVowel)
            return std::string(hasFinalConsonant ? afterConsonant : afterVowel);
    return std::string(particle);
}
}
