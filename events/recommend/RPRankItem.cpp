/*
 * Fills one row of the group ranking. SetUI picks one of two looks by rank, a wider one for the
 * first, and ShowMember then fills the labels and the profile inside the chosen look only. Both
 * looks therefore need a PointText label, a ProfileName and a ProfilePhoto below them.
 */
#include "events/recommend/RPRankItem.h"

#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "server/records/events/OStageClearRank.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
using platform::Vec2;

FIELDS(RPRankItem, OBJ_First, OBJ_Rank, TXT_Rank)

void RPRankItem::SetUI(int rank, const ServerDatas::OStageClearRank& member)
{
    constexpr Vec2 FIRST_SIZE{165, 183};
    constexpr Vec2 OTHER_SIZE{105, 183};
    const bool isFirst = rank == 1;
    platform::UiRect::On(GetObject()).SetSize(isFirst ? FIRST_SIZE : OTHER_SIZE);
    OBJ_First->SetActive(isFirst);
    OBJ_Rank->SetActive(!isFirst);
    TXT_Rank->text = std::to_string(rank);
    ShowMember(isFirst ? *OBJ_First : *OBJ_Rank, member);
}

void RPRankItem::ShowMember(const platform::Object& look, const ServerDatas::OStageClearRank& member)
{
    constexpr int LETTERS = 7;
    // The fraction is cut off, not rounded: 1234.7 points show as 1,234.
    const auto points = static_cast<int64_t>(QelExtensionMethod::ToFloat(member.point()));
    look.FindBelow("PointText")->Get<platform::Label>()->text =
        ProjectExtensions::Locale("RECOMMEND_POINT_DESC", platform::Format("{0:#,##0}", points));
    // Relies on the user_id that GetGroupData has filled in from the member's key.
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(member.user_id);
    look.GetInChildren<ProfileName>(true)->SetUI(profile, LETTERS);
    look.GetInChildren<ProfilePhoto>(true)->SetUI(profile);
}
}
