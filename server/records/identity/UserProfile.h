#pragma once

#include "server/records/identity/ProfileRecord.h"

namespace game::ServerDatas
{
// A profile of the server's general user data. The game's own is AdventureUserProfile.
struct UserProfile : ProfileRecord<UserProfile>
{
    RECORD_FIELD(std::string, name);
    RECORD_FIELD(std::string, img_url);
    RECORD_FIELD(std::string, img_url_ex);
    RECORD_FIELD(std::string, img_visible);
    RECORD_FIELD(std::string, changed_cnt);
    RECORD_FIELD(int, gender);
    RECORD_FIELD(std::string, etc);
    RECORD_FIELD(std::string, flag);
    RECORD_FIELD(std::string, age);
    RECORD_FIELD(std::string, birthday);
    RECORD_FIELD(std::string, age_updated);

    // ---- Given by the interface, not used by the game
    // The id is not kept.
    static RecordPtr<UserProfile> PaserToUserProfile(std::string_view inId, std::string inName,
                                                     std::string inImageUrl)
    {
        const auto profile = std::make_shared<UserProfile>();
        profile->_name = std::move(inName);
        profile->_img_url = std::move(inImageUrl);
        return profile;
    }
};
}
