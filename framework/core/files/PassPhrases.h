#pragma once

#include <string>
#include <string_view>

namespace game::PassPhrases
{
// What locks the files of this name ("user_config"): the setting of the build, or else a secret
// of this device. That is made at the first start, in a file that only its owner can read. Throws
// platform::FileError where that file can't be read or written.
std::string Of(std::string_view name);
}
