/*
 * Implements the profile interface once for both kinds of profile. Each kind passes itself as
 * Derived, and the getters read the fields that it declares, so a new kind needs the same field
 * names.
 */
#pragma once

#include "server/records/base/Record.h"
#include "server/records/identity/IQelAppServerModel_UserProfile.h"

namespace game::ServerDatas
{
// What both kinds of profile share.
template <class Derived>
class ProfileRecord : public Record<Derived>, public IQelAppServerModel_UserProfile
{
public:
    void DecodeFromJson(const platform::JsonNode& inNode) override
    {
        Record<Derived>::DecodeFromJson(inNode);
        // An answer without an id leaves the earlier one in place.
        if (inNode.Has("id"))
            _id = inNode["id"].Text();
    }

    const std::string& Id() const override { return _id; } // The user's id.
    // No answer sets it.
    ServerTime Updated() const override { return ServerTime::UNIX_EPOCH; }
    int64_t Gender() const override { return Profile().gender(); }
    const std::string& ImgUrlEx() const override { return Profile().img_url_ex(); }
    const std::string& ImgVisible() const override { return Profile().img_visible(); }
    const std::string& Etc() const override { return Profile().etc(); }
    const std::string& Flag() const override { return Profile().flag(); }

protected:
    std::string _id;

private:
    // The cast is unchecked and holds only while Derived is the class that inherits from this one.
    const Derived& Profile() const { return static_cast<const Derived&>(*this); }
};
}
