#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "guild/pocket/Pockets.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class PopupFamPocket;

// A pocket on the shelf: to buy, or to share once the player owns it.
class FamPocketItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupFamPocket& inPopup, int inIndex); // Behind the last product the place is empty.
    void OnButtonEvent(platform::Button& button) override;

private:
    void SetUI();

    platform::Ref<platform::Object> IMG_CoinBG;
    platform::Ref<platform::Object> IMG_EmptyBG;
    platform::Ref<platform::Picture> IMG_CoinPocket;
    platform::Ref<platform::Label> TXT_UserHave;
    platform::Ref<platform::Label> TXT_CoinCnt;
    platform::Ref<platform::Label> TXT_ItemName;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<platform::Button> BTN_Buy;
    platform::Ref<platform::Button> BTN_Share;

    Pockets::Pocket _poketData;
    ServerStatics::RowPtr<ServerStatics::Payment> _paymentData;
    platform::Ref<PopupFamPocket> _popup;
};
}
