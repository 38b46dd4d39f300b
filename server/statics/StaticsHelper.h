#pragma once

#include "framework/core/bytes/Bytes.h"
#include "platform/data/JsonNode.h"
#include "platform/time/Routine.h"
#include "platform/time/Task.h"

#include <functional>
#include <optional>
#include <span>
#include <string>

// The tables between two runs: one encrypted file on the device, and one like it in the package for
// the first run and for the run after the cache was damaged.
namespace game::StaticsHelper
{
constexpr std::string_view FILE_NAME = "statics.json";

std::string CACHE_PATH();
std::string CACHE_FILE_PATH();
std::string PACKAGE_PATH(); // An address, as FILE_PATH is.
std::string FILE_PATH();

// None where the cipher fails.
std::optional<Bytes> ToStream(const platform::JsonNode& tables);
std::optional<std::string> FromStream(std::span<const uint8_t> bytes);
// Throws platform::FileError; the older file then stays.
void CacheFile(std::span<const uint8_t> bytes);

// Fills Statics::Instance, and calls back whether or not there was anything to fill it with.
platform::Task<> CacheLoad(std::function<void()> done = {});
// The first load at start-up, of tables and texts. Tells whether there are texts.
platform::Task<> LoadLocalStatic(std::function<void(bool)> done);

// ---- Given by the interface, not used by the game
platform::Routine Co_CacheLoad();
}
