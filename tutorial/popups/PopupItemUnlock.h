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
    static constexpr std::string_view KEY_ITEM1 = "Item1"; // An eItemType.
    static constexpr std::string_view KEY_ITEM2 = "item2"; // Another eItemType, if there are two items.
    static constexpr std::string_view KEY_TEXT = "text";

    enum eItemType
    {
        ActiveItem_1, // Used during a game: ids from 4001 on.
        ActiveItem_2,
        ActiveItem_3,
        PassiveItem_1, // Brought along into a game: ids from 3001 on.
        PassiveItem_2,
        PassiveItem_3,
    };

    void PrevOpen() override;
    void LastOpen() override;
    void PressDimmedExit() override {} // The notice would too easily be lost.

private:
    void ShowItem(platform::Picture& picture, std::string_view key);
    void OnClickButtonNormal();

    platform::Ref<platform::Button> BTN_Normal;
    std::vector<platform::Ref<platform::Picture>> _images; // One for a single item, and one for each of two.
    std::vector<platform::Sprite> _items;                  // Indexed by eItemType.
    platform::Ref<platform::Label> _textDesc;
};
}
