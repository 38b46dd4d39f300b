/*
 * Turns a user into a JSON node and back, and fills one from test data. Serialize writes the four
 * common fields and then hands the node to _Serialize; Deserialize reads them and ends with
 * _Deserialize, so a subclass adds its own fields without touching these. Marked and Unmarked are
 * a pair: an empty text is stored as a word and becomes empty again on reading.
 */
#include "account/users/UserInfo_Base.h"

#include "account/AccountLog.h"
#include "account/testusers/ITestUserData.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/JsonNode.h"

namespace game::QelAccount
{
using platform::JsonNode;

namespace
{
constexpr const char* NOTHING = "null"; // Stands for an empty text.

// A nickname that really reads "null" is written unchanged and so comes back empty.
std::string Marked(const std::string& text)
{
    return QelExtensionMethod::IsNullOrEmpty(text) ? NOTHING : text;
}

std::string Unmarked(const JsonNode& node)
{
    return node.Text() == NOTHING ? "" : node.Text();
}
}

JsonNode UserInfo_Base::Serialize() const
{
    Verbose("UserInfo_Base", "Serialize", "Begin.");
    JsonNode json;
    json.Set(NODE_ID, Marked(_id));
    json.Set(NODE_NICKNAME, Marked(_nickName));
    json.Set(NODE_THUMBNAIL, Marked(_thumbnail));
    json.Set(NODE_PLUMO_PLAYERID, Marked(_playerId));
    _Serialize(json);
    Verbose("UserInfo_Base", "Serialize", "End.");
    return json;
}

bool UserInfo_Base::Deserialize(const JsonNode& json)
{
    // Checked before the first assignment, so a node without one of these keys leaves the user
    // untouched. The player id is not required.
    if (!json.Has(NODE_ID) || !json.Has(NODE_NICKNAME) || !json.Has(NODE_THUMBNAIL))
        return false;
    _id = Unmarked(json[NODE_ID]);
    _nickName = Unmarked(json[NODE_NICKNAME]);
    _thumbnail = Unmarked(json[NODE_THUMBNAIL]);
    _playerId = Unmarked(json[NODE_PLUMO_PLAYERID]);
    // If an override returns false here, the four common fields have already been replaced.
    return _Deserialize(json);
}

bool UserInfo_Base::Parse(const ITestUserData& testUserData)
{
    _id = testUserData.PlatformID();
    _nickName = testUserData.NickName();
    _thumbnail = testUserData.Thumbnail();
    _playerId = testUserData.PLUMO_PlayerId();
    Verbose("UserInfo_Base", "Parse", "PLUMO_PlayerId: {0}", _playerId);
    Verbose("UserInfo_Base", "Parse", "Id: {0}, NickName: {1}, Thumbnail: {2}", _id, _nickName, _thumbnail);
    return true;
}

std::string UserInfo_Base::ToString() const
{
    return platform::Format("Id: {0},NickName: {1},Thumbnail: {2}PLUMO_PlayerId: {3}", _id, _nickName,
                            _thumbnail, _playerId);
}
}
