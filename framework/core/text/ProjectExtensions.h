#pragma once

#include "platform/data/Format.h"
#include "platform/scene/Vec.h"

#include <algorithm>
#include <span>
#include <string>
#include <string_view>

namespace platform
{
class Camera;
}

// Texts for the player, and a few small things of the project.
namespace game::ProjectExtensions
{
// The text of a key in the player's language, or the key itself where there is none. Today's date,
// the player's and the guild's name stand in place of {yyyy} {mm} {dd} {user_name} {fam_name}.
std::string Locale(std::string_view key);
// With arguments, only these are put in, for {0}, {1}, ... A text that doesn't fit them is logged and comes
// back as it is.
std::string LocaleFormat(std::string_view key, std::span<const platform::FormatArgument> arguments);
template <class... Arguments>
    requires(sizeof...(Arguments) > 0)
std::string Locale(std::string_view key, const Arguments&... arguments)
{
    return LocaleFormat(
        key, std::initializer_list<platform::FormatArgument>{platform::FormatArgument(arguments)...});
}
std::string ProcessLocaleRegexReplace(std::string_view text);

// Leaves out emoji, control characters and enclosing marks.
std::string RemoveEmoji(std::string_view text);

// On a screen narrower than the reference, the camera shows more height, so that all of the
// reference's width is seen.
void SetResolution(platform::Camera& camera, float referenceWidth, float referenceHeight);

// ---- Use the default key, as the cache of the server's data does
std::string Encrypt(std::string_view text);
std::string Decrypt(std::string_view text);

// ---- Given by the interface, not used by the game
// Both put in the Korean particles that depend on the word before them, for "[eul_reul]" and its like.
std::string ConvertPost(std::string_view text);
std::string ConvertPostPosition(std::string_view text); // Converts only the first kind of marker that occurs.
// Puts in a name for its tag in braces, and the fitting form of the particle behind it. With rich text, one
// markup tag may stand between them.
std::string ReplaceText(std::string_view source, std::string_view tagName, std::string_view name,
                        bool richText);

template <class T>
T ClampDown(T value, T minimum)
{
    return std::max(value, minimum);
}
template <class T>
T ClampUp(T value, T maximum)
{
    return std::min(value, maximum);
}

// "1.5,2"; anything but the right count of numbers is the zero vector.
platform::Vec2 ConvertToVector2(std::string_view text);
platform::Vec3 ConvertToVector3(std::string_view text);

// Writes to the developers' chat, from development builds that know its address. Nobody waits for an answer.
void SendSlackMessage(std::string_view content, std::string_view title);
}
