/*
 * Thanks the player for a purchase. Thank logs the purchase's last step, plays a sound and opens
 * the popup with the product's name key, from which PrevOpen makes the text.
 */
#include "shell/shop/PopupPaymentSucess.h"

#include "analytics/QelFootPrint.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupPaymentSucess)
TEMPLATE(PopupPaymentSucess, "Prefab/Popup/PopupPayment/PopupPaymentSucess")

void PopupPaymentSucess::Thank(const std::string& name, Closed closed)
{
    QEL_FootPrint::QelFootPrint::Instance().PrintPurchase(QEL_FootPrint::EPurchaseStep::End);
    SoundManager::Instance().Play("sfx_cashier");
    PopupManager::Instance().Show<PopupPaymentSucess>({}, std::move(closed), QELCommon::Hash(KEY_TEXT, name));
}

void PopupPaymentSucess::PrevOpen()
{
    QelPopup::PrevOpen();
    // The labels are not bound as fields but found by their path below _bg, so these paths have to
    // match the prefab.
    const auto label = [this](std::string_view name) { return _bg->Find(name)->Get<platform::Label>(); };
    label("Ribbon/TXT_Title")->text =
        HasParam(KEY_TITLE) ? GetParam<std::string>(KEY_TITLE) : Locale("POPUP_BUY_SUCCESS_TITLE");
    // The name is translated first and then put into the translated sentence. Without the
    // parameter the label is left as it is.
    if (HasParam(KEY_TEXT))
        label("TXT_contents")->text =
            Locale("POPUP_BUY_SUCCESS_DESC", Locale(GetParam<std::string>(KEY_TEXT)));
}
}
