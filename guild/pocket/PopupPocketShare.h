#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "guild/pocket/Pockets.h"

namespace platform
{
class Label;
class Picture;
class TextField;
}

namespace game
{
// Shares a pocket: among how many members, and with which words in the guild's chat.
class PopupPocketShare final : public QelPopup
{
public:
    static constexpr std::string_view KEY_POCKET = "pocket_data"; // The Pockets::Pocket to share.

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    void SetUI();
    void ShowOwned();
    void SetPersonCnt(int count);
    void Share();

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_NameClose; // Empties the field.
    platform::Ref<platform::Button> BTN_Minus;
    platform::Ref<platform::Button> BTN_Plus;
    platform::Ref<platform::Button> BTN_Share;
    platform::Ref<platform::Label> TXT_CoinCnt;
    platform::Ref<platform::Label> TXT_UserHave;
    platform::Ref<platform::Label> TXT_ItemName;
    platform::Ref<platform::Label> TXT_PersonCnt;
    platform::Ref<platform::Picture> IMG_CoinPocket;
    platform::Ref<platform::TextField> _inputDec;
    Pockets::Pocket _poketData;
    int _personCnt = 0;
};
}
