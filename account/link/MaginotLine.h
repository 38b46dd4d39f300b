#pragma once

#include "account/AccountManager.h"
#include "platform/data/JsonNode.h"

namespace game
{
// The login cache: a file that remembers the last sign-in of this device, and stands in for a platform or
// a server that can't be reached.
class AccountManager::MaginotLine
{
public:
    void Init(bool isEditorMode); // Loads the cache. In editor mode its file is plain JSON.
    void Release() { *this = {}; }
    // ServerPID stays the one that Init has read: what is saved first now stands in from the next Init on.
    // False if the next start won't know of it. What the disk hasn't taken is saved again when the player
    // leaves the app.
    bool Save(const QelAccount::YAD& yad, const QelAccount::IPlatformHelper& helper);
    void ClearCache();

    bool IsInited() const { return _isInited; }
    bool IsUnsaved() const { return _isUnsaved; }
    bool HasCachedData() const;
    bool IsSignedOut() const; // Nobody has signed in since the last player has signed out.
    bool IsOf(const QelAccount::IPlatformHelper& helper) const; // The same account signed in last.
    const std::string& ServerPID() const { return _serverPID; }
    EAccountType LastLoggedInType() const { return _type; }
    const platform::JsonNode& LastLoggedInHelper() const { return _helper; }
    const std::string& LastLoggedInPlumoPlayerId() const { return _plumoPlayerId; }

private:
    void Load();
    bool Take(const platform::JsonNode& json);

    bool _isEditorMode = false;
    bool _isInited = false;
    bool _isUnsaved = false;
    std::string _serverPID;
    EAccountType _type = EAccountType::NONE;
    platform::JsonNode _helper;
    std::string _plumoPlayerId;
};
}
