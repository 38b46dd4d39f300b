#include "guild/attendance/FamilyAttendItem.h"

#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(FamilyAttendItem, IMG_InfoBG, IMG_StageBG, IMG_Crwon, TXT_Rank, TXT_FamMemberType, TXT_StageCnt,
       _profile, _profileName, _infoSprites, _subInfoSprites, _typeSprites)

void FamilyAttendItem::ResetData(const ServerDatas::FamilyMemberInfo& member, int place)
{
    const bool isMe = member.user_id() == ServerModel::Instance().user_id();
    IMG_InfoBG->sprite = _infoSprites.at(isMe ? 1 : 0);
    IMG_StageBG->sprite = _subInfoSprites.at(isMe ? 1 : 0);
    TXT_Rank->text = std::to_string(place);
    TXT_StageCnt->text = member.current_stage().empty() ? "0" : member.current_stage();
    ShowRank(member);
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(member.user_id());
    _profile->SetUI(profile);
    _profileName->SetUI(profile);
}

void FamilyAttendItem::ShowRank(const ServerDatas::FamilyMemberInfo& member)
{
    using enum ServerDatas::FamilyMemberInfo::EMemberType;
    constexpr float BEHIND_CROWN = 29;
    constexpr float ALONE = 1;
    const bool isMaster = member.MemberType() == MASTER;
    const bool leads = isMaster || member.MemberType() == SUB_MASTER;
    IMG_Crwon->GetObject().SetActive(leads);
    if (leads)
        IMG_Crwon->sprite = _typeSprites.at(isMaster ? 0 : 1);
    const char* rank = leads ? "GUILD_RANK_SUB_MASTER" : "GUILD_RANK_MEMBER";
    TXT_FamMemberType->text = Locale(isMaster ? "GUILD_RANK_MASTER" : rank);
    platform::UiRect& text = TXT_FamMemberType->GetRect();
    text.SetAnchoredPosition({leads ? BEHIND_CROWN : ALONE, text.AnchoredPosition().y});
}
}
