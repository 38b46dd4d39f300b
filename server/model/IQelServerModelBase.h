#pragma once

#include "platform/data/OrderedMap.h"

#include <memory>
#include <string>

namespace game
{
class IQelAppServerModel_UserInfo;
class IQelAppServerModel_UserProfile;
class IQelAppServerModel_YadPlatform;

// The model as start-up and the account see it.
class IQelServerModelBase
{
public:
    using YadPlatformView = std::shared_ptr<const IQelAppServerModel_YadPlatform>;

    virtual ~IQelServerModelBase() = default;

    virtual std::shared_ptr<const IQelAppServerModel_UserInfo> UserInfo() const = 0;
    virtual std::shared_ptr<const IQelAppServerModel_UserProfile> UserProfile() const = 0;
    // A copy of the links to login platforms, by the player's ids there.
    virtual platform::OrderedMap<std::string, YadPlatformView> YadPlatformsEnumerator() const = 0;
    virtual void Init() = 0;
    virtual void ClearServerPlatformInfoSet() = 0;
    // May be none. Letter case doesn't matter in the platform's name.
    virtual YadPlatformView GetYadPlatform(std::string_view platform, std::string_view platformId) const = 0;
};
}
