#pragma once

#include "framework/core/settings/BuildEnums.h"

namespace game
{
// The API's settings as start-up sees them.
class IQelApiSpecBase
{
public:
    virtual void InitServerUrl(EDeploy deploy, EMarket market, EBuildGroup buildGroup) = 0;

protected:
    ~IQelApiSpecBase() = default;
};
}
