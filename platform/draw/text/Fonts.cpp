#include "platform/draw/text/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <unicode/normalizer2.h>
#include <unicode/uchar.h>

#include <array>
#include <optional>
#include <span>
#include <stdexcept>

namespace platform
{
namespace
{
constexpr float PART = 64; // The library counts in 64ths of a pixel.

// The typeface's bold is too light for a game, so its strokes are thickened by these shares of the
// letters' size. Less upwards, or the stacked bars of Hangul would run together.
constexpr Vec2 BOLD_GAIN{0.048f, 0.026f};
constexpr float BOLD_SPACING = 0.014f;

// "A" for "Ä"; the character itself if it has no marks.
char32_t WithoutMarks(char32_t character)
{
    UErrorCode error = U_ZERO_ERROR;
    const icu::Normalizer2* marks = icu::Normalizer2::getNFDInstance(error);
    icu::UnicodeString parts;
    const bool isComposed =
        U_SUCCESS(error) && marks->getDecomposition(static_cast<UChar32>(character), parts);
    return isComposed ? static_cast<char32_t>(parts.char32At(0)) : character;
}

struct Library
{
    using Found = std::pair<FT_Face, FT_UInt>; // The face that draws a character, and its number there.

    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::array<FT_Face, 2> regular{}; // The typeface and the plainer one.
    std::array<FT_Face, 2> bold{};
    std::array<FT_Face, 2> foreign{}; // Has signs, and the letters of other scripts.

    Library()
    {
        if (FT_Init_FreeType(&library) || FT_Stroker_New(library, &stroker))
            throw std::runtime_error("the library for fonts can't begin");
        regular = {Open("truetype/nanum/NanumSquareRoundR.ttf"), Open("truetype/nanum/NanumGothic.ttf")};
        bold = {Open("truetype/nanum/NanumSquareRoundB.ttf"), Open("truetype/nanum/NanumGothicBold.ttf")};
        foreign = {Open("truetype/ancient-scripts/Symbola_hint.ttf"), Open("opentype/unifont/unifont.otf")};
    }
    ~Library()
    {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);
    }

    FT_Face Open(const char* name) const
    {
        const std::string file = std::string("/usr/share/fonts/") + name;
        FT_Face face = nullptr;
        if (FT_New_Face(library, file.c_str(), 0, &face))
            throw std::runtime_error("the font " + file + " can't be read; packages.txt names its package");
        return face;
    }

    // The typeface has empty letters for the rarer syllables.
    static std::optional<Found> FindIn(std::span<const FT_Face> faces, char32_t character)
    {
        for (const FT_Face face : faces)
        {
            const FT_UInt glyph = FT_Get_Char_Index(face, character);
            if (glyph && !FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) && face->glyph->outline.n_points > 0)
                return Found{face, glyph};
        }
        return std::nullopt;
    }

    // A letter without its marks looks better among the others than a whole one of another face.
    Found Find(char32_t character, bool isBold) const
    {
        const std::array<FT_Face, 2>& own = isBold ? bold : regular;
        if (const auto found = FindIn(own, character))
            return *found;
        if (const auto plain = FindIn(own, WithoutMarks(character)))
            return *plain;
        if (u_isgraph(static_cast<UChar32>(character))) // They also have signs for line ends and blanks.
            if (const auto found = FindIn(foreign, character))
                return *found;
        const FT_UInt blank = FT_Get_Char_Index(own[0], character);
        const bool isUnusualBlank = !blank && u_isUWhiteSpace(static_cast<UChar32>(character));
        return {own[0], isUnusualBlank ? FT_Get_Char_Index(own[0], ' ') : blank}; // 0 is the box.
    }
};

const Library& Get()
{
    static const Library library;
    return library;
}

// The letter keeps its middle.
void Thicken(FT_Outline& letter, float size)
{
    const auto parts = [size](float share) { return std::lround(share * size * PART); };
    FT_Outline_EmboldenXY(&letter, parts(BOLD_GAIN.x), parts(BOLD_GAIN.y));
    FT_Outline_Translate(&letter, parts((BOLD_SPACING - BOLD_GAIN.x) / 2), parts(-BOLD_GAIN.y / 2));
}

// A letter by itself, which takes three steps to become a picture.
class Letter
{
public:
    Letter() = default;
    ~Letter() { FT_Done_Glyph(_glyph); }
    Letter(const Letter&) = delete;

    // Null if the library fails, as it does where the letter is too large.
    FT_BitmapGlyph Draw(FT_GlyphSlot loaded, float outline)
    {
        const bool isDrawn = !FT_Get_Glyph(loaded, &_glyph) && (outline <= 0 || Surround(outline)) &&
                             !FT_Glyph_To_Bitmap(&_glyph, FT_RENDER_MODE_NORMAL, nullptr, true);
        return isDrawn ? reinterpret_cast<FT_BitmapGlyph>(_glyph) : nullptr;
    }

private:
    bool Surround(float outline)
    {
        FT_Stroker stroker = Get().stroker;
        FT_Stroker_Set(stroker, std::lround(outline * PART), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        return !FT_Glyph_StrokeBorder(&_glyph, stroker, false, true);
    }

    FT_Glyph _glyph = nullptr;
};

Image ToImage(const FT_Bitmap& bitmap)
{
    Image image(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows));
    for (int y = 0; y < image.height; ++y)
    {
        for (int x = 0; x < image.width; ++x)
        {
            uint8_t* pixel = image.At(x, y);
            std::fill_n(pixel, 3, uint8_t(255));
            pixel[3] = bitmap.buffer[y * bitmap.pitch + x];
        }
    }
    return image;
}
}

float Fonts::Advance(char32_t character, bool bold)
{
    static std::unordered_map<uint64_t, float> known;
    const auto [entry, isNew] = known.try_emplace(static_cast<uint64_t>(character) << 1 | bold);
    if (isNew)
    {
        const auto [face, glyph] = Get().Find(character, bold);
        if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE))
            return 0;
        entry->second = static_cast<float>(face->glyph->metrics.horiAdvance) / face->units_per_EM;
        if (bold)
            entry->second += BOLD_SPACING;
    }
    return entry->second;
}

Fonts::Picture Fonts::Draw(char32_t character, bool bold, float size, float outline)
{
    const auto [face, index] = Get().Find(character, bold);
    if (FT_Set_Char_Size(face, 0, std::lround(size * PART), 0, 0) ||
        FT_Load_Glyph(face, index, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
        return {};
    if (bold)
        Thicken(face->glyph->outline, size);

    Letter letter;
    const FT_BitmapGlyph drawn = letter.Draw(face->glyph, outline);
    if (!drawn)
        return {};
    return {ToImage(drawn->bitmap), {static_cast<float>(drawn->left), static_cast<float>(-drawn->top)}};
}
}
