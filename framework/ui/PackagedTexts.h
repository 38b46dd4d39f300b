#pragma once

#include <string_view>

// The texts that come with the program, in "Texts/Texts.json", until the server's are there.
namespace game::PackagedTexts
{
// Makes ProjectExtensions::Locale speak this language, "kr" or "en". Throws if the file can't be read.
void Use(std::string_view language);
}
