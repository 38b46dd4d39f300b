/*
 * Offers to rate the game or to decline, and reports the showing and either answer to analytics.
 * Both buttons leave through Exit, and the market is opened before that.
 */
#include "lobby/rewards/PopupReview.h"

#include "analytics/AnalyticsHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/ui/controls/CommonButton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "server/api/ServerAppPort.h"
#include "server/model/ServerModel.h"

namespace game
{
FIELDS(PopupReview, ButtonNext, ButtonOK, OnCancel)
TEMPLATE(PopupReview, "Prefab/Popup/PopupReview")

void PopupReview::PrevOpen()
{
    QelPopup::PrevOpen();
    AnalyticsHelper::Review_Popup_View();
    ButtonNext->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnCancel(); });
    ButtonOK->OnButtonClickEvent.Subscribe(*this, [this](CommonButton*) { OnRate(); });
}

void PopupReview::PrevClose()
{
    // Written on closing and not in the button handlers, so both answers share it. The lobby's
    // check compares this stage with the current one.
    UserConfig::Instance().SetKey(ASKED_AT, ServerModel::Instance().currentStage());
}

void PopupReview::OnCancel()
{
    AnalyticsHelper::Review_Popup_Cancel();
    Exit();
}

void PopupReview::OnRate()
{
    AnalyticsHelper::Review_Popup_DoIt();
    ServerAppPort::Current().GotoMarket();
    Exit();
}
}
