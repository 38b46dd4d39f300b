#pragma once

#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game::QelBannedWords
{
// `where` is the class and the function, with a dot between them.
inline void Warn(std::string_view where, std::string_view text,
                 platform::Log::Source source = platform::Log::Source::current())
{
    platform::Log::Warning(platform::Format("[QelBannedWords.{0}] {1}", where, text), source);
}
}
