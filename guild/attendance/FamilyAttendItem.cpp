/*
 * Fills one row of the attendance list from a member's record: place, stage, rank, photo and name.
 * Backgrounds and labels are set whether or not they differ from before, so a row can be filled
 * again for another member.
 */
#include "guild/attendance/FamilyAttendItem.h"

#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "guild/members/MemberRank.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
FIELDS(FamilyAttendItem, IMG_InfoBG, IMG_StageBG, IMG_Crwon, TXT_Rank, TXT_FamMemberType, TXT_StageCnt,
       _profile, _profileName, _infoSprites, _subInfoSprites, _typeSprites)

void FamilyAttendItem::ResetData(const ServerDatas::FamilyMemberInfo& member, int place)
{
    const bool isMe = member.user_id() == PlayersOwnId();
    // Both lists of backgrounds need two sprites, as at() throws if the index isn't there.
    IMG_InfoBG->sprite = _infoSprites.at(isMe ? 1 : 0);
    IMG_StageBG->sprite = _subInfoSprites.at(isMe ? 1 : 0);
    TXT_Rank->text = std::to_string(place);
    // The stage is a text already; a member without one shows "0".
    TXT_StageCnt->text = member.current_stage().empty() ? "0" : member.current_stage();
    MemberRank{.title = *TXT_FamMemberType,
               .crown = *IMG_Crwon,
               .crowns = _typeSprites,
               .behindCrown = 29,
               .alone = 1}
        .Show(member);
    // One lookup serves both, so photo and name come from the same profile.
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(member.user_id());
    _profile->SetUI(profile);
    _profileName->SetUI(profile);
}
}
