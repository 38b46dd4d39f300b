#pragma once

#include <string>

namespace platform
{
class JsonNode;
}

namespace game::QelAccount
{
class ITestUserData;

// A user of a login platform. All but his id may be empty.
class IUserInfo
{
public:
    virtual ~IUserInfo() = default;

    virtual const std::string& Id() const = 0;
    virtual const std::string& NickName() const = 0;
    virtual const std::string& Thumbnail() const = 0;      // The address of his picture.
    virtual const std::string& PLUMO_PlayerId() const = 0; // His id as a player of the host platform.
    virtual void SetPLUMO_PlayerId(const std::string& id) = 0;

    virtual platform::JsonNode Serialize() const = 0;
    virtual bool Deserialize(const platform::JsonNode& json) = 0; // Changes nothing if a member is missing.
    virtual bool Parse(const ITestUserData& testUserData) = 0;
};
}
