#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "server/records/base/RecordPtr.h"

namespace platform
{
class Skeleton;
}

namespace game
{
namespace ServerDatas
{
struct Message;
}
class MailScrollView;

// The player's mail box. It fetches his mail each time that it opens.
class PopupMail final : public QelPopup
{
public:
    using Mail = ServerDatas::RecordPtr<ServerDatas::Message>;

    void SetUI();
    // Removes them from the model alone. The server isn't told.
    void RemoveMessage(const std::vector<std::string>& ids, bool refresh);

    std::vector<Mail> msgCommonList; // The mails in the order in which they are shown.
    double latestTake = 0;           // When he has taken one, in unscaled time.

    void PrevOpen() override;
    void PrevClose() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Routine Co_UpdateMessage();
    void GenerateMessageList();

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Skeleton> ANI_Mail;
    platform::Ref<MailScrollView> _scrollView;
    platform::Ref<platform::Object> OBJ_Empty;
};
}
