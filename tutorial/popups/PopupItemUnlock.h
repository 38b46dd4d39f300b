#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
// Announces one or two items that the player can use from now on. It answers KEY_EXIT.
class PopupItemUnlock final : public QelPopup
{
public:
    static constexpr std::string_view KEY_ITEM1 = "Item1"; // an eItemType
    static constexpr std::string_view KEY_ITEM2 = "item2"; // the same, if there are two
    static constexpr std::string_view KEY_TEXT = "text";

    enum eItemType
    {
        ActiveItem_1, // used during a game: 4001 and on
        ActiveItem_2,
        ActiveItem_3,
        PassiveItem_1, // brought along into one: 3001 and on
        PassiveItem_2,
        PassiveItem_3,
    };

    void PrevOpen() override;
    void LastOpen() override;
    void PressDimmedExit() override {} // it is too easily lost

private:
    void ShowItem(platform::Picture& picture, std::string_view key);
    void OnClickButtonNormal();

    platform::Ref<platform::Button> BTN_Normal;
    std::vector<platform::Ref<platform::Picture>> _images; // for one item alone, and for each of two
    std::vector<platform::Sprite> _items;                  // by eItemType
    platform::Ref<platform::Label> _textDesc;
};
}
