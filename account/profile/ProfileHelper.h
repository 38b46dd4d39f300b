#pragma once

#include "server/records/base/RecordPtr.h"

#include <functional>
#include <string>

namespace platform
{
class Picture;
class Sprite;
class SpriteRenderer;
}
namespace game
{
class EquipedCustomItem;
}
namespace game::ServerDatas
{
struct AdventureUserProfile;
}
namespace game::QelAccount
{
class IFriendInfo;
}

// The name and the photo of a player, as every screen shows them. A profile may be none.
namespace game::ProfileHelper
{
using Profile = ServerDatas::RecordPtr<ServerDatas::AdventureUserProfile>;
using PictureCallback = std::function<void(platform::Picture&)>;
using RendererCallback = std::function<void(platform::SpriteRenderer&)>;

constexpr int MAX_PROFILE_IMAGE_COUNT = 405;
constexpr int WHOLE_NAME = -1;

// One of the made-up pictures on the content server; any of them for a number that none has.
std::string GetRandomProfileImageUrl(int inValue);
// The model's own profile in place of any other one of the player himself.
Profile Freshest(const Profile& inProfile);
EquipedCustomItem Equipment(const Profile& inProfile);
platform::Sprite GetProfileSprite(std::string_view name); // Frames and masks. None for an unknown name.

// A longer name is cut to so many letters, Korean ones counting 1.5, and then has "..." at its end. One
// letter more takes no more room than that.
std::string ShortName(std::string_view name, int letters);
std::string Name(const Profile& inProfile, int inCnt = WHOLE_NAME);
std::string Name(const QelAccount::IFriendInfo& inFriendInfo, int inCnt = WHOLE_NAME);

// Shows the default picture until the photo has come, and for good if the player hides his own and it isn't
// forced. Only the photo that an image was last asked to show arrives there.
void OnLoadThumbnailImage(platform::Picture* inImage, const Profile& inProfile,
                          const PictureCallback& onSuccess = {}, const PictureCallback& onFail = {},
                          bool isForcePhoto = false);
void OnLoadThumbnailImage(platform::Picture* inImage, const QelAccount::IFriendInfo& inFriendInfo,
                          const PictureCallback& onSuccess = {}, const PictureCallback& onFail = {},
                          bool isForcePhoto = false);
// For photos on the board, where there is no default picture.
void OnLoadThumbnailImage(platform::SpriteRenderer& inImage, const std::string& imageUrl,
                          const RendererCallback& onSuccess, const RendererCallback& onFail);
void OnLoadThumbnailImage(platform::SpriteRenderer& inImage,
                          const ServerDatas::AdventureUserProfile& inProfile,
                          const RendererCallback& onSuccess, const RendererCallback& onFail);
}
