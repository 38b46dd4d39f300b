#include "account/profile/FamilyHelper.h"

#include "platform/draw/pictures/Atlas.h"

namespace game::FamilyHelper
{
platform::Sprite GetBadgeSprite(int badge)
{
    const platform::Atlas* badges = badge > 0 ? platform::Atlas::Load("FamBadge") : nullptr;
    return badges ? badges->Find("fam_badge_" + std::to_string(badge)) : platform::Sprite();
}

platform::Sprite GetMessageSprite(std::string_view name)
{
    const platform::Atlas* icons = platform::Atlas::Load("FamMessageIcon");
    return icons ? icons->Find(name) : platform::Sprite();
}
}
