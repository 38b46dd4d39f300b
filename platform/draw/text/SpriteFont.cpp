/*
 * Builds a table from single characters to sprites by cutting a prefix off the sprites' names,
 * then looks up a character's sprite and width in it.
 */
#include "platform/draw/text/SpriteFont.h"

#include "platform/data/Text.h"

namespace platform
{
SpriteFont SpriteFont::Make(std::span<const Sprite> sprites, std::string_view prefix)
{
    SpriteFont font;
    for (const Sprite& sprite : sprites)
    {
        if (!sprite.Name().starts_with(prefix))
            continue;
        const std::u16string character = ToUtf16(std::string_view(sprite.Name()).substr(prefix.size()));
        // A rest that is empty or longer than one UTF-16 unit is passed over: with "score_",
        // "score_10" adds nothing.
        if (character.size() == 1)
            font.sprites.try_emplace(character[0], sprite);
    }
    return font;
}

Sprite SpriteFont::Of(char32_t character) const
{
    const auto found = sprites.find(character);
    return found == sprites.end() ? Sprite() : found->second;
}

float SpriteFont::Advance(char32_t character) const
{
    const Sprite sprite = Of(character);
    return (sprite ? sprite.Size().x : blank) + letterSpacing;
}
}
