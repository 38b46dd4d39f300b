#include "shell/shop/OwedOrder.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/files/UserConfig.h"
#include "server/statics/shop/Payment.h"

namespace game
{
namespace
{
std::string KeyOf(std::string_view buyer, int productId)
{
    return platform::Format("OWED_ORDER_{0}_{1}", buyer, productId);
}

std::string OwnKeyOf(int productId)
{
    return KeyOf(PlayersOwnId(), productId);
}
}

std::optional<OwedOrder> OwedOrder::Find(int productId)
{
    const FileMapStore& file = UserConfig::Instance().Store();
    const std::string key = OwnKeyOf(productId);
    return file.HasMap() && file.Map().Has<OwedOrder>(key) ? std::optional(file.Map().Get<OwedOrder>(key))
                                                           : std::nullopt;
}

void OwedOrder::Keep(std::string_view buyer) const
{
    FileMapStore& file = UserConfig::Instance().Store();
    file.Map().Set(KeyOf(buyer, productId), *this);
    file.Save();
}

void OwedOrder::Forget() const
{
    FileMapStore& file = UserConfig::Instance().Store();
    file.Map().Remove<OwedOrder>(OwnKeyOf(productId));
    file.Save();
}

bool OwedOrder::IsCredited() const
{
    return boughtBefore != NOT_TRIED && ServerStatics::Payment::GetPaymentCount(productId) > boughtBefore;
}

void OwedOrder::NoteFirstTry()
{
    if (boughtBefore != NOT_TRIED)
        return;
    boughtBefore = ServerStatics::Payment::GetPaymentCount(productId);
    Keep(PlayersOwnId());
}
}
