/*
 * Looks up guild pictures by name in their atlases, and gives an empty sprite if the atlas itself
 * can't be had.
 */
#include "account/profile/FamilyHelper.h"

#include "platform/draw/pictures/Atlas.h"

namespace game::FamilyHelper
{
platform::Sprite GetBadgeSprite(int badge)
{
    const platform::Atlas* badges = GetBadgeAtlas();
    if (!badges)
        return {};
    const platform::Sprite sprite = badges->Find("fam_badge_" + std::to_string(badge));
    // A badge without a picture, say 99, falls back to the first.
    return sprite == platform::Sprite() ? badges->Find("fam_badge_1") : sprite;
}

const platform::Atlas* GetBadgeAtlas()
{
    return platform::Atlas::Load("SpriteAtlas/FamBadge");
}

platform::Sprite GetMessageSprite(std::string_view name)
{
    const platform::Atlas* icons = platform::Atlas::Load("FamMessageIcon");
    return icons ? icons->Find(name) : platform::Sprite();
}
}
