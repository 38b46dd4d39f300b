#include "versus/hud/Portrait.h"

#include "account/profile/ProfileHelper.h"
#include "platform/ui/Picture.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "realtime/channel/ProfileData.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "versus/match/rules/BlitzConfig.h"

namespace game
{
using ServerDatas::AdventureUserProfile;

void ShowPortrait(platform::Picture& picture, const ProfileData& profile)
{
    const bool isBot = profile.ImageUrl.find(BlitzConfig::BOT_PROFILE_PREFIX) != std::string::npos;
    const platform::Sprite bot =
        isBot ? IGAssetBundleManager::it().GetSprite(profile.ImageUrl) : platform::Sprite();
    // Also without a photo: another one may still be on its way to this picture.
    ProfileHelper::OnLoadThumbnailImage(&picture, bot ? nullptr
                                                      : AdventureUserProfile::PaserToAdventureUserProfile(
                                                            profile.Id, profile.Name, profile.ImageUrl, ""));
    if (bot)
        picture.sprite = bot;
}
}
