/*
 * Shows a request to join the guild and sends the decision to the server. The line is marked as
 * completed only when the server reports success, so after a failure it is still open for another
 * try.
 */
#include "guild/chat/lines/ApplyJoinMessageView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/chat/FamilyChatManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "shell/calls/CoverCall.h"

namespace game
{
FIELDS(ApplyJoinMessageView, TXT_content, BTN_Refuse, BTN_Accep)

void ApplyJoinMessageView::UpdateMessageView()
{
    constexpr int NAME_WIDTH = 8;
    TXT_content->text =
        AfterName(QelExtensionMethod::ToShortStr(ProfileHelper::Name(_profileData), NAME_WIDTH, ""),
                  ProjectExtensions::Locale("CHAT_MESSAGE_APPLY"));
}

void ApplyJoinMessageView::OnButtonEvent(platform::Button& button)
{
    if (!CheckResponsible())
        return;
    // The key is copied into the callback, because by the time the answer comes the cell may show
    // another line and _model another message.
    const std::string key = _model->key();
    const auto decided = CoverCall(*this,
                                   [key](bool success)
                                   {
                                       if (success)
                                           FamilyChatManager::Instance().CompleteMessage(key);
                                   });
    const int64_t applicant = QelExtensionMethod::ToLong(_model->senderId());
    const int64_t guild = ServerModel::Instance().family_info()->FamilyInfoId();
    // Both answers share the callback and the arguments, and only the pressed button makes the
    // difference. A button that is neither of the two sends nothing.
    if (&button == BTN_Refuse.Get())
        Server::Instance().familymanagement_reject_join_member(decided, applicant, guild, key);
    else if (&button == BTN_Accep.Get())
        Server::Instance().familymanagement_accept_join_member(decided, applicant, guild, key);
}
}
