#include "guild/pocket/PopupFamPocket.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/web/PopupWebView.h"
#include "guild/pocket/FamPocketScrollView.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "server/statics/Statics.h"
#include "server/statics/service/SettingsInfo.h"

namespace game
{
using ServerStatics::Payment;

FIELDS(PopupFamPocket, BTN_Close, BTN_Warring, _scrollview)
TEMPLATE(PopupFamPocket, "Prefab/Popup/PopupFamPocket/PopupFamPocket")

namespace
{
// Without a row for this client the address is empty, which the web view tells the player.
void OpenTerms()
{
    const auto links = ServerStatics::SettingsInfoExtension::Get(Statics::Instance().settings_info);
    PopupWebView::OpenPopup(links ? links->terms_of_service : "",
                            ProjectExtensions::Locale("POPUP_OPTION_TERMS_POLICY"));
}
}

void PopupFamPocket::PrevOpen()
{
    QelPopup::PrevOpen();
    SetUI();
}

void PopupFamPocket::SetUI()
{
    itemList = Payment::GetAvailablePayment(ServerStatics::Category::fam_pocket,
                                            {.purchaseLimit = true, .event = true});
    _scrollview->Reset(*this);
}

void PopupFamPocket::OnButtonEvent(platform::Button& button)
{
    if (&button.GetObject() == BTN_Close.Get())
        Close();
    else if (&button.GetObject() == BTN_Warring.Get())
        OpenTerms();
}
}
