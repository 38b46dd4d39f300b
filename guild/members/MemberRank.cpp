/*
 * Draws a member's rank into a label and a crown that belong to the caller's row. Show decides
 * title, crown and position afresh, so a row can be used for one member after another.
 */
#include "guild/members/MemberRank.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/guild/FamilyMemberInfo.h"

namespace game
{
using EMemberType = ServerDatas::FamilyMemberInfo::EMemberType;

namespace
{
const char* RankKey(EMemberType rank)
{
    switch (rank)
    {
    case EMemberType::MASTER:
        return "FAMILY_MASTER";
    case EMemberType::SUB_MASTER:
        return "FAMILY_SUB_MASTER";
    // A rank that has no case of its own reads as a plain member.
    default:
        return "FAMILY_MEMBER";
    }
}
}

void MemberRank::Show(const ServerDatas::FamilyMemberInfo& member) const
{
    const EMemberType rank = member.MemberType();
    const bool leads = rank == EMemberType::MASTER || rank == EMemberType::SUB_MASTER;
    crown.GetObject().SetActive(leads);
    // Without a crown to show the picture stays as it was, since it is hidden.
    if (leads)
        crown.sprite = crowns.at(rank == EMemberType::MASTER ? 0 : 1);
    title.text = ProjectExtensions::Locale(RankKey(rank));
    platform::UiRect& place = title.GetRect();
    // Moves the title sideways only; its height is read back and kept.
    place.SetAnchoredPosition({leads ? behindCrown : alone, place.AnchoredPosition().y});
}
}
