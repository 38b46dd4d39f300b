/*
 * Lets a guild's settings be changed in a form and sends them to the server. Opening fills the
 * form from the player's own guild record; saving has to pass the form's own check before
 * FamilyInfoUtil::UpdateFamilyInfo is called. A successful answer refreshes the PopupFamilyInfo,
 * if there is one, and the page header, and then closes the popup; after a failure it stays open.
 */
#include "guild/members/PopupFamilyEdit.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/form/FamilyForm.h"
#include "guild/form/GuildNotice.h"
#include "guild/members/PopupFamilyInfo.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/model/ServerModel.h"
#include "shell/calls/CoverCall.h"

namespace game
{
FIELDS(PopupFamilyEdit, TXT_FamName, _form, BTN_Save, BTN_Close)
TEMPLATE(PopupFamilyEdit, "Prefab/Popup/DevFamily/PopupFamilyEdit")

void PopupFamilyEdit::PrevOpen()
{
    QelPopup::PrevOpen();
    SetUI();
}

void PopupFamilyEdit::SetUI()
{
    constexpr int LEVEL_STEP = 10;
    const auto guild = ServerModel::Instance().family_info();
    TXT_FamName->text = QelExtensionMethod::IsNullOrEmpty(guild->name())
                            ? ProjectExtensions::Locale("FAMILY_UNKNOWN")
                            : guild->name();
    const int stage = guild->ReqUserStage();
    // A required stage goes in only as a positive multiple of ten: 30 stays 30, while 5, 25 and
    // -10 become 0.
    _form->Show({.desc = guild->desc(),
                 .type = guild->JoinType(),
                 .reqStage = stage >= LEVEL_STEP && stage % LEVEL_STEP == 0 ? stage : 0,
                 .badge = QelExtensionMethod::ToInt(guild->badge())});
}

void PopupFamilyEdit::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get())
        Close();
    else if (&button == BTN_Save.Get())
        OnClickSave();
}

void PopupFamilyEdit::OnClickSave()
{
    if (const auto objection = _form->Objection())
        return GuildNotice::ToastAbove(BTN_Save->GetObject(), *objection);
    const auto saved = [this](bool success)
    {
        if (success)
            OnSaved();
    };
    FamilyInfoUtil::UpdateFamilyInfo(_form->Filled(), CoverCall(*this, saved, 0));
}

void PopupFamilyEdit::OnSaved()
{
    // That popup keeps its own member list and guild pointer, so UpdateData has to come before
    // UpdateView, which draws from them.
    if (auto* info = PopupManager::Instance().GetPopup<PopupFamilyInfo>())
    {
        info->UpdateData();
        info->UpdateView();
    }
    GuildPagePort::Current().UpdateHeader();
    Close();
}
}
