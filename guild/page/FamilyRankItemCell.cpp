/*
 * Fills a row of the guild ranking, either from an entry of the list through ResetData or for the
 * player's own guild through ShowOwn. Both split the work alike: ShowPlace draws rank, stage and
 * colours, and ShowGuild draws what is known of the guild itself. The id that ShowGuild stores is
 * what a later tap hands on.
 */
#include "guild/page/FamilyRankItemCell.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/model/FamilyHelper.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/rankings/FamilyRankingInfo.h"
#include "shell/rank/RankPlace.h"

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;
using QelExtensionMethod::ToLong;
using ServerDatas::FamilyInfo;
using ServerDatas::FamilyRankingInfo;

FIELDS(FamilyRankItemCell, IMG_BG, IMG_StageBG, IMG_RankRibbon, IMG_FamilyIcon, TXT_Rank, TXT_FamilyName,
       TXT_MemberCnt, TXT_StageValue, _rankRibbonSprites, _bgSprites, _stageBgSprites, OnClickBTN)

namespace
{
// The cache may keep a guild without its level or its free places. Then its members can't be counted.
std::string MembersOf(const FamilyInfo& guild)
{
    const bool isKnown = !IsNullOrEmpty(guild.level()) && !IsNullOrEmpty(guild.left_member_cnt());
    return isKnown ? platform::Format("{0}/{1}", guild.CurrentMemberCount(), guild.MaxMemberCount()) : "0/0";
}
}

bool FamilyRankItemCell::IsOwn(const FamilyRankingInfo& guild)
{
    // The guild is read only if the player has one. The ranking gives its id as text, so it is
    // turned into a number to compare.
    return PlayerHasGuild() &&
           ToLong(guild.family_info_id()) == ServerModel::Instance().family_info()->FamilyInfoId();
}

void FamilyRankItemCell::ResetData(const FamilyRankingInfo& inRankData, int inIndex)
{
    const ServerModel& model = ServerModel::Instance();
    const bool isMine = IsOwn(inRankData);
    // The list counts from 0, so index 0 is place 1. ShowOwn gets a finished place and adds
    // nothing.
    ShowPlace(inIndex + 1, isMine, inRankData.stage());
    // The player's own guild comes from his own record, others from the cache by id.
    ShowGuild(
        (isMine ? model.family_info() : model.family_info_set().Find(inRankData.family_info_id())).get());
}

void FamilyRankItemCell::ShowOwn(int place, const std::string& stage)
{
    ShowPlace(place, true, stage);
    ShowGuild(ServerModel::Instance().family_info().get());
}

void FamilyRankItemCell::ShowPlace(int place, bool isMine, const std::string& stage)
{
    RankPlace::Show(place, *TXT_Rank, *IMG_RankRibbon, _rankRibbonSprites);
    IMG_BG->sprite = _bgSprites.at(isMine ? 1 : 0);
    IMG_StageBG->sprite = _stageBgSprites.at(isMine ? 1 : 0);
    // A guild without a stage is shown at stage 1.
    TXT_StageValue->text = IsNullOrEmpty(stage) ? "1" : stage;
}

void FamilyRankItemCell::ShowGuild(const FamilyInfo* guild)
{
    // A record with an empty name is treated like none at all: it gets the substitute name, "0/0",
    // badge 0 and an empty id.
    const bool isKnown = guild && !IsNullOrEmpty(guild->name());
    _familyInfoID = isKnown ? guild->id() : "";
    TXT_FamilyName->text = isKnown ? guild->name() : ProjectExtensions::Locale("FAMILY_NOT_KNOWN");
    TXT_MemberCnt->text = isKnown ? MembersOf(*guild) : "0/0";
    IMG_FamilyIcon->sprite =
        FamilyHelper::GetBadgeSprite(isKnown ? QelExtensionMethod::ToInt(guild->badge()) : 0);
}

void FamilyRankItemCell::OnClickBTN()
{
    // The row's rectangle goes along only with an id, so the listener must expect a null pointer.
    if (OnClickFamilyName)
        OnClickFamilyName(_familyInfoID, _familyInfoID.empty() ? nullptr : &rectTransfrom());
}
}
