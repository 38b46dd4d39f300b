#include "server/statics/guild/FamilyShopSlotData.h"

#include "server/statics/Statics.h"
#include "server/statics/ports/StaticsPlayerPort.h"

namespace game::ServerStatics
{
std::optional<RowList<FamilyShopSlotData>> FamilyShopSlotData::GetSlotList()
{
    if (!StaticsPlayerPort::Current().HasFamily())
        return std::nullopt;
    return Statics::Instance().family_shop_slot_data.Rows();
}
}
