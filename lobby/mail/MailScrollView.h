/*
 * A table view that holds no mails itself, only a reference to the popup that owns them.
 */
#pragma once

#include "framework/ui/lists/QELVerticalTableView.h"

namespace game
{
class PopupMail;

// The rows of the mail box.
class MailScrollView final : public QELVerticalTableView
{
public:
    void Reset(PopupMail& popup);

private:
    void ResetItem(int index, QELBaseTableViewCell& cell) override;

    platform::Ref<PopupMail> _popup;
};
}
