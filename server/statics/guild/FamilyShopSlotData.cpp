/*
 * Hands out the whole slot table, or nullopt without a guild, which callers can tell from an empty
 * table.
 */
#include "server/statics/guild/FamilyShopSlotData.h"

#include "account/profile/PlayersOwn.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
std::optional<RowList<FamilyShopSlotData>> FamilyShopSlotData::GetSlotList()
{
    if (!PlayerHasGuild())
        return std::nullopt;
    return Statics::Instance().family_shop_slot_data.Rows();
}
}
