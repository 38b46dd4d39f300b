#include "guild/model/FamilyInfoUtil.h"

namespace game::FamilyInfoUtil
{
void GetAllFamilyMember(const FamilyInfo& family, const Callback& callback)
{
    callback(false);
}

void GetOtherFamily(int64_t familyId, const Callback& callback)
{
    callback(false);
}
}
