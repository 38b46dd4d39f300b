#pragma once

#include "framework/core/text/StringHelper.h"
#include "platform/data/Text.h"

#include <set>
#include <string>
#include <string_view>

// Lists that the tables write as a text, "KR, JP", whose letter case and blanks don't count.
namespace game::CrossPromotion
{
inline std::string PlainWord(std::string_view word)
{
    std::string plain = platform::ToLower(word);
    std::erase(plain, ' ');
    return plain;
}

inline std::set<std::string> PlainWords(std::string_view list)
{
    std::set<std::string> words;
    if (!list.empty())
        for (const std::string_view word : StringHelper::Split(list, ','))
            words.insert(PlainWord(word));
    return words;
}
}
