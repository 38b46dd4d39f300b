#pragma once

#include "server/records/base/ExpireChecker.h"
#include "server/records/identity/ProfileRecord.h"

namespace game::ServerDatas
{
// What players see of each other.
struct AdventureUserProfile : ProfileRecord<AdventureUserProfile>, ExpireChecker
{
    RECORD_FIELD(std::string, name);
    RECORD_FIELD(std::string, nickname);   // The name that is shown.
    RECORD_FIELD(std::string, custom_ids); // The items that dress it, separated by commas.
    RECORD_FIELD(std::string, img_url);
    RECORD_FIELD(std::string, img_url_ex);
    RECORD_FIELD(std::string, img_visible); // The picture is shown if "1".
    RECORD_FIELD(std::string, changed_cnt); // How often the name was changed.
    RECORD_FIELD(int, gender);
    RECORD_FIELD(std::string, etc);
    RECORD_FIELD(std::string, flag);
    RECORD_FIELD(std::string, age);
    RECORD_FIELD(std::string, birthday);
    RECORD_FIELD(std::string, age_updated); // A date.

    // The name of a profile that stands in for one that is not at hand.
    static constexpr std::string_view NONE_PROFILE_NAME = "QEL_NONE_PROFILE_NAME";
    using Ptr = RecordPtr<AdventureUserProfile>;

    // Both include the user's id and the times of its expiry.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
    platform::JsonNode EncodeAsJson() const override;
    std::string_view ExpType() const override { return "ServerDatas.AdventureUserProfile"; }

    // The player's own, another one that the model holds, or else one that stands in.
    static Ptr GetUserDataById(std::string_view inId);
    static Ptr GetDefaultData(std::string_view inId);
    static bool IsNoneUserProfile(const Ptr& inProfile);
    // Made from what friend lists, rooms and chats know of a player. His id becomes the name.
    static Ptr PaserToAdventureUserProfile(std::string inId, const std::string& inName,
                                           std::string inImageUrl, std::string inCustomIds);

    Ptr PrivateProfile() const;                          // Has the names and the dress, but not the picture.
    std::optional<std::string> GetCustomItemIds() const; // A text of rewards.
};
}
