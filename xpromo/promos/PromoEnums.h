#pragma once

#include "platform/data/NamedEnum.h"

namespace game::CrossPromotion
{
NAMED_ENUM(Status, int, none, progressing, complete, canceld);
// How the player came to a promotion.
NAMED_ENUM(RequestType, int, None, Normal, Badge, SpOffer, Change_Normal_To_SpOffer);
// Where the player has asked for a promotion.
NAMED_ENUM(Path, int, Banner_Shop = 1, TreasurePopup_Normal, Notice, Banner_Quit, TreasurePopup_SpecialOffer,
           Auto, ETC = 9);
// The progress that an app reports for the promotions that lead to it.
NAMED_ENUM(Type, int, INSTALL, STAGE_CLEAR, STAGE_PLAY);
}
