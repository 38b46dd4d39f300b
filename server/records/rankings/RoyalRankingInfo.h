#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "server/records/base/OfUser.h"
#include "server/records/base/Record.h"
#include "server/records/versus/ERoyalGrade.h"

namespace game::ServerDatas
{
// A player in the versus league.
struct RoyalRankingInfo : Record<RoyalRankingInfo>, OfUser
{
    RECORD_FIELD(std::string, grade);
    RECORD_FIELD(std::string, score);
    RECORD_FIELD(std::string, family_info_id);

    static platform::Sprite GetRoyalIcon(int inGrade); // None if the picture is missing.

    // ---- Given by the interface, not used by the game
    ERoyalGrade GetGrade() const;
};
}
