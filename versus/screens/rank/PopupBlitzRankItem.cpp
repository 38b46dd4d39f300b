/*
 * Fills one row of the ranking, in a short form while the game runs and with name, time and
 * portrait once it is over. ResetData is the way in: it sets the contents each time, but starts an
 * animation only if the place or the end of the game has changed, or if the row is to unfold. The
 * change of score shows only in the player's own row, after the end.
 */
#include "versus/screens/rank/PopupBlitzRankItem.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/rankings/RoyalRankingInfo.h"
#include "versus/hud/Portrait.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/PlayersOwn.h"
#include "versus/screens/rank/ScoreReport.h"

#include <cmath>

namespace game
{
using platform::Color;
using TransformExtention::SetActive;

FIELDS(PopupBlitzRankItem, Group_Playing, Group_End, IMG_BG, IMG_TopRank, IMG_RankBG, TXT_Rank, TXT_Time,
       IMG_Profile, IMG_Me, TXT_Name_Kor, IMG_KillMark, Group_GradeScore, Txt_ChangeScore, Img_ChangeIcon,
       Img_GradeIcon, _animator, _imgBG, _imgRank, SPR_KillMe, SPR_KillYou, SPR_DefaultProfile, SPR_ScoreUp,
       SPR_ScoreDown)

namespace
{
constexpr int MEDAL_ROWS = 3;
constexpr Color SCORE_UP{0.2f, 0.62f, 0.2f, 1};
constexpr Color SCORE_DOWN{0.8f, 0.25f, 0.2f, 1};

// Whom the league hasn't placed yet begins with the lowest grade, whose icon also stands for an unknown one.
platform::Sprite OwnGradeIcon()
{
    using ServerDatas::RoyalRankingInfo;
    constexpr int LOWEST = 1;
    const platform::Sprite icon = RoyalRankingInfo::GetRoyalIcon(std::max(PlayersOwnLeagueGrade(), LOWEST));
    return icon ? icon : RoyalRankingInfo::GetRoyalIcon(LOWEST);
}
}

void PopupBlitzRankItem::ResetData(const RankingData& row, bool isOver, bool unfolds)
{
    const bool isMe = row.UserId == PlayersOwnId();
    const State state{row.Ranking, isOver};
    Group_Playing->SetActive(!isOver);
    Group_End->SetActive(isOver);
    ShowPlace(row.Ranking, isOver);
    if (isOver)
        ShowPlayer(row, isMe);
    ShowKillMark(row);
    ShowScoreChange(row, isMe && isOver);
    // The exchange stands to the left of ||, so _state is stored even if the row unfolds anyway.
    // Move reads the place and the end from it.
    if (std::exchange(_state, state) != state || unfolds)
        Move(unfolds);
}

void PopupBlitzRankItem::Move(bool unfolds)
{
    const bool isTop = _state.place <= MEDAL_ROWS;
    // Also passed on as what follows the create animation, so a row that unfolds ends in the same
    // rest as one that doesn't.
    const auto rest = [this, isTop]
    { _animator->PlayAnimation(isTop ? "OBJ_RankItem_idle2" : "OBJ_RankItem_idle1"); };
    if (!_state.isOver)
        _animator->PlayAnimation("OBJ_RankItem_default");
    else if (unfolds)
        _animator->PlayAnimation(isTop ? "OBJ_RankItem_create2" : "OBJ_RankItem_create1", rest);
    else
        rest();
}

void PopupBlitzRankItem::ShowPlace(int place, bool isOver)
{
    const bool isTop = place >= 1 && place <= MEDAL_ROWS;
    SetActive(IMG_TopRank.Get(), isTop);
    IMG_RankBG->SetActive(!isTop);
    TXT_Rank->text = std::to_string(place);
    if (isTop)
        IMG_TopRank->sprite = _imgRank.at(place - 1);
    // Index 0 is for the running game, 1 to 3 for the medals and 4 for the others, so _imgBG needs
    // five sprites. After the end, place 2 takes index 2 and place 7 takes index 4.
    IMG_BG->sprite = _imgBG.at(!isOver ? 0 : isTop ? place : MEDAL_ROWS + 1);
}

void PopupBlitzRankItem::ShowPlayer(const RankingData& row, bool isMe)
{
    constexpr float LONGEST_TIME = 999.99f;
    constexpr int LONGEST_NAME = 13;
    const float seconds = std::clamp(row.GetPlayTime_float(), 0.f, LONGEST_TIME);
    // 12.3456 seconds become 12346 thousandths and then 1234 hundredths, shown as 12.34. Rounding
    // to thousandths first catches a float that lies just below its decimal value; the integer
    // division then cuts off the last digit.
    const auto hundredths = std::lround(seconds * 1000) / 10; // Rounded, two players could read the same.
    // The pattern leaves out trailing zeros, so zero gets a text of its own.
    TXT_Time->text =
        hundredths > 0 ? platform::Format("{0:0.##}", static_cast<double>(hundredths) / 100) : "0.00";

    const ProfileData* profile = BlitzManager::Instance().TryGetProfileData(row.UserId);
    IMG_Me->SetActive(isMe);
    // Without a profile, the user's id takes the place of the name.
    TXT_Name_Kor->text =
        isMe ? PlayersOwnName()
             : QelExtensionMethod::ToShortStr(profile ? profile->Name : row.UserId, LONGEST_NAME, "..");
    TXT_Name_Kor->SetColor(isMe ? Color{1, 0.9411765f, 0, 1} : Color());

    ShowPortrait(*IMG_Profile, profile ? *profile : ProfileData::None);
    // Set after ShowPortrait, so that the default picture is the one that remains.
    if (!profile)
        IMG_Profile->sprite = SPR_DefaultProfile;
}

// Who has hurt him most, and whom he has helped to knock out.
void PopupBlitzRankItem::ShowKillMark(const RankingData& row)
{
    const BlitzManager& match = BlitzManager::Instance();
    const bool hasBeatenMe = row.UserId == match.ArchEnemyId();
    // A higher number is a worse place. With the player at 5, somebody he helped to hit is marked
    // at 8 but not at 3.
    const bool isBeaten = std::ranges::count(match.GetKillContributeTargets(), row.UserId) > 0 &&
                          row.Ranking > match.GetMyRanking();
    SetActive(IMG_KillMark.Get(), hasBeatenMe || isBeaten);
    // If both hold, the mark of the one who hurt him goes first.
    IMG_KillMark->sprite = hasBeatenMe ? SPR_KillMe : SPR_KillYou;
}

// Nobody loses more than he had.
void PopupBlitzRankItem::ShowScoreChange(const RankingData& row, bool isMe)
{
    // Zero for other rows, for a running game, for a match that isn't counted and for a change
    // that isn't known.
    const int byPlace = isMe && ScoreReport::IsCounted() ? row.WillChangeRoyalGradeScore().value_or(0) : 0;
    // With 15 points before and a change of -20, the row shows -15. With 0 points before, a loss
    // becomes 0 and the group is hidden.
    const int change = std::max(byPlace, -BlitzManager::Instance().LeagueScoreBefore());
    const bool rises = change > 0;
    Group_GradeScore->SetActive(change != 0);
    // A negative number brings its own sign, so only the plus has to be added.
    Txt_ChangeScore->text = platform::Format(rises ? "+{0}" : "{0}", change);
    Txt_ChangeScore->SetColor(rises ? SCORE_UP : SCORE_DOWN);
    Img_ChangeIcon->sprite = rises ? SPR_ScoreUp : SPR_ScoreDown;
    if (change != 0)
        Img_GradeIcon->sprite = OwnGradeIcon();
}
}
