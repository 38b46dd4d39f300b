#include "server/statics/guild/FamilyShopSlotData.h"

#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/Statics.h"

namespace game::ServerStatics
{
std::optional<RowList<FamilyShopSlotData>> FamilyShopSlotData::GetSlotList()
{
    if (!ServerModel::Instance().family_info()->hasFamily())
        return std::nullopt;
    return Statics::Instance().family_shop_slot_data.Rows();
}
}
