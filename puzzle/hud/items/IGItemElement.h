#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "puzzle/hud/IGBaseUI.h"

#include <array>
#include <memory>

namespace game
{
namespace ServerStatics
{
struct Item;
}

// One button of the item bar: the item, how many the player has, and whether he may use it here.
class IGItemElement final : public IGBaseUI
{
public:
    enum class EItemState
    {
        LOCK,
        EMPTY,
        ENABLE,
        EQUIPPED, // Pressed, until the bar is refreshed.
    };

    void SetItemData(std::shared_ptr<const ServerStatics::Item> item);
    void OnClickItem(); // A locked item tells why it is locked.

    EItemState ItemState() const { return _itemState; }
    int ItemId() const;
    int GetItemCount() const; // Endless in test scenes.

private:
    void SetComponent();
    bool IsUsable() const;
    void ShowOwned();
    void ShowInTutorial();
    void ShowCount(std::string text);
    void ExplainLock() const;

    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Picture> IMG_BtnImage;
    platform::Ref<platform::Label> TXT_ItemCount;
    platform::OptionalRef<platform::Object> OBJ_Count; // Shown and hidden with the count.
    std::array<platform::Sprite, 4> btnIconSprites;    // Ordered by state.
    std::array<platform::Sprite, 3> itemIconSprites;   // Ordered by item.

    EItemState _itemState = EItemState::LOCK;
    std::shared_ptr<const ServerStatics::Item> _itemData;
};
}
