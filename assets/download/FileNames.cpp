/*
 * Decides whether a path stays inside the folder it is appended to: each part between slashes must
 * be a plain name, so "a/../b" is refused.
 */
#include "assets/download/FileNames.h"

#include "framework/core/text/StringHelper.h"

namespace game::FileNames
{
bool IsPlain(std::string_view name)
{
    // Unsigned, so that bytes of UTF-8 letters above 127 don't count as negative and fall below
    // the space.
    const auto isRefused = [](unsigned char letter)
    { return letter < ' ' || letter == '/' || letter == '\\'; };
    return !name.empty() && name != "." && name != ".." && std::ranges::none_of(name, isRefused);
}

bool StaysBelow(std::string_view path)
{
    return !path.empty() && std::ranges::all_of(StringHelper::Split(path, '/'), IsPlain);
}
}
