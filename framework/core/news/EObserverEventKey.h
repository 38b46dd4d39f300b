#pragma once

#include "platform/data/NamedEnum.h"

namespace game
{
NAMED_ENUM(EObserverEventKey, int,
           SERVER_UPDATE_STAGE_INFO,    // "stage_info": the record
           SERVER_UPDATE_USER_STAR_BOX, // "user_star_box": the record
           UI_UPDATE_HOME_SIDE_UI,      // "sideUI": an ESideUIType; "isForced": true removes the icon
           APPLICATION_FOCUS,           // "status": true when the game has the focus again
           BLITZ_ATTACKED,              // "from": the user's id; "blockType", below 0 for a counter-attack
           SET_XPROMO_BADGE_UI);        // "SET": whether the badge may show

// The icons at the sides of the home page.
NAMED_ENUM(ESideUIType, int, WINNINGSTREAK, ATTEND, STAR_COLLECTOR, FAM_CHEST, OPENPACKAGE, TOPLEAGUE,
           EVENT_ATTEND, EVENT_RECOMMEND_POINT, TOVELA_STAGE, ALL);
}
