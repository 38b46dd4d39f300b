/*
 * Lets callers read a profile without knowing which kind it is; ProfileRecord implements it for
 * both.
 */
#pragma once

#include "framework/core/time/ServerTime.h"

#include <string>

namespace game
{
// What start-up and the account read of a profile.
class IQelAppServerModel_UserProfile
{
public:
    virtual ~IQelAppServerModel_UserProfile() = default;

    // The texts are returned by reference, so they must not outlive the profile.
    virtual const std::string& Id() const = 0;
    virtual ServerTime Updated() const = 0;
    virtual int64_t Gender() const = 0;
    virtual const std::string& ImgUrlEx() const = 0;
    virtual const std::string& ImgVisible() const = 0;
    virtual const std::string& Etc() const = 0;
    virtual const std::string& Flag() const = 0;
};
}
