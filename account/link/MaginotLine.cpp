/*
 * Keeps the last sign-in in a JSON file and a copy of it in memory. Init loads the file through
 * Load and Take, Save replaces it after a sign-in, and ClearCache drops it at a sign-out. A
 * separate flag in the app's cache tells a sign-out from a device that has no record. The
 * questions about the last account are answered from the copy, without reading the file.
 */
#include "account/link/MaginotLine.h"

#include "account/AccountLog.h"
#include "account/helpers/IPlatformHelper.h"
#include "account/link/YAD.h"
#include "framework/core/files/LocalCache.h"
#include "platform/device/Log.h"

namespace game
{
using platform::JsonNode;
using platform::Log;

namespace
{
constexpr std::string_view FILE_NAME = "qel_act_mgnol";
constexpr std::string_view SIGNED_OUT = "qel_act_signed_out";
constexpr const char* CACHED_SERVER_PID = "server_pid";
constexpr const char* CACHED_TYPE = "act_type";
constexpr const char* CACHED_HELPER = "helper";
constexpr const char* CACHED_PLAYER_ID = "plumo_playerid";
}

void AccountManager::MaginotLine::Init(bool isEditorMode)
{
    _isEditorMode = isEditorMode;
    _isInited = true;
    // _isInited is already true here, so a cache that can't be read is logged and doesn't keep the
    // player from starting.
    try
    {
        Load();
    }
    catch (const std::exception& error)
    {
        Log::Error(platform::Format("msg:{0}", error.what()));
    }
}

bool AccountManager::MaginotLine::Save(const QelAccount::YAD& yad, const QelAccount::IPlatformHelper& helper)
{
    const std::optional<JsonNode> record = helper.Serialize();
    if (!record)
    {
        Log::Error(R"([AccountManager.MiginotLine.Save] Failed to serialize "PlatformHelper".)");
        return false;
    }

    const std::string& playerId = helper.UserInfo()->PLUMO_PlayerId();
    JsonNode json;
    json.Set(CACHED_SERVER_PID, yad.ServerPID());
    json.Set(CACHED_TYPE, static_cast<int>(helper.AccountType()));
    json.Set(CACHED_HELPER, *record);
    json.Set(CACHED_PLAYER_ID, playerId);
    LocalCache::Instance().App.Set(SIGNED_OUT, false);
    // Must pass the same mode as Load, since it decides whether the file is plain JSON.
    _isUnsaved =
        !LocalCache::Instance().App.SaveJson(FILE_NAME, json, !_isEditorMode, platform::Files::Access::OWNER);
    if (_isUnsaved)
    {
        Log::Error(R"([AccountManager.MiginotLine.Save] Failed to save "PlatformHelper".)");
        return false;
    }

    // The copy changes after the disk has taken the record. Until then it goes on describing the
    // former sign-in, and _isUnsaved marks the new one as pending.
    _type = helper.AccountType();
    _helper = *record;
    _plumoPlayerId = playerId;
    QelAccount::Verbose("MaginotLine", "Save", "End. type: {0}", _type);
    return true;
}

void AccountManager::MaginotLine::ClearCache()
{
    LocalCache::Instance().App.RemoveFile(FILE_NAME);
    LocalCache::Instance().App.Set(SIGNED_OUT, true);
    // Type NONE alone makes HasCachedData false, so _serverPID may stay as Init has read it.
    _type = EAccountType::NONE;
    _helper = {};
    _plumoPlayerId.clear();
    _isUnsaved = false;
}

bool AccountManager::MaginotLine::HasCachedData() const
{
    return _isInited && _type != EAccountType::NONE && !_serverPID.empty() && !_helper.IsNone();
}

bool AccountManager::MaginotLine::IsSignedOut() const
{
    // The flag defaults to false, so a device without a sign-out isn't taken for signed out.
    return _type == EAccountType::NONE && LocalCache::Instance().App.Get(SIGNED_OUT, false);
}

bool AccountManager::MaginotLine::IsOf(const QelAccount::IPlatformHelper& helper) const
{
    const QelAccount::IUserInfo* user = helper.UserInfo();
    return user && _type == helper.AccountType() && _plumoPlayerId == user->PLUMO_PlayerId();
}

void AccountManager::MaginotLine::Load()
{
    LocalCacheApp& files = LocalCache::Instance().App;
    const std::optional<JsonNode> json = files.LoadJson(FILE_NAME, !_isEditorMode);
    // No file is no error. A record that Take refuses is removed, so the next start doesn't meet
    // it again.
    if (json && !Take(*json))
    {
        Log::Error("[AccountManager.MaginotLine.Load] The cached file is corrupted.");
        files.RemoveFile(FILE_NAME);
    }
    QelAccount::Verbose("MaginotLine", "Load", "End. type: {0}", _type);
}

bool AccountManager::MaginotLine::Take(const JsonNode& json)
{
    if (!json.Has(CACHED_TYPE) || !json.Has(CACHED_HELPER) || !json.Has(CACHED_SERVER_PID))
        return false;
    _serverPID = json[CACHED_SERVER_PID].Text();
    const auto type = static_cast<EAccountType>(json[CACHED_TYPE].Int());
    // A number without a name in EAccountType is refused, as is a helper that isn't an object.
    // _type and _helper are set after these checks.
    if (platform::EnumName(type).empty() || !json[CACHED_HELPER].IsObject())
        return false;
    _plumoPlayerId = json[CACHED_PLAYER_ID].Text();
    _type = type;
    _helper = json[CACHED_HELPER];
    return true;
}
}
