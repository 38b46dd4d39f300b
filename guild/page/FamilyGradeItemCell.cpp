/*
 * Fills one column of the table of guild levels from the static data of that level, and sets it
 * off by frame, pictures and text colour if the player's guild is at that level now.
 */
#include "guild/page/FamilyGradeItemCell.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/guild/FamilyLevel.h"

namespace game
{
using ServerStatics::FamilyLevel;

FIELDS(FamilyGradeItemCell, TXT_Grade, TXT_MemberCnt, TXT_SubLeaderCnt, TXT_AttendCnt, TXT_PocketCnt,
       IMG_CurRect, IMG_BG, IMG_TopBG, _bgSprites, _topBgSprites)

void FamilyGradeItemCell::ResetData(int level)
{
    // A level without a row leaves the cell with what it showed before.
    const auto row = FamilyLevel::GetFamilyLevelData(level);
    if (!row)
        return;
    const bool isPresent = ServerModel::Instance().family_info()->Level() == level;
    IMG_CurRect->SetActive(isPresent);
    // Index 1 holds the picture for the present level and 0 the one for the others, so both lists
    // need two entries; at() throws if one is missing.
    IMG_BG->sprite = _bgSprites.at(isPresent ? 1 : 0);
    IMG_TopBG->sprite = _topBgSprites.at(isPresent ? 1 : 0);

    const std::pair<platform::Label*, int> numbers[] = {
        {TXT_MemberCnt.Get(), row->max_member_cnt},
        {TXT_SubLeaderCnt.Get(), row->max_sub_master_cnt},
        {TXT_AttendCnt.Get(), FamilyLevel::GetAttendRewardByType(level, ERewardType::CONTRIBUTION_POINT)},
        {TXT_PocketCnt.Get(), FamilyLevel::GetDonationRewardByType(level, ERewardType::COIN)}};
    constexpr auto PRESENT = platform::Color::Of255(49, 63, 86);
    constexpr auto OTHER = platform::Color::Of255(106, 115, 130);
    for (const auto& [label, number] : numbers)
    {
        label->text = std::to_string(number);
        label->SetColor(isPresent ? PRESENT : OTHER);
    }
    TXT_Grade->text = std::to_string(level);
}
}
