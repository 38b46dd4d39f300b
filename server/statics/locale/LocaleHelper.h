#pragma once

#include "framework/core/bytes/Bytes.h"
#include "framework/core/settings/BuildEnums.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace game
{
class LocaleUrl;
}

// This game's folders, languages and cipher for its texts.
namespace game::LocaleHelper
{
constexpr std::string_view CACHE_FOLDER_ID = "4C";
constexpr std::string_view PACKAGE_FOLDER_ID = "locale";

std::string CACHE_PATH();
std::string PACKAGE_PATH();

// Gives it all of these, and initialises it.
void Configure(LocaleUrl& locale, EPlatformType platform, bool autoSave = false);

// The tables are locked in the same way. None where the cipher fails.
std::optional<Bytes> EncryptText(std::span<const uint8_t> bytes);
std::optional<Bytes> DecryptText(std::span<const uint8_t> bytes);
std::optional<std::string> LoadFromBytes(std::span<const uint8_t> bytes);
}
