/*
 * Turns a profile, a friend's record or a bare url into the name, decorations and photo to draw.
 * Friends are first made into a profile by ProfileOf, so they go through the same name rules and
 * photo loading as other players. Photos are loaded through the WantedPhoto on the image's object,
 * which drops its earlier request before the new url is looked at. The player's own profile in the
 * server model decides which copy is used and whether his photo is hidden.
 */
#include "account/profile/ProfileHelper.h"

#include "account/friends/IFriendInfo.h"
#include "account/profile/EquipedCustomItem.h"
#include "account/profile/WantedPhoto.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game::ProfileHelper
{
using platform::Picture;
using platform::Ref;
using platform::Sprite;
using platform::SpriteRenderer;
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::AdventureUserProfile;

namespace
{
constexpr std::string_view DEFAULT_PICTURE = "Images/DefaultImage/defaultProfile";
constexpr std::string_view NAMELESS_FRIEND = "플레이어";

// The nickname comes first, then the name. The id stands in if there is no name or the profile is
// the none one.
std::string WholeName(const Profile& profile)
{
    if (!IsNullOrEmpty(profile->nickname()))
        return profile->nickname();
    if (IsNullOrEmpty(profile->name()) || AdventureUserProfile::IsNoneUserProfile(profile))
        return profile->Id();
    return QELExtension::RemoveSpecialText(profile->name(), ProjectExtensions::Locale("GUEST_NAME"));
}

Profile ProfileOf(const QelAccount::IFriendInfo& info, const std::string& nickname)
{
    return AdventureUserProfile::PaserToAdventureUserProfile(info.Id(), nickname, info.Thumbnail(), "");
}

// Compares urls and not ids, because one of the callers has nothing but the url.
bool IsOwnHiddenPhoto(const std::string& url)
{
    const Profile own = ServerModel::Instance().adventure_user_profile();
    return own && own->img_url() == url && own->img_visible() == "0";
}

// The callbacks are optional, and calling an empty std::function would throw.
template <class Callback, class Image>
void Tell(const Callback& callback, Image& image)
{
    if (callback)
        callback(image);
}
}

std::string GetRandomProfileImageUrl(int inValue)
{
    if (inValue < 1 || inValue > MAX_PROFILE_IMAGE_COUNT)
        inValue = platform::Random::Range(1, MAX_PROFILE_IMAGE_COUNT + 1);
    // The number is padded to three digits, so 7 asks for random_profile_007.png.
    return platform::Format("{0}/ProfileThumbnail/random_profile_{1:000}.png", QELCommon::CdnRootPath(),
                            inValue);
}

Profile Freshest(const Profile& inProfile)
{
    ServerModel& model = ServerModel::Instance();
    // The model may know the id before it has the profile; until then the given one is kept.
    const bool isOwn = inProfile && inProfile->Id() == model.user_id() && model.adventure_user_profile();
    return isOwn ? model.adventure_user_profile() : inProfile;
}

EquipedCustomItem Equipment(const Profile& inProfile)
{
    return EquipedCustomItem(inProfile ? inProfile->GetCustomItemIds().value_or("") : "");
}

Sprite GetProfileSprite(std::string_view name)
{
    const platform::Atlas* atlas = platform::Atlas::Load("SpriteAtlas/Profile");
    return atlas ? atlas->Find(name) : Sprite();
}

std::string ShortName(std::string_view name, int letters)
{
    // Tests against one letter more than it cuts to: with 10, a name of 11 plain letters stays
    // whole, while one of 12 keeps 10 and gets the dots.
    return QELExtension::CheckLength(name, letters + 1) ? std::string(name)
                                                        : QELExtension::QelShortStr(name, letters, "...");
}

std::string Name(const Profile& inProfile, int inCnt)
{
    if (!inProfile)
        return ProjectExtensions::Locale("UNKNOWN_USER_NAME");
    const std::string name = WholeName(inProfile);
    // WHOLE_NAME is -1 and no length, so it must not reach ShortName.
    return inCnt == WHOLE_NAME ? name : ShortName(name, inCnt);
}

std::string Name(const QelAccount::IFriendInfo& inFriendInfo, int inCnt)
{
    return Name(
        ProfileOf(inFriendInfo, QELExtension::RemoveSpecialText(inFriendInfo.Nickname(), NAMELESS_FRIEND)),
        inCnt);
}

void OnLoadThumbnailImage(Picture* inImage, const Profile& inProfile, const PictureCallback& onSuccess,
                          const PictureCallback& onFail, bool isForcePhoto)
{
    if (!inImage)
        return;
    WantedPhoto& wanted = WantedPhoto::On(inImage->GetObject());
    // Comes before every early return, or a photo asked for earlier could still arrive over the
    // default picture.
    wanted.Forget();
    inImage->sprite = Sprite::Load(DEFAULT_PICTURE);
    if (!inProfile || IsNullOrEmpty(inProfile->img_url()))
        return Tell(onFail, *inImage);
    // The default picture stays, and neither callback is called.
    if (!isForcePhoto && IsOwnHiddenPhoto(inProfile->img_url()))
        return;

    wanted.Load(inProfile->img_url(),
                [image = Ref(inImage), onSuccess, onFail](const Sprite& photo)
                {
                    // The callback runs before the photo is set, so it still finds the default
                    // picture. It may also destroy the image, which is why that is checked again
                    // afterwards.
                    Tell(photo ? onSuccess : onFail, *image);
                    if (photo && image)
                        image->sprite = photo;
                });
}

void OnLoadThumbnailImage(Picture* inImage, const QelAccount::IFriendInfo& inFriendInfo,
                          const PictureCallback& onSuccess, const PictureCallback& onFail, bool isForcePhoto)
{
    OnLoadThumbnailImage(inImage, ProfileOf(inFriendInfo, inFriendInfo.Nickname()), onSuccess, onFail,
                         isForcePhoto);
}

void OnLoadThumbnailImage(SpriteRenderer& inImage, const std::string& imageUrl,
                          const RendererCallback& onSuccess, const RendererCallback& onFail)
{
    WantedPhoto& wanted = WantedPhoto::On(inImage.GetObject());
    wanted.Forget();
    // Unlike on a Picture, the player's own hidden photo counts as a failure here, and onFail is
    // told.
    if (IsNullOrEmpty(imageUrl) || IsOwnHiddenPhoto(imageUrl))
        return Tell(onFail, inImage);

    wanted.Load(imageUrl,
                [image = Ref(&inImage), onSuccess, onFail](const Sprite& photo)
                {
                    // Set before the callback, which can then work with the photo in place.
                    if (photo)
                        image->SetSprite(photo);
                    Tell(photo ? onSuccess : onFail, *image);
                });
}

void OnLoadThumbnailImage(SpriteRenderer& inImage, const AdventureUserProfile& inProfile,
                          const RendererCallback& onSuccess, const RendererCallback& onFail)
{
    OnLoadThumbnailImage(inImage, inProfile.img_url(), onSuccess, onFail);
}
}
