/*
 * Fills a picture in one of two ways, chosen by whether the image address contains the bot prefix.
 * Without it, ProfileHelper loads the thumbnail and answers through callbacks; with it, a sprite
 * is taken from the game's bundles and the answer comes before the call returns.
 */
#include "versus/hud/Portrait.h"

#include "account/profile/ProfileHelper.h"
#include "platform/ui/Picture.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "realtime/channel/ProfileData.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "versus/match/rules/BlitzConfig.h"

namespace game
{
using platform::Picture;
using ServerDatas::AdventureUserProfile;

void ShowPortrait(Picture& picture, const ProfileData& profile, const std::function<void(bool)>& settled)
{
    // Copies `settled`, because the loader's callbacks may run after the caller's reference has
    // ended.
    const auto tell = [settled](bool hasPhoto)
    {
        if (settled)
            settled(hasPhoto);
    };
    if (profile.ImageUrl.find(BlitzConfig::BOT_PROFILE_PREFIX) == std::string::npos)
        return ProfileHelper::OnLoadThumbnailImage(
            &picture,
            AdventureUserProfile::PaserToAdventureUserProfile(profile.Id, profile.Name, profile.ImageUrl, ""),
            [tell](Picture&) { tell(true); }, [tell](Picture&) { tell(false); });

    ProfileHelper::OnLoadThumbnailImage(&picture, nullptr); // Another photo may still be on its way here.
    const platform::Sprite portrait = IGAssetBundleManager::it().GetSprite(profile.ImageUrl);
    // If the bundle has no such sprite, the picture keeps what it shows and the caller is told
    // false.
    if (portrait)
        picture.sprite = portrait;
    tell(static_cast<bool>(portrait));
}
}
