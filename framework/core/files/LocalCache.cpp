/*
 * Stores small values in the platform's preferences and JSON in files of the save folder, under
 * names that carry the app, the deploy and, for the user's part, the user id. FullName builds
 * these names for keys and files alike, so parts with different suffixes don't share entries.
 * LocalCache starts and releases both parts together. The user's part needs Init first and then
 * SetUserId, which completes its suffix.
 */
#include "framework/core/files/LocalCache.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/files/FileIOExtension.h"
#include "framework/core/files/PathManager.h"
#include "platform/data/Codecs.h"
#include "platform/data/Files.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
using platform::DateTime;
using platform::JsonNode;
using platform::Log;
using platform::Preferences;

void LocalCacheApp::Init(std::string_view appName, EPlatformType, EDeploy deploy)
{
    _appName = appName;
    _deploy = deploy;
    // Part of each stored name: when app, deploy or user change, what was saved under the old
    // suffix is no longer found.
    _suffix = "_" + _appName + "_" + std::string(platform::EnumName(deploy));
}

// Forgets the names only; stored preferences and files stay.
void LocalCacheApp::Release()
{
    _appName.clear();
    _suffix.clear();
}

bool LocalCacheApp::CheckInit() const
{
    if (!IsInited())
        Log::Error("[QELFramework.LocalCache." + _className + "] Is not Initialized.");
    return IsInited();
}

std::string LocalCacheApp::FullName(std::string_view name) const
{
    // Name "a" with suffix "_b_c" gives "a_b_c". In SERVICE the MD5 of that is used instead, so
    // the plain name can't be read back from storage.
    const std::string full = std::string(name) + _suffix;
    return _deploy == EDeploy::SERVICE ? MD5::Encrypt(full) : full;
}

std::string LocalCacheApp::GetFullKey(std::string_view key) const
{
    return FullName(key);
}

std::string LocalCacheApp::GetFullPath(std::string_view name) const
{
    return PathManager::localSavePath() + "/" + FullName(name);
}

void LocalCacheApp::Set(std::string_view key, std::string_view value)
{
    if (CheckInit())
        Preferences::Current().Set(GetFullKey(key), value);
}

void LocalCacheApp::Set(std::string_view key, int value)
{
    if (CheckInit())
        Preferences::Current().Set(GetFullKey(key), value);
}

void LocalCacheApp::Set(std::string_view key, const DateTime& value)
{
    // Kept as text, so it shares its key with the text and int forms: a later Set of another kind
    // replaces it.
    Set(key, value.ToText());
}

std::string LocalCacheApp::Get(std::string_view key, std::string_view fallback) const
{
    return CheckInit() ? Preferences::Current().Text(GetFullKey(key), fallback) : std::string(fallback);
}

int LocalCacheApp::Get(std::string_view key, int fallback) const
{
    return CheckInit() ? Preferences::Current().Int(GetFullKey(key), fallback) : fallback;
}

DateTime LocalCacheApp::Get(std::string_view key, const DateTime& fallback) const
{
    // Text that can't be parsed as a time gives the fallback too.
    return DateTime::Parse(Get(key, "")).value_or(fallback);
}

bool LocalCacheApp::Has(std::string_view key) const
{
    return CheckInit() && Preferences::Current().Has(GetFullKey(key));
}

void LocalCacheApp::LogError(std::string_view operation, std::string_view message) const
{
    Log::Error("[QELFramework.LocalCache." + _className + "." + std::string(operation) + "] " +
               std::string(message));
}

// `encode` isn't recorded in the file, so LoadJson must be given the same choice as `decode`.
bool LocalCacheApp::SaveJson(std::string_view name, const JsonNode& json, bool encode,
                             platform::Files::Access access)
{
    if (!CheckInit())
        return false;
    if (name.empty() || json.IsNone())
    {
        LogError("SaveJson", name.empty() ? "path is null or empty." : "json is null.");
        return false;
    }
    try
    {
        const std::string text = json.ToText();
        platform::Files::Write(GetFullPath(name), encode ? platform::EncodeBase64(text) : text, access);
        return true;
    }
    catch (const platform::FileError& error)
    {
        LogError("SaveJson", error.what());
        return false;
    }
}

// Gives a value only for a JSON object. A missing, empty or unreadable file and any other kind of
// JSON all give none. A `decode` that doesn't match the save can make the parse fail, and then the
// file is deleted.
std::optional<JsonNode> LocalCacheApp::LoadJson(std::string_view name, bool decode)
{
    if (!CheckInit())
        return std::nullopt;
    if (name.empty())
    {
        LogError("LoadJson", "path is null or empty.");
        return std::nullopt;
    }
    // In SERVICE the full path ends in a hash, so the log also gets the plain name.
    const std::string place = "path: " + std::string(name) + ", fullPath: " + GetFullPath(name);
    try
    {
        const auto text = platform::Files::Read(GetFullPath(name));
        if (!text)
            Log::Warning("[QELFramework.LocalCache." + _className + ".LoadJson] not found file. " + place);
        else if (text->empty())
            LogError("LoadJson", "Failed to parse json. " + place);
        else if (JsonNode json = JsonNode::Parse(decode ? platform::DecodeBase64(*text) : *text,
                                                 JsonNode::EmptyTexts::KEEP);
                 json.IsObject())
            return json;
    }
    catch (const platform::FileError& error)
    {
        // Handled ahead of the broader runtime_error, so that a file which the system merely
        // refused to read is kept.
        LogError("LoadJson", error.what());
    }
    catch (const std::runtime_error&) // The text is no Base64 or no JSON.
    {
        LogError("LoadJson", "Failed to parse json. " + place);
        // The same text would fail at each later load; with the file gone, the next load only
        // warns that there is none.
        RemoveFile(name);
    }
    return std::nullopt;
}

bool LocalCacheApp::RemoveFile(std::string_view name)
{
    if (name.empty())
    {
        LogError("RemoveFile", "path is null or empty.");
        return false;
    }
    // True also when there was no such file.
    return FileIOExtension::DeleteFile(GetFullPath(name));
}

void LocalCacheUser::Init(std::string_view appName, EPlatformType platform, EDeploy deploy)
{
    LocalCacheApp::Init(appName, platform, deploy);
    // Undoes the suffix just built, for it lacks the user. Another Init therefore calls for
    // another SetUserId.
    _suffix.clear();
}

void LocalCacheUser::SetUserId(std::string_view userId)
{
    if (userId.empty())
    {
        Log::Error("[QELFramework.LocalCache.User] SetUserId] user id is null or empty.");
        return;
    }
    // Uses the app name and deploy that Init stored, so it has to come after it. An empty id
    // leaves the former suffix in place.
    _suffix = "_" + _appName + "_" + std::string(platform::EnumName(_deploy)) + "_" + std::string(userId);
}

LocalCache& LocalCache::Instance()
{
    static platform::Global<LocalCache> instance;
    return *instance;
}

void LocalCache::Init(std::string_view appName, EPlatformType platform, EDeploy deploy)
{
    App.Init(appName, platform, deploy);
    User.Init(appName, platform, deploy);
}

void LocalCache::Release()
{
    App.Release();
    User.Release();
}
}
