/*
 * Sends a typed coupon code to the server and tells the player how it went. A failed call, a
 * refused code and a success are handled apart, and only success empties the field and shows the
 * reward.
 */
#include "lobby/rewards/PopupCoupon.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/TextField.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/rewards/Reward.h"
#include "server/records/service/CouponResult.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupCoupon, IF_coupon, OnConfirm)
TEMPLATE(PopupCoupon, "Prefab/Popup/PopupCoupon")

void PopupCoupon::OnConfirm()
{
    std::string code = IF_coupon->text;
    // Dashes are dropped, so "AB-12" is sent as "AB12", and a code of dashes alone counts as
    // empty.
    std::erase(code, '-');
    if (code.empty())
        return PopupNoticeText::Toast(Locale("ERROR_COUPON_ETC"));
    const auto answered = [this](bool success) { OnAnswered(success); };
    Server::Instance().coupon_use(request::Leavable(CoverCall(*this, answered)), code);
}

void PopupCoupon::OnAnswered(bool success)
{
    if (!success) // He may have been paid all the same, and only the answer was lost.
    {
        Server::Instance().userAttr(request::Unseen());
        return;
    }
    const auto answer = ServerModel::Instance().coupon_result();
    if (!answer)
        return;
    // The call can succeed while the coupon is refused, so the result in the answer decides.
    if (QelExtensionMethod::ToInt(answer->result()) != ServerDatas::CouponResult::CouponResultID::SUCCESS)
        return PopupNoticeText::Toast(Locale("ERROR_COUPON_ETC"));
    IF_coupon->text = "";
    ServerDatas::Reward::ShopPopupReward(Locale("FREE_REWARD_COIN"));
}
}
