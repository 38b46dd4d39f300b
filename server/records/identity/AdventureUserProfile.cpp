#include "server/records/identity/AdventureUserProfile.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "server/model/ServerModel.h"
#include "server/records/player/AdventureItem.h"

namespace game::ServerDatas
{
using ProjectExtensions::Locale;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
constexpr int LONGEST_NAME = 30;
}

void AdventureUserProfile::DecodeFromJson(const platform::JsonNode& inNode)
{
    ProfileRecord::DecodeFromJson(inNode);
    // Works on what the base has just decoded, so it has to follow that call. Both names share the
    // limit of 30.
    _name = QELExtension::OneLine(_name, LONGEST_NAME);
    _nickname = QELExtension::OneLine(_nickname, LONGEST_NAME);
    DecodeExpiry(inNode);
}

platform::JsonNode AdventureUserProfile::EncodeAsJson() const
{
    platform::JsonNode json = ProfileRecord::EncodeAsJson();
    // The id is a plain member of ProfileRecord and not a RECORD_FIELD, so it is written by hand
    // here.
    json.Set("id", _id);
    EncodeExpiry(json);
    return json;
}

AdventureUserProfile::Ptr AdventureUserProfile::GetUserDataById(std::string_view inId)
{
    const ServerModel& model = ServerModel::Instance();
    if (model.user_id() == inId)
        return model.adventure_user_profile();
    const Ptr profile = model.adventure_user_profile_set().Find(inId);
    // AdventureMessage reads the nickname from the result without a null check, so an unknown id
    // must still give a profile.
    return profile ? profile : GetDefaultData(inId);
}

AdventureUserProfile::Ptr AdventureUserProfile::GetDefaultData(std::string_view inId)
{
    const auto profile = std::make_shared<AdventureUserProfile>();
    profile->_id = inId;
    profile->_name = NONE_PROFILE_NAME;
    return profile;
}

bool AdventureUserProfile::IsNoneUserProfile(const Ptr& inProfile)
{
    return inProfile && inProfile->_name == NONE_PROFILE_NAME;
}

AdventureUserProfile::Ptr AdventureUserProfile::PaserToAdventureUserProfile(std::string inId,
                                                                            const std::string& inName,
                                                                            std::string inImageUrl,
                                                                            std::string inCustomIds)
{
    const auto profile = std::make_shared<AdventureUserProfile>();
    profile->_name = IsNullOrEmpty(inId) ? Locale("GUSET_NAME") : std::move(inId);
    profile->_nickname =
        IsNullOrEmpty(inName) ? Locale("GUEST_NAME") : QELExtension::OneLine(inName, LONGEST_NAME);
    profile->_img_url = std::move(inImageUrl);
    profile->_custom_ids = std::move(inCustomIds);
    return profile;
}

AdventureUserProfile::Ptr AdventureUserProfile::PrivateProfile() const
{
    // A new record is filled, so this profile keeps its id and picture while the copy goes without
    // both.
    const auto profile = std::make_shared<AdventureUserProfile>();
    profile->_name = _name;
    profile->_nickname = _nickname;
    profile->_custom_ids = _custom_ids;
    return profile;
}

std::optional<std::string> AdventureUserProfile::GetCustomItemIds() const
{
    if (IsNullOrEmpty(_custom_ids))
        return std::nullopt;
    const std::vector<std::string_view> ids = StringHelper::Split(_custom_ids, ',');
    return AdventureItem::AsRewards({ids.begin(), ids.end()});
}
}
