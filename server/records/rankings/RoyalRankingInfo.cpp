/*
 * Turns the grade's text into an ERoyalGrade, falling back to None, and loads a grade's icon by
 * its number.
 */
#include "server/records/rankings/RoyalRankingInfo.h"

#include "server/records/base/Readings.h"

namespace game::ServerDatas
{
ERoyalGrade RoyalRankingInfo::GetGrade() const
{
    return ParseEnum(_grade, ERoyalGrade::None);
}

platform::Sprite RoyalRankingInfo::GetRoyalIcon(int inGrade)
{
    // Grade 4 loads "SpriteAtlas/RoyalGradeIcon/grade_4".
    return platform::Sprite::Load(platform::Format("SpriteAtlas/RoyalGradeIcon/grade_{0}", inGrade));
}
}
