#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/data/DateTime.h"
#include "platform/data/Files.h"
#include "platform/data/JsonNode.h"

#include <optional>
#include <string>
#include <string_view>

namespace game
{
// Single values in the device's preferences and whole JSON objects in files. All names carry the
// app and the build's deploy level, so that builds side by side on one device share nothing.
class LocalCacheApp
{
public:
    explicit LocalCacheApp(std::string className) : _className(std::move(className)) {}
    virtual ~LocalCacheApp() = default;

    virtual void Init(std::string_view appName, EPlatformType platform, EDeploy deploy);
    virtual void Release();
    virtual bool CheckInit() const; // Like IsInited, with an error in the log.
    bool IsInited() const { return !_suffix.empty(); }

    // Hashed in the build of the store.
    virtual std::string GetFullKey(std::string_view key) const;
    virtual std::string GetFullPath(std::string_view name) const;

    void Set(std::string_view key, std::string_view value);
    void Set(std::string_view key, const char* value) { Set(key, std::string_view(value)); }
    void Set(std::string_view key, int value);
    void Set(std::string_view key, bool value) { Set(key, static_cast<int>(value)); }
    void Set(std::string_view key, const platform::DateTime& value); // Keeps whole seconds.

    // The default when the value is absent or unreadable.
    std::string Get(std::string_view key, std::string_view fallback) const;
    std::string Get(std::string_view key, const char* fallback) const
    {
        return Get(key, std::string_view(fallback));
    }
    int Get(std::string_view key, int fallback) const;
    bool Get(std::string_view key, bool fallback) const { return Get(key, static_cast<int>(fallback)) == 1; }
    platform::DateTime Get(std::string_view key, const platform::DateTime& fallback) const;
    bool Has(std::string_view key) const;

    bool SaveJson(std::string_view name, const platform::JsonNode& json, bool encode,
                  platform::Files::Access access = platform::Files::Access::EVERYONE);
    // A file that can't be parsed is deleted.
    std::optional<platform::JsonNode> LoadJson(std::string_view name, bool decode);
    bool RemoveFile(std::string_view name); // Also true if there is none.

protected:
    std::string _className;
    std::string _appName;
    EDeploy _deploy = EDeploy::DEV;
    std::string _suffix; // Empty while the cache may not be used.

private:
    std::string FullName(std::string_view name) const;
    void LogError(std::string_view operation, std::string_view message) const;
};

// The same for one player. It refuses everything until the player is known.
class LocalCacheUser : public LocalCacheApp
{
public:
    using LocalCacheApp::LocalCacheApp;

    void Init(std::string_view appName, EPlatformType platform, EDeploy deploy) override;
    void SetUserId(std::string_view userId);
};

class LocalCache
{
public:
    static LocalCache& Instance();

    LocalCacheApp App{"App"};
    LocalCacheUser User{"User"};

    void Init(std::string_view appName, EPlatformType platform, EDeploy deploy);
    void Release();
};
}
