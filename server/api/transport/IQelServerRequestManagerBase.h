#pragma once

#include "framework/core/settings/BuildEnums.h"

#include <string>

namespace game
{
// The transport as start-up sees it.
class IQelServerRequestManagerBase
{
public:
    virtual void Init(EDeploy deploy, EOSKey osKey, std::string deviceUniqueId) = 0;

protected:
    ~IQelServerRequestManagerBase() = default;
};
}
