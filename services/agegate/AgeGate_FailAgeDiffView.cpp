/*
 * Fills a one-button notice with its texts and gives both ways out, the button and the back key,
 * to the callback from SetView, which must therefore be set before either is used.
 */
#include "services/agegate/AgeGate_FailAgeDiffView.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "services/agegate/AgeGateManager.h"

namespace game
{
FIELDS(AgeGate_FailAgeDiffView, FADV_TXT_Message, FADV_TXT_OkCaption, FADV_BTN_Ok)

void AgeGate_FailAgeDiffView::OnCreated()
{
    FADV_TXT_Message->text = AgeGateManager::Instance().GetLocale("POPUP_FAIL_AGEDIFF_MESSAGE");
    FADV_TXT_OkCaption->text = AgeGateManager::Instance().GetLocale("POPUP_FAIL_AGEDIFF_BTN_OK");
    FADV_BTN_Ok->Clicks().Subscribe(*this, [this](platform::Button*) { _onClosedCallback(); });
}

bool AgeGate_FailAgeDiffView::OnBackButton()
{
    _onClosedCallback();
    return true;
}
}
