/*
 * Fills one row of the chest's ranking with place, stars, photo and name, and sets the player's
 * own row apart by other sprites.
 */
#include "guild/chest/FamChestItemCell.h"

#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/identity/AdventureUserProfile.h"

namespace game
{
FIELDS(FamChestItemCell, IMG_Background, IMG_StarCntBG, TXT_StarCnt, TXT_Rank, _profile, _profileName,
       _spriteListBG, _spriteStarCntBG)

void FamChestItemCell::ResetData(int place, const FamChestScrollView::Part& part)
{
    const bool isMe = part.userId == PlayersOwnId();
    // Both sprite lists need two entries in the template, even if the player has no row, or at()
    // throws for one kind of member.
    IMG_Background->sprite = _spriteListBG.at(isMe ? 1 : 0);
    IMG_StarCntBG->sprite = _spriteStarCntBG.at(isMe ? 1 : 0);
    TXT_Rank->text = std::to_string(place);
    TXT_StarCnt->text = std::to_string(part.stars);
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(part.userId);
    _profile->SetUI(profile);
    _profileName->SetUI(profile);
}
}
