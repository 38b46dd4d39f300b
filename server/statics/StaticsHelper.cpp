/*
 * Moves the tables between memory, the device's cache and the package, encrypting and decrypting
 * them through LocaleHelper. Load tries the cache first and turns to the package when there is no
 * usable cache. Cached tables enter Statics by ParseFromCache, packaged ones by Parse, which also
 * writes a new cache. CacheLoad wraps Load so that a failure is logged and the callback still
 * runs, while Co_CacheLoad lets exceptions through.
 */
#include "server/statics/StaticsHelper.h"

#include "assets/web/WebRequestHelper.h"
#include "framework/core/bytes/MD5.h"
#include "framework/core/files/LocalCache.h"
#include "framework/core/log/SDebug.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleHelper.h"
#include "server/statics/locale/LocaleUrl.h"

namespace game
{
using platform::JsonNode;
using platform::Log;
namespace Files = platform::Files;

namespace
{
// Counts the cache and the package together: a bad cache uses up one pass and leaves two for the
// package.
constexpr int PASSES = 3;
constexpr int TIMEOUT_MS = 30'000;
constexpr int NO_TIMEOUT = 0;

// None, with an error in the log, for bytes that are no tables.
std::optional<JsonNode> Unpack(std::string_view bytes)
{
    // A failed decryption becomes empty text here, so it is handled like text that doesn't parse.
    auto tables = JsonNode::TryParse(StaticsHelper::FromStream(AsBytes(bytes)).value_or(""));
    if (tables && tables->IsObject())
        return tables;
    Log::Error("데이터가 유효하지 않습니다: " + StaticsHelper::FILE_PATH());
    return std::nullopt;
}

bool LoadCached()
{
    const std::string path = StaticsHelper::CACHE_FILE_PATH();
    try
    {
        if (const auto tables = Unpack(Files::Read(path).value_or("")))
        {
            Statics::Instance().ParseFromCache(*tables);
            return true;
        }
        // Removes the damaged file, so that the next start doesn't stumble over it again. A file
        // that can't be read gets here too, as empty text.
        Files::Remove(path);
    }
    catch (const platform::FileError& error)
    {
        // A file error counts as a failed cache and Load goes on to the package. Other exceptions
        // pass through to the caller of Load.
        Log::Error(error.what());
    }
    return false;
}

platform::Task<> Load(int timeoutMs)
{
    int pass = 0;
    if (Files::Exists(StaticsHelper::CACHE_FILE_PATH()))
    {
        SDebug::Log("[StaticsHelper.CacheLoadAsync] use Cached file. " + StaticsHelper::CACHE_FILE_PATH());
        if (LoadCached())
            co_return;
        ++pass;
    }
    // The count goes on from the cache's attempt, so it starts at 0 without a cache file and at 1
    // after a bad one.
    for (const std::string address = StaticsHelper::FILE_PATH(); pass < PASSES; ++pass)
    {
        SDebug::Log("[StaticsHelper.CacheLoadAsync] use Built-In file. " + address);
        const auto packaged = co_await WebRequestHelper::GetPackagedData(address, timeoutMs);
        if (!packaged || packaged->text.empty())
        {
            Log::Error("패키지에 스태틱 파일이 존재하지 않습니다: " + address);
            // A missing or empty package file ends the load at once; only contents that don't
            // unpack lead to another pass.
            co_return;
        }
        if (const auto tables = Unpack(packaged->text))
        {
            // Parse also saves the tables, so the next start finds a cache.
            Statics::Instance().Parse(*tables);
            co_return;
        }
    }
}
}

std::string StaticsHelper::CACHE_PATH()
{
    return QELCommon::localSavePath() + "/STS";
}

std::string StaticsHelper::CACHE_FILE_PATH()
{
    // The file's name is the MD5 of FILE_NAME, so changing that constant also leaves existing
    // caches unfound.
    return CACHE_PATH() + "/" + EncryptExtension::MD5(FILE_NAME);
}

std::string StaticsHelper::PACKAGE_PATH()
{
    return QELCommon::streamingAssetPath();
}

std::string StaticsHelper::FILE_PATH()
{
    return PACKAGE_PATH() + "/" + std::string(FILE_NAME);
}

std::optional<Bytes> StaticsHelper::ToStream(const JsonNode& tables)
{
    if (tables.IsNone())
        return std::nullopt;
    // The text is a temporary that lives until the end of this statement, long enough for the view
    // that AsBytes makes of it.
    return LocaleHelper::EncryptText(AsBytes(tables.ToText()));
}

std::optional<std::string> StaticsHelper::FromStream(std::span<const uint8_t> bytes)
{
    return LocaleHelper::LoadFromBytes(bytes);
}

void StaticsHelper::CacheFile(std::span<const uint8_t> bytes)
{
    Files::Write(CACHE_FILE_PATH(), AsText(bytes));
}

platform::Task<> StaticsHelper::CacheLoad(std::function<void()> done)
{
    try
    {
        co_await Load(TIMEOUT_MS);
    }
    catch (const std::exception&)
    {
        Log::Exception("StaticsHelper::CacheLoad");
    }
    // Stands outside the try, so the callback runs after a failure too, and an exception of its
    // own isn't logged as a failed load.
    if (done)
        done();
}

platform::Routine StaticsHelper::Co_CacheLoad()
{
    co_await Load(NO_TIMEOUT);
}

platform::Task<> StaticsHelper::LoadLocalStatic(std::function<void(bool)> done)
{
    LocalCache::Instance().Init("app", EPlatformType::Editor, EDeploy::DEV);
    // The tables parsed below decode their addresses into this same object, so the reference still
    // serves for loading the texts.
    LocaleUrl& locale = Statics::Instance().AllocLocale();
    LocaleHelper::Configure(locale, EPlatformType::Editor);
    // Logs its exceptions instead of passing them on, so the texts are tried even when the tables
    // fail.
    co_await CacheLoad();
    const bool hasTexts = co_await locale.LoadFromLocalAsync();
    SDebug::Log(platform::Format("<color=#ffff00>[LocaleUrl.LoadFromLocale] result: {0}</color>", hasTexts));
    if (done)
        done(hasTexts);
}
}
