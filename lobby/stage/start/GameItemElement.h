#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/shop/Item.h"

namespace platform
{
class Button;
class Label;
class Skeleton;
}

namespace game
{
// One item that can be brought into a stage. A tap chooses it, puts it back, or offers to buy it.
class GameItemElement final : public QELBehaviour
{
public:
    enum class EItemState
    {
        LOCK,
        EMPTY,
        ENABLE,
        EQUIPPED,
        INFINITE, // Endless for a while, and always taken along.
    };

    void SetItemData(const ServerStatics::RowPtr<ServerStatics::Item>& item);
    // Chooses it without a tap, whether or not the player owns one.
    platform::Routine EquipItemAsyncExternal();

    int ItemID() const { return _itemData->id; }
    bool IsEquipped() const { return ItemState == EItemState::EQUIPPED || ItemState == EItemState::INFINITE; }

    void OnFrame() override;

private:
    void SetFree();
    void SetButton();
    EItemState StateWith(int64_t count) const;
    void ShowState();

    void OnSelect();
    void PlayChosen();
    void TellLocked() const;
    void OfferToBuy();

    platform::Ref<platform::Button> BTN_Select;
    platform::Ref<platform::Label> TXT_ItemCount;
    std::array<platform::Ref<platform::Object>, 5> ImgButtonIcons; // One for each EItemState.
    platform::Ref<platform::Skeleton> Spine_Item;
    std::vector<std::string> itemIconSpineAsset; // One for each item, in the order of their ids.
    platform::Ref<platform::Object> OBJ_FreeItem;
    platform::Ref<platform::Label> TXT_FreeTime;

    EItemState ItemState = EItemState::LOCK;
    ServerDatas::RecordPtr<ServerDatas::AdventureItem> _infinityItem;
    ServerStatics::RowPtr<ServerStatics::Item> _itemData;
};
}
