/*
 * Shows a notice as the sender's name followed by a translated sentence, with an icon beside it.
 * Sentence and icon come from the ChatMsg row of the line's m_id, and the colour sets
 * FAM_IN_MESSAGE apart from other kinds.
 */
#include "guild/chat/lines/SystemMessageView.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "guild/model/FamilyHelper.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/guild/ChatMsg.h"

namespace game
{
FIELDS(SystemMessageView, IMG_Icon, TXT_content)

void SystemMessageView::UpdateMessageView()
{
    constexpr platform::Color JOINED = platform::Color::Of255(68, 191, 242);
    constexpr platform::Color OTHER = platform::Color::Of255(241, 101, 146);
    const auto row = ServerStatics::ChatMsg::GetData(_model->m_id());
    const bool hasText = row && !QelExtensionMethod::IsNullOrEmpty(row->msg);
    // Without a row, or with a row that has no text, the sentence for joining is used.
    TXT_content->text =
        AfterName(SenderName(), ProjectExtensions::Locale(hasText ? row->msg : "CHAT_MESSAGE_JOIN_TEXT"));
    ColourWords(*TXT_content, _model->m_id() == EChatMsgID::FAM_IN_MESSAGE ? JOINED : OTHER);
    // An empty sprite replaces the icon of the line that this view showed before.
    IMG_Icon->sprite = row ? FamilyHelper::GetMessageSprite(row->icon_img) : platform::Sprite();
}
}
