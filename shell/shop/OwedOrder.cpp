#include "shell/shop/OwedOrder.h"

#include "framework/core/files/UserConfig.h"
#include "server/model/ServerModel.h"
#include "server/statics/shop/Payment.h"

namespace game
{
namespace
{
std::string KeyOf(int productId)
{
    return platform::Format("OWED_ORDER_{0}_{1}", ServerModel::Instance().user_id().value_or(""), productId);
}
}

std::optional<OwedOrder> OwedOrder::Find(int productId)
{
    OwedOrder order;
    return UserConfig::Instance().TryGetValue(KeyOf(productId), order) ? std::optional(order) : std::nullopt;
}

void OwedOrder::Keep() const
{
    UserConfig::Instance().SetKey(KeyOf(productId), *this);
}

void OwedOrder::Forget() const
{
    UserConfig::Instance().RemoveKey<OwedOrder>(KeyOf(productId));
}

bool OwedOrder::IsCredited() const
{
    return ServerStatics::Payment::GetPaymentCount(productId) > boughtBefore;
}
}
